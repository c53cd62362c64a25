import { text } from '../../services/cloud/read-record.ts';

/**
 * What an activity costs at a venue, as the club has laid it out. Each column lies in a field that has
 * the column's name.
 */
export interface ActivityFees {
  ActivityKey: string;
  ClubKey: string;
  RecordFeesName: string;
  Description?: string;
  /** The names of the columns, and whether members see each, both joined by commas. */
  Properties?: string;
  IsShowOnline?: string;
}

/** The tables of all clubs of the platform lie together. */
export const feesPath = 'ActivityFees/Type2';

export interface FeeTable {
  readonly name: string;
  readonly description: string;
  /** The names of three columns, some of which may be empty; missing where the club names none. */
  readonly heads?: readonly string[];
  readonly rows: readonly (readonly string[])[];
}

const COLUMNS = 3;

/** The first three columns that members may see. It is as long as the first one. */
export function feeTable(fees: Partial<ActivityFees>): FeeTable {
  const { RecordFeesName, Description, Properties, IsShowOnline } = fees;
  const about = { name: text(RecordFeesName), description: text(Description) };
  if (Properties === undefined || IsShowOnline === undefined) return { ...about, rows: [] };

  const shown = text(IsShowOnline).split(',');
  const names = text(Properties)
    .split(',')
    .filter((_, place) => shown[place] === 'true');
  const heads = Array.from({ length: COLUMNS }, (_, place) => names[place] ?? '');
  const columns = heads.map((name) => cellsOf(fees[name as keyof ActivityFees]));
  const rows = columns[0]!.map((_, place) => columns.map((cells) => cells[place] ?? ''));
  return { ...about, heads, rows };
}

/** In the order of their keys. A list of the database can have gaps, which are no cells. */
function cellsOf(column: unknown): string[] {
  const cells = typeof column === 'object' ? Object.values(column ?? {}) : [];
  return cells
    .filter((cell) => cell !== null && cell !== undefined)
    .map((cell: { readonly value?: unknown }) => text(cell.value));
}
