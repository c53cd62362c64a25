import { asRecords, asText } from '../../services/cloud/parse-record.ts';
import { type Amount, asMoney, moneyText, sumOf } from '../money/money.ts';

/** A booking as stored with its event. */
export interface BookingRecord {
  AmountPaid?: Amount;
  Discount?: Amount;
  IsCouponApplied?: boolean;
  TransactionNo?: string;
  TransactionDate?: string | number;
  /**
   * In each record, `TicketType` is the type's name. Its other fields are lines, one for each
   * category.
   */
  TicketType?: Readonly<Record<string, Readonly<Record<string, string | TicketLine>>>>;
}

interface TicketLine {
  Category: string;
  TicketCount: Amount;
  /** Price of one ticket. */
  TicketCost: Amount;
}

/** The tickets of one type. Each line has its total. */
interface TicketGroup {
  readonly name: string;
  readonly lines: readonly (TicketLine & { readonly total: string })[];
}

/** Types with the same name form one group. */
export function ticketGroups(booking: BookingRecord | null | undefined): TicketGroup[] {
  const types = Object.values(asRecords<Readonly<Record<string, unknown>>>(booking?.TicketType));
  const names = [...new Set(types.map(({ TicketType }) => asText(TicketType)))];
  return names.map((name) => ({
    name,
    lines: types
      .filter(({ TicketType }) => asText(TicketType) === name)
      .flatMap(({ TicketType: _, ...lines }) => Object.values(asRecords<TicketLine>(lines)))
      .map((line) => ({ ...line, total: lineTotal(line) })),
  }));
}

export function ticketsTotal(groups: readonly TicketGroup[]): string {
  return moneyText(sumOf(groups.flatMap(({ lines }) => lines.map(({ total }) => total))));
}

function lineTotal({ TicketCount, TicketCost }: TicketLine): string {
  return moneyText(asMoney(TicketCost)?.times(Math.trunc(Number(TicketCount)) || 0)) ?? '0.00';
}
