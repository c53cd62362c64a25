import { setTimeout as wait } from 'node:timers/promises';

interface FaultList {
  readonly refuseWritesUnder: readonly string[];
  readonly refuseReadsUnder: readonly string[];
  /** Milliseconds by which every database message and every answer to a request comes later. */
  readonly delay: number;
  /** Closes the connections and takes no new ones. */
  readonly away: boolean;
  /** HTTP statuses by endpoint: `{ 'POST /nest/superadmin/device': 500 }`. */
  readonly failing: Readonly<Record<string, number>>;
}

const none: FaultList = {
  refuseWritesUnder: [],
  refuseReadsUnder: [],
  delay: 0,
  away: false,
  failing: {},
};

/** Lets tests see how the app copes when the platform refuses, is slow or is not there. */
export class FaultInjection {
  private list = none;
  private readonly leave: () => void;

  constructor(leave: () => void) {
    this.leave = leave;
  }

  get current(): FaultList {
    return this.list;
  }

  /** Replaces all faults: an empty list ends them. */
  set(faults: Partial<FaultList>): void {
    const unknown = Object.keys(faults).filter((name) => !(name in none));
    if (unknown.length) throw new TypeError(`Unknown fault: ${unknown.join(', ')}`);
    this.list = { ...none, ...faults };
    if (this.list.away) this.leave();
  }

  /**
   * Stands before all other answerers. Tests read and replace the faults at `/local-platform/faults`,
   * which no fault touches.
   */
  async handle(request: Request): Promise<Response | undefined> {
    if (new URL(request.url).pathname === '/local-platform/faults') {
      if (request.method === 'POST') this.set((await request.json()) as Partial<FaultList>);
      return Response.json(this.list);
    }
    if (this.list.away) return Response.error();
    if (this.list.delay) await wait(this.list.delay);
    return undefined;
  }

  refusesWrite(path: string): boolean {
    return isUnder(this.list.refuseWritesUnder, path);
  }

  refusesRead(path: string): boolean {
    return isUnder(this.list.refuseReadsUnder, path);
  }
}

function isUnder(refused: readonly string[], path: string): boolean {
  return refused.some((start) => cleaned(path).startsWith(cleaned(start)));
}

/** With exactly one "/" around each key, so that "Member/1" doesn't start "Member/10". */
function cleaned(path: string): string {
  return ['', ...path.split('/').filter(Boolean), ''].join('/');
}
