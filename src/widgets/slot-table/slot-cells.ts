import type { CourtColumn } from '../../club/court/court-day.ts';
import { dayKey } from '../../club/court/day-key.ts';
import type { SlotOfCourt } from '../../club/court/slot-holds.ts';
import { endText, startText, timeKey } from '../../club/court/slot-times.ts';
import type { CalendarDay } from '../../services/calendar/calendar-day.ts';
import { text } from '../../services/cloud/read-record.ts';
import type { CourtSlot } from '../../services/web/nest/nest-courtbooking.ts';

/** A slot as the grid shows it. */
export interface SlotCell extends SlotOfCourt<CourtSlot> {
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
export interface SlotLine {
  readonly start?: string;
  readonly end?: string;
  readonly cells: readonly (SlotCell | 'to come' | 'none at all' | undefined)[];
}

export function slotLines(
  columns: readonly CourtColumn[],
  date: CalendarDay,
  currencySymbol: string,
): SlotLine[] {
  const day = dayKey(date);
  const cells = columns.map(({ court, slots }) =>
    slots.map((slot) => cellOf({ court, day, slot }, currencySymbol)),
  );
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
export function linesToCome(courts: readonly object[]): SlotLine[] {
  const line = { start: '', end: '', cells: courts.map(() => 'to come' as const) };
  return Array.from({ length: 9 }, () => line);
}

function cellOf(at: SlotOfCourt<CourtSlot>, currencySymbol: string): SlotCell {
  const { slot, court } = at;
  const [start, end] = [startText(slot), endText(slot)];
  const isFree = slot.IsEnable === true;
  const price = Number(slot.Price) === 0 ? text(slot.text) : `${currencySymbol}${slot.Price}`;
  const says = isFree ? price : text(slot.MemberName);
  return {
    ...at,
    start,
    end,
    says,
    state: isFree ? 'free' : slot.MemberKey === 'admin' ? 'closed' : 'taken',
    name: `${court.CourtName}, ${start} - ${end}, ${isFree ? says || 'free' : `booked ${says}`}`,
  };
}
