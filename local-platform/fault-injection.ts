import { setTimeout as wait } from 'node:timers/promises';

interface FaultList {
  readonly refuseWritesUnder: readonly string[];
  readonly refuseReadsUnder: readonly string[];
  /** Milliseconds to wait before each database message and each response. */
  readonly delay: number;
  /** Closes all connections and refuses new ones. */
  readonly away: boolean;
  /** Endpoints that fail, with their HTTP status: `{ 'POST /nest/superadmin/device': 500 }`. */
  readonly failing: Readonly<Record<string, number>>;
}

const none: FaultList = {
  refuseWritesUnder: [],
  refuseReadsUnder: [],
  delay: 0,
  away: false,
  failing: {},
};

/** Lets tests make the platform refuse requests, respond slowly or go offline. */
export class FaultInjection {
  private faults = none;
  private readonly closeConnections: () => void;

  constructor(closeConnections: () => void) {
    this.closeConnections = closeConnections;
  }

  get current(): FaultList {
    return this.faults;
  }

  /** Replaces all faults. An empty object clears them. */
  set(faults: Partial<FaultList>): void {
    const unknown = Object.keys(faults).filter((name) => !(name in none));
    if (unknown.length) throw new TypeError(`Unknown fault: ${unknown.join(', ')}`);
    this.faults = { ...none, ...faults };
    if (this.faults.away) this.closeConnections();
  }

  /**
   * Runs before all other handlers. Tests read and set the faults at `/local-platform/faults`,
   * which no fault affects.
   */
  async handle(request: Request): Promise<Response | undefined> {
    if (new URL(request.url).pathname === '/local-platform/faults') {
      if (request.method === 'POST') this.set((await request.json()) as Partial<FaultList>);
      return Response.json(this.faults);
    }
    if (this.faults.away) return Response.error();
    if (this.faults.delay) await wait(this.faults.delay);
    return undefined;
  }

  refusesWrite(path: string): boolean {
    return isUnder(this.faults.refuseWritesUnder, path);
  }

  refusesRead(path: string): boolean {
    return isUnder(this.faults.refuseReadsUnder, path);
  }
}

function isUnder(prefixes: readonly string[], path: string): boolean {
  return prefixes.some((prefix) => normalisePath(path).startsWith(normalisePath(prefix)));
}

/** Puts exactly one "/" around each key, so that "Member/1" doesn't match "Member/10". */
function normalisePath(path: string): string {
  return ['', ...path.split('/').filter(Boolean), ''].join('/');
}
