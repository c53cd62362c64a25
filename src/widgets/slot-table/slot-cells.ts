import type { Court } from '../../club/court/court-record.ts';
import { endText, type SlotTimes, startText, timeKey } from '../../club/court/slot-times.ts';
import type { SlotOfCourt } from '../../club/court/slots/slot-holds.ts';
import { isSameAmount, shownAmount } from '../../club/money/money.ts';
import type { WithKey } from '../../services/cloud/database.ts';
import { asText } from '../../services/cloud/parse-record.ts';

/** A slot from the platform's service, or one that the phone worked out. */
export interface ShownSlot extends SlotTimes {
  readonly Price: number | string;
  readonly IsEnable: boolean;
  readonly MemberKey?: string;
  readonly MemberName?: string;
  /** Shown instead of the price if the slot costs nothing. */
  readonly text?: string;
}

/** The header of a column, which is a court, a table or a day. */
export interface SlotHeader {
  readonly name: string;
  readonly below?: string;
  /** Shown instead of `name` and `below`. */
  readonly table?: Court;
}

interface SlotColumn<Slot extends ShownSlot> extends SlotHeader {
  readonly court: WithKey<Court>;
  /** A key from `dayKey`. */
  readonly day: number;
  readonly slots: readonly Slot[];
}

interface SlotTexts {
  readonly currencySymbol: string;
  /** For slots that cost nothing and have no `text` of their own. */
  readonly free?: string;
  /** For booked slots, instead of the member's name. */
  readonly taken?: string;
}

export function courtHeader({ CourtName, Capcity, Surface }: Court): SlotHeader {
  return { name: CourtName, below: Capcity ? `Capacity ${Capcity}` : Surface };
}

/** A slot as the grid shows it. */
export interface SlotCell<Slot extends ShownSlot = ShownSlot> extends SlotOfCourt<Slot> {
  readonly start: string;
  readonly end: string;
  /** The price, or the name of the member who has booked it. */
  readonly text: string;
  /** "closed" if the club's administrators have blocked it. */
  readonly state: 'free' | 'taken' | 'closed';
  /** For screen readers. */
  readonly name: string;
}

/**
 * One row of the table. If the columns have different times, the row has none, and each slot shows
 * its own.
 */
export interface SlotRow<Slot extends ShownSlot = ShownSlot> {
  readonly start?: string;
  readonly end?: string;
  readonly cells: readonly (SlotCell<Slot> | 'loading' | 'no slots' | undefined)[];
}

export function slotRows<Slot extends ShownSlot>(
  columns: readonly SlotColumn<Slot>[],
  texts: SlotTexts,
): SlotRow<Slot>[] {
  const cells = columns.map((column) => column.slots.map((slot) => cellOf(column, slot, texts)));
  const longest = cells.reduce((one, other) => (other.length > one.length ? other : one), []);
  const times = longest.map(({ slot }) => timeKey(slot));
  const byTime = cells.map((own) => new Map(own.map((cell) => [timeKey(cell.slot), cell])));
  const sharesTimes = byTime.every((own) => [...own.keys()].every((time) => times.includes(time)));
  const cellsAt = (line: number) =>
    cells.map((own, column) => {
      if (!own.length) return line === 0 ? 'no slots' : undefined;
      return sharesTimes ? byTime[column]!.get(times[line]!) : own[line];
    });
  // If every court is closed, one row is needed to say so.
  return Array.from({ length: longest.length || 1 }, (_, line): SlotRow<Slot> => {
    const { start = '', end = '' } = longest[line] ?? {};
    const cells = cellsAt(line);
    return sharesTimes ? { start, end, cells } : { cells };
  });
}

/** For courts whose slots are still loading. */
export function loadingRows(columns: readonly object[]): SlotRow<never>[] {
  const line = { start: '', end: '', cells: columns.map(() => 'loading' as const) };
  return Array.from({ length: 9 }, () => line);
}

function cellOf<Slot extends ShownSlot>(
  { name, court, day }: SlotColumn<Slot>,
  slot: Slot,
  { currencySymbol, free, taken }: SlotTexts,
): SlotCell<Slot> {
  const [start, end] = [startText(slot), endText(slot)];
  const isFree = slot.IsEnable === true;
  const priceText = isSameAmount(slot.Price, 0)
    ? asText(slot.text) || asText(free) || 'Free'
    : shownAmount(slot.Price, currencySymbol);
  const member = taken ? '' : asText(slot.MemberName);
  const text = isFree ? priceText : taken || member || 'Booked';
  const booked = member ? `booked for ${member}` : text.toLowerCase();
  return {
    court,
    day,
    slot,
    start,
    end,
    text,
    state: isFree ? 'free' : slot.MemberKey === 'admin' ? 'closed' : 'taken',
    name: `${name}, ${start} - ${end}, ${isFree ? text : booked}`,
  };
}
