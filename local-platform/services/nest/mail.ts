import { withoutMarkup } from '../../html.ts';
import type { Endpoint, Endpoints } from '../endpoint.ts';
import { fieldsOf, textOf } from '../fields.ts';
import { addresses } from '../mail-addresses.ts';
import { done, refused } from './answer.ts';

const notificationMail: Endpoint = ({ body }, { mailbox }) => {
  const { ToEmail, CCEmail, Subject, Message, ReplyTo } = fieldsOf(body);
  if (!ToEmail) return refused('ToEmail is needed');
  const text = withoutMarkup(textOf(Message));
  mailbox.mail({
    to: addresses(ToEmail, CCEmail),
    subject: textOf(Subject).trim(),
    text: ReplyTo ? `${text}\n\nAnswers go to ${textOf(ReplyTo)}` : text,
  });
  return done(true);
};

export const mail: Endpoints = { 'POST /messeging/notificationemail': notificationMail };
