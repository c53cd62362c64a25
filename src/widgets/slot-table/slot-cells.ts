import type { Court } from '../../club/court/court-record.ts';
import { endText, type SlotTimes, startText, timeKey } from '../../club/court/slot-times.ts';
import type { SlotOfCourt } from '../../club/court/slots/slot-holds.ts';
import type { Amount } from '../../club/money/money.ts';
import type { WithKey } from '../../services/cloud/database.ts';
import { asText } from '../../services/cloud/parse-record.ts';

/** A slot that the platform's service has made, or the phone. */
export interface ShownSlot extends SlotTimes {
  readonly Price: Amount;
  readonly IsEnable: boolean;
  readonly MemberKey?: string;
  readonly MemberName?: string;
  /** What it says when it costs nothing. */
  readonly text?: string;
}

/** What stands above a column: a court, a table or a day. */
export interface SlotHeader {
  readonly name: string;
  readonly below?: string;
  /** Shows in place of both. */
  readonly table?: Court;
}

interface SlotColumn<Slot extends ShownSlot> extends SlotHeader {
  readonly court: WithKey<Court>;
  /** The key of the day. */
  readonly day: number;
  readonly slots: readonly Slot[];
}

interface SlotWords {
  readonly currencySymbol: string;
  /** On what costs nothing and says nothing itself. */
  readonly free?: string;
  /** In place of the name of who has it. */
  readonly taken?: string;
}

/** The head of a court. */
export function courtHeader({ CourtName, Capcity, Surface }: Court): SlotHeader {
  return { name: CourtName, below: Capcity ? `Capacity ${Capcity}` : Surface };
}

/** A slot as the grid shows it. */
export interface SlotCell<Slot extends ShownSlot = ShownSlot> extends SlotOfCourt<Slot> {
  readonly start: string;
  readonly end: string;
  /** What it costs, or who has it. */
  readonly says: string;
  /** "closed" by the club's administrators. */
  readonly state: 'free' | 'taken' | 'closed';
  /** For a screen reader. */
  readonly name: string;
}

/** One line across the courts. Where they have no common times, it has none and each slot its own. */
export interface SlotRow<Slot extends ShownSlot = ShownSlot> {
  readonly start?: string;
  readonly end?: string;
  readonly cells: readonly (SlotCell<Slot> | 'to come' | 'none at all' | undefined)[];
}

export function slotRows<Slot extends ShownSlot>(
  columns: readonly SlotColumn<Slot>[],
  words: SlotWords,
): SlotRow<Slot>[] {
  const cells = columns.map((column) => column.slots.map((slot) => cellOf(column, slot, words)));
  const longest = cells.reduce((one, other) => (other.length > one.length ? other : one), []);
  const times = longest.map(({ slot }) => timeKey(slot));
  const byTime = cells.map((own) => new Map(own.map((cell) => [timeKey(cell.slot), cell])));
  const sharesTimes = byTime.every((own) => [...own.keys()].every((time) => times.includes(time)));
  const cellsAt = (line: number) =>
    cells.map((own, column) => {
      if (!own.length) return line === 0 ? 'none at all' : undefined;
      return sharesTimes ? byTime[column]!.get(times[line]!) : own[line];
    });
  // A day on which every court is closed has a line, too.
  return Array.from({ length: longest.length || 1 }, (_, line) => ({
    ...(sharesTimes && { start: longest[line]?.start ?? '', end: longest[line]?.end ?? '' }),
    cells: cellsAt(line),
  }));
}

/** For courts whose slots are still to come. */
export function loadingRows(columns: readonly object[]): SlotRow<never>[] {
  const line = { start: '', end: '', cells: columns.map(() => 'to come' as const) };
  return Array.from({ length: 9 }, () => line);
}

function cellOf<Slot extends ShownSlot>(
  { name, court, day }: SlotColumn<Slot>,
  slot: Slot,
  { currencySymbol, free, taken }: SlotWords,
): SlotCell<Slot> {
  const [start, end] = [startText(slot), endText(slot)];
  const isFree = slot.IsEnable === true;
  const price =
    Number(slot.Price) === 0 ? asText(slot.text ?? free) : `${currencySymbol}${slot.Price}`;
  const says = isFree ? price : (taken ?? asText(slot.MemberName));
  const booked = taken ? 'booked' : `booked for ${says}`;
  return {
    court,
    day,
    slot,
    start,
    end,
    says,
    state: isFree ? 'free' : slot.MemberKey === 'admin' ? 'closed' : 'taken',
    name: `${name}, ${start} - ${end}, ${isFree ? says || 'free' : booked}`,
  };
}
