import type { RecordTree } from '../database/record-tree.ts';
import type { Mailbox } from '../mailbox/mailbox.ts';

export interface ServiceContext {
  readonly database: RecordTree;
  readonly mailbox: Mailbox;
}

export interface ServiceRequest {
  /** The path within the service, without its query: `/superadmin/device`. */
  readonly path: string;
  /** The parts of the path that match the stars in the endpoint's path. */
  readonly pathParams: readonly string[];
  readonly query: URLSearchParams;
  /** The parsed JSON. A form becomes nested records and lists, with all values as text. */
  readonly body: unknown;
  readonly headers: Readonly<Record<string, string | undefined>>;
}

/** Sent as JSON. The default status is 200. */
export interface ServiceResponse {
  readonly status?: number;
  readonly body: unknown;
}

/** Web pages return a `Response`. */
export type Endpoint = (
  request: ServiceRequest,
  context: ServiceContext,
) => ServiceResponse | Response | Promise<ServiceResponse | Response>;

/**
 * A web service's endpoints by method and path: `'POST /superadmin/device'`. The last one or two
 * parts can be a star, which matches anything: `'GET /loyalty/*'`.
 */
export type Endpoints = Readonly<Record<string, Endpoint>>;
