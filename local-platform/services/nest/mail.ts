import { stripHtml } from '../../html.ts';
import type { Endpoint, Endpoints } from '../endpoint.ts';
import { fieldsOf, textOf } from '../fields.ts';
import { addresses } from '../mail-addresses.ts';
import { badRequest, ok } from './responses.ts';

const notificationMail: Endpoint = ({ body }, { mailbox }) => {
  const { ToEmail, CCEmail, Subject, Message, ReplyTo, ...asked } = fieldsOf(body);
  if (!ToEmail) return badRequest('ToEmail is required');
  const text = stripHtml(textOf(Message));
  const copies =
    asked['IsSendCopyToMember'] === 'true' ? Object.values(fieldsOf(asked['Members'])) : [];
  mailbox.mail({
    to: addresses(ToEmail, CCEmail, ...copies.map((member) => fieldsOf(member)['MemberEmail'])),
    subject: textOf(Subject).trim(),
    text: ReplyTo ? `${text}\n\nReplies go to ${textOf(ReplyTo)}` : text,
  });
  return ok(true);
};

export const mail: Endpoints = { 'POST /messeging/notificationemail': notificationMail };
