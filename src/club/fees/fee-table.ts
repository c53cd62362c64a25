import { asText } from '../../services/cloud/parse-record.ts';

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
  const about = { name: asText(RecordFeesName), description: asText(Description) };
  if (Properties === undefined || IsShowOnline === undefined) return { ...about, rows: [] };

  const shown = asText(IsShowOnline).split(',');
  const names = asText(Properties)
    .split(',')
    .filter((_, index) => shown[index] === 'true');
  const heads = Array.from({ length: COLUMNS }, (_, index) => names[index] ?? '');
  const columns = heads.map((name) => cellsOf(fees[name as keyof ActivityFees]));
  const rows = columns[0]!.map((_, index) => columns.map((cells) => cells[index] ?? ''));
  return { ...about, heads, rows };
}

/** In the order of their keys. A list of the database can have gaps, which are no cells. */
function cellsOf(column: unknown): string[] {
  const cells = typeof column === 'object' ? Object.values(column ?? {}) : [];
  return cells
    .filter((cell) => cell !== null && cell !== undefined)
    .map((cell: { readonly value?: unknown }) => asText(cell.value));
}
