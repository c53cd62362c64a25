/*
 * Starts one HTTP server that serves the app, its services, a mailbox page and a database, over
 * plain requests and WebSockets. They all share one `RecordTree`, so a change made through a
 * service is there for the REST handler and the sockets too. One `FaultInjection` is likewise
 * passed to the services, the REST handler and the sockets, and it can cut open sockets through
 * `closeSockets`. The caller gets the shared objects back, so a test can read records or messages
 * directly, and must call `close` to free the port and flush the data file.
 */
import { rm } from 'node:fs/promises';
import { createServer } from 'node:http';
import { WebSocketServer } from 'ws';
import { AppFiles } from './app-files/app-files.ts';
import { LiveReload } from './app-files/live-reload.ts';
import { DataFile, readDataFile } from './database/data-file.ts';
import { type Json, RecordTree } from './database/record-tree.ts';
import { handleRecordRequest } from './database/rest.ts';
import { DatabaseSocket } from './database/socket.ts';
import { FaultInjection } from './fault-injection.ts';
import { isLocalRequest, listen, serve } from './http.ts';
import { mailboxPage } from './mailbox/mailbox-page.ts';
import { Mailbox } from './mailbox/mailbox.ts';
import { copyLatestMessages } from './services/chats/chats.ts';
import { services } from './services/index.ts';
import { ServiceRouter } from './services/service-router.ts';
import { handleSignIn } from './sign-in/anonymous-sign-in.ts';

export interface PlatformOptions {
  /** 0 picks any free port. */
  readonly port: number;
  /** Without it, the records are lost when the platform stops. */
  readonly dataFile?: string;
  /** Deletes the data file and starts over. */
  readonly fresh?: boolean;
  readonly appFolder?: string;
  /** Reloads open pages after each build of the app. */
  readonly liveReload?: boolean;
  /** The initial records, for when there is no data file yet. */
  readonly club?: Json;
}

export interface RunningPlatform {
  readonly origin: string;
  readonly database: RecordTree;
  readonly mailbox: Mailbox;
  readonly faults: FaultInjection;
  close(): Promise<void>;
}

/** Runs the whole club platform on one port. Other machines can't connect to it. */
export async function startPlatform(options: PlatformOptions): Promise<RunningPlatform> {
  const { port, dataFile, fresh, appFolder, liveReload, club = null } = options;
  // With `fresh`, the old file isn't even read, so `savedRecords` stays undefined and the tree
  // below starts from `club`.
  const savedRecords = dataFile && !fresh ? await readDataFile(dataFile) : undefined;
  const server = createServer();
  // The port is taken before the old data file is deleted. If this rejects, the start ends here
  // and a `fresh` run hasn't removed anything.
  const origin = await listen(server, port);

  const database = new RecordTree(savedRecords ?? club);
  const file = dataFile ? new DataFile(dataFile, database) : undefined;
  copyLatestMessages(database);
  const mailbox = new Mailbox(database);
  // With `noServer`, this opens no port of its own. It only gets the connections that the upgrade
  // listener below hands over.
  const sockets = new WebSocketServer({ noServer: true });
  const closeSockets = () => sockets.clients.forEach((socket) => socket.terminate());
  const faults = new FaultInjection(closeSockets);
  const reload = appFolder && liveReload ? new LiveReload(appFolder) : undefined;
  // When live reload is off, `addTo` is skipped and `??` returns the page unchanged.
  const app = appFolder
    ? new AppFiles(appFolder, (page) => reload?.addTo(page) ?? page)
    : undefined;
  const serviceRouter = new ServiceRouter(services, { database, mailbox }, faults);

  server.on(
    'request',
    serve([
      (request) => faults.handle(request),
      handleSignIn,
      ({ url }) => (new URL(url).pathname === '/mailbox' ? mailboxPage(mailbox) : undefined),
      (request) => serviceRouter.handle(request),
      (request) => reload?.handle(request),
      (request) => app?.handle(request),
      (request) => handleRecordRequest(request, database, faults),
    ]),
  );
  // Once there is an upgrade listener, Node leaves the raw connection to it. Each branch must
  // therefore destroy the connection or hand it over, or it would stay open without an answer.
  server.on('upgrade', (request, connection, head) => {
    if (faults.current.away || !isLocalRequest(request.headers)) connection.destroy();
    else {
      sockets.handleUpgrade(request, connection, head, (socket) => {
        new DatabaseSocket(socket, request.headers.host ?? '', database, faults);
      });
    }
  });
  if (dataFile && fresh) await rm(dataFile, { force: true });

  return {
    origin,
    database,
    mailbox,
    faults,
    // `server.close` waits for open connections to end, so they are cut first. The sockets need
    // their own step, because `closeAllConnections` doesn't cover upgraded connections. The flush
    // comes last, when no client is connected that could still change the records.
    async close() {
      reload?.close();
      closeSockets();
      server.closeAllConnections();
      await new Promise((closed) => server.close(closed));
      await file?.flush();
    },
  };
}
