import type { FaultInjection } from '../fault-injection.ts';
import { BadWrite, type Json, type RecordTree } from './record-tree.ts';
import { isRecord } from './tree-node.ts';

const jsonHeaders = { 'Content-Type': 'application/json' };

/**
 * Reads and writes the records as JSON at `/<path>.json`. Only the app's requests have an `auth`
 * parameter, and tests can have these refused. Tests and developers always have access.
 */
export async function handleRecordRequest(
  request: Request,
  database: RecordTree,
  faults: FaultInjection,
): Promise<Response | undefined> {
  const { pathname, searchParams } = new URL(request.url);
  if (!pathname.endsWith('.json')) return undefined;
  const path = decodeURIComponent(pathname.slice(0, -'.json'.length));
  try {
    if (searchParams.has('auth') && (await isRefused(request.clone(), path, faults))) {
      return json({ error: 'Permission denied' }, { status: 401 });
    }
    const result = await execute(request, path, database);
    const output = searchParams.get('shallow') === 'true' ? keysOnly(result) : result;
    // Indented for developers, compact for the app.
    return json(output, { indent: searchParams.has('auth') ? 0 : 2 });
  } catch (error) {
    if (!(error instanceof BadWrite || error instanceof SyntaxError)) throw error;
    return json({ error: error.message }, { status: 400 });
  }
}

async function isRefused(request: Request, path: string, faults: FaultInjection): Promise<boolean> {
  if (request.method !== 'PATCH') return faults.refusesRead(path);
  const fields = Object.keys((await request.json()) as object);
  return fields.some((name) => faults.refusesWrite(`${path}/${name}`));
}

async function execute(request: Request, path: string, database: RecordTree): Promise<Json> {
  if (request.method === 'GET') return database.read(path);
  if (request.method === 'DELETE') {
    database.write(path, null);
    return null;
  }
  const value = (await request.json()) as Json;
  if (request.method === 'POST') return { name: database.push(path, value) };
  if (request.method === 'PUT') database.write(path, value);
  if (request.method === 'PATCH') database.merge(path, value as Record<string, Json>);
  return value;
}

/** Replaces each child with `true`, as the cloud's database does for `shallow=true`. */
function keysOnly(node: Json): Json {
  return isRecord(node) ? Object.fromEntries(Object.keys(node).map((key) => [key, true])) : node;
}

function json(value: Json, { status = 200, indent = 2 } = {}): Response {
  return new Response(JSON.stringify(value, null, indent), { status, headers: jsonHeaders });
}
