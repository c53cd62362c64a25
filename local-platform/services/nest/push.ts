/*
 * Puts a member's push message into the mailbox, with the same function for single and bulk
 * sending.
 */
import type { Endpoint, Endpoints } from '../endpoint.ts';
import { fieldsOf, textOf } from '../fields.ts';
import { ok } from './responses.ts';

const publish: Endpoint = ({ body }, { mailbox }) => {
  const { sentTo, messegeBody } = fieldsOf(body);
  // 'admin' is replaced by a readable name, and an empty recipient is shown as 'Everyone'.
  mailbox.push({
    to: sentTo === 'admin' ? "The club's administrators" : textOf(sentTo) || 'Everyone',
    subject: 'Message from a member',
    text: textOf(messegeBody),
  });
  return ok(true);
};

export const push: Endpoints = {
  'POST /pushnotification/publish': publish,
  'POST /pushnotification/publishbulkpush': publish,
};
