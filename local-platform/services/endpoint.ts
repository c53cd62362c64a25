import type { RecordTree } from '../database/record-tree.ts';
import type { Mailbox } from '../mailbox/mailbox.ts';

/** What an endpoint can reach: the club's records and the mailbox that catches every mail and push. */
export interface ServiceContext {
  readonly database: RecordTree;
  readonly mailbox: Mailbox;
}

export interface ServiceRequest {
  /** The path within the service, without its query: `/superadmin/device`. */
  readonly path: string;
  /** What the address has in place of the stars in the endpoint's. */
  readonly pathParams: readonly string[];
  readonly query: URLSearchParams;
  /** A JSON body as sent; a form body as nested records and lists, every value a text. */
  readonly body: unknown;
  readonly headers: Readonly<Record<string, string | undefined>>;
}

/** Sent as JSON, with the HTTP status 200 unless `status` says otherwise. */
export interface ServiceResponse {
  readonly status?: number;
  readonly body: unknown;
}

/** An endpoint that is a page answers with a response of its own. */
export type Endpoint = (
  request: ServiceRequest,
  context: ServiceContext,
) => ServiceResponse | Response | Promise<ServiceResponse | Response>;

/**
 * A web service's endpoints by method and path: `'POST /superadmin/device'`. A star stands for any last
 * part, two for the last two: `'GET /loyalty/*'`.
 */
export type Endpoints = Readonly<Record<string, Endpoint>>;
