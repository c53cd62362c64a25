/*
 * Answers with the messages that the platform's mailbox holds.
 */
import type { Endpoints } from './endpoint.ts';

export const mailbox: Endpoints = {
  'GET /messages': (_request, context) => ({ body: context.mailbox.messages() }),
};
