import { asText } from '../../services/cloud/parse-record.ts';

/**
 * The club's table of what an activity costs at a venue. The cells of each column are in a field
 * with the column's name.
 */
export interface ActivityFees {
  ActivityKey: string;
  ClubKey: string;
  RecordFeesName: string;
  Description?: string;
  /** Names of the columns, joined by commas. */
  Properties?: string;
  /** "true" for each column that members may see, also joined by commas. */
  IsShowOnline?: string;
}

/** One list for all clubs of the platform. */
export const feesPath = 'ActivityFees/Type2';

export interface FeeTable {
  readonly name: string;
  readonly description: string;
  /** Three names, which can be empty. Undefined if the club hasn't named any columns. */
  readonly heads?: readonly string[];
  readonly rows: readonly (readonly string[])[];
}

const COLUMNS = 3;

/**
 * Shows the first three columns that members may see. The first one decides how many rows there
 * are.
 */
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

/**
 * Reads the cells in the order of their keys. A list from the database can have gaps, which are
 * skipped.
 */
function cellsOf(column: unknown): string[] {
  const cells = typeof column === 'object' ? Object.values(column ?? {}) : [];
  return cells
    .filter((cell) => cell !== null && cell !== undefined)
    .map((cell: { readonly value?: unknown }) => asText(cell.value));
}
