/*
 * Turns a notification request into one plain-text mail in the mailbox, and refuses it if there is
 * no main recipient.
 */
import { stripHtml } from '../../html.ts';
import type { Endpoint, Endpoints } from '../endpoint.ts';
import { fieldsOf, textOf } from '../fields.ts';
import { addresses } from '../mail-addresses.ts';
import { badRequest, ok } from './responses.ts';

const notificationMail: Endpoint = ({ body }, { mailbox }) => {
  const { ToEmail, CCEmail, Subject, Message, ReplyTo, ...options } = fieldsOf(body);
  if (!ToEmail) return badRequest('ToEmail is required');
  const text = stripHtml(textOf(Message));
  // The flag is compared with the text 'true', so a boolean true adds no copies. With the flag
  // set, the address of each listed member joins the recipients.
  const copies =
    options['IsSendCopyToMember'] === 'true' ? Object.values(fieldsOf(options['Members'])) : [];
  mailbox.mail({
    to: addresses(ToEmail, CCEmail, ...copies.map((member) => fieldsOf(member)['MemberEmail'])),
    subject: textOf(Subject).trim(),
    text: ReplyTo ? `${text}\n\nReplies go to ${textOf(ReplyTo)}` : text,
  });
  return ok(true);
};

export const mail: Endpoints = { 'POST /messeging/notificationemail': notificationMail };
