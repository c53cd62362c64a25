import type { Endpoints } from './endpoint.ts';

export const mailbox: Endpoints = {
  'GET /messages': (_request, platform) => ({ body: platform.mailbox.messages() }),
};
