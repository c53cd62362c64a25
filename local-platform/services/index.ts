import { cardPage } from '../card-page/card-page.ts';
import { gateway } from '../card-page/gateway.ts';
import { accountDeletion } from './account-deletion.ts';
import { cardService } from './cards/card-service.ts';
import { email } from './email.ts';
import type { Endpoints } from './endpoint.ts';
import { graphql } from './graphql.ts';
import { groupSessions } from './group-sessions.ts';
import { acceptInvitation } from './matches/invitations.ts';
import { mailbox } from './mailbox.ts';
import { nest } from './nest/index.ts';
import { node } from './node.ts';
import { videoService } from './video-service.ts';

/**
 * The platform's web services by the first part of their path. Missing endpoints return status 501.
 */
export const services: Readonly<Record<string, Endpoints>> = {
  nest,
  email,
  graphql,
  mailbox,
  node,
  gateway,
  'api-key': {},
  'group-sessions': groupSessions,
  'card-payment': cardPage,
  'card-service': cardService,
  'account-deletion': accountDeletion,
  'video-service': videoService,
  invitation: { 'GET /*/*': acceptInvitation },
};
