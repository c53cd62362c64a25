import { fullName } from '../member/full-name.ts';
import { asMoney, exactSum, moneyText, orZero, sumOf } from '../money/money.ts';
import type { EventRecord, TicketCategory } from './event-record.ts';
import type { ListedEvent } from './listed-event.ts';
import type { Keyed, TicketType } from './ticket-types.ts';

/** The number of tickets chosen in each category, by `categoryPath`. */
export type TicketCounts = Readonly<Record<string, number>>;

/** Who the tickets are for. */
export interface TicketHolder {
  readonly Key: string;
  readonly FirstName: string;
  readonly LastName: string;
  readonly ClubKey?: string;
}

/** A category with its chosen tickets. */
export interface ChosenCategory extends Keyed<TicketCategory> {
  readonly TicketCount: number;
  readonly TicketFee: number;
  /** The price of all its tickets, including fees. */
  readonly TicketCost: number;
}

interface ChosenType extends Omit<TicketType, 'Categories'> {
  readonly IsSelectd: boolean;
  readonly Categories: readonly ChosenCategory[];
}

/** The chosen tickets and their price. */
export interface ChosenTickets {
  readonly TicketType: readonly ChosenType[];
  readonly Tot_Tickets: number;
  readonly TotTicketCost: string;
}

/** An event with the chosen tickets, in the form that the platform expects. */
export interface TicketedEvent extends Omit<ListedEvent, 'TicketType'>, ChosenTickets {
  readonly TicketMemberKey?: string;
  readonly TicketMemberName?: string;
  readonly TicketMemberClubKey?: string;
}

/** What the price of tickets depends on. */
type EventOnSale = Pick<EventRecord, 'Paid' | 'Cost' | 'Fee'> & {
  readonly TicketType: readonly TicketType[];
};

export function categoryPath(type: { Key: string }, category: { Key: string }): string {
  return `${type.Key}/${category.Key}`;
}

/** Free events need no prices. Otherwise, a price such as "on request" would count as 0. */
function hasPrice({ Paid }: Pick<EventRecord, 'Paid'>, { Cost }: TicketCategory): boolean {
  return !Paid || asMoney(Cost) !== undefined;
}

/** Whether the club has set a price for all the chosen tickets. */
export function arePriced(
  event: Pick<EventRecord, 'Paid'>,
  { TicketType }: Pick<ChosenTickets, 'TicketType'>,
): boolean {
  const chosen = TicketType.flatMap(({ Categories }) => Categories);
  return chosen.every((category) => !category.TicketCount || hasPrice(event, category));
}

/** Undefined if another ticket of the category can be added. */
export function unavailableReason(
  event: Pick<EventRecord, 'Capacity' | 'Paid'>,
  category: TicketCategory,
  chosen: { readonly ofCategory: number; readonly ofAll: number },
): string | undefined {
  if (!hasPrice(event, category)) {
    return "The club hasn't set a price for these tickets yet. Please contact the club.";
  }
  const capacity = Number(category.Capacity ?? 0);
  if (!(capacity > 0)) return 'Tickets not available for this category';
  if (chosen.ofCategory >= capacity) {
    return `No more ${category.Category.toLowerCase()} tickets available`;
  }
  const isFull = event.Capacity !== undefined && chosen.ofAll >= Number(event.Capacity);
  return isFull ? 'Tickets not available' : undefined;
}

/** Reads the counts back from chosen tickets. */
export function countsOf(types: readonly ChosenType[]): TicketCounts {
  return Object.fromEntries(
    types.flatMap((type) =>
      type.Categories.map((category) => [categoryPath(type, category), category.TicketCount]),
    ),
  );
}

export function chosenTickets(event: EventOnSale, counts: TicketCounts): ChosenTickets {
  const types = event.TicketType.map((type) => ({
    ...type,
    IsSelectd: true,
    Categories: type.Categories.map((category) =>
      chosenCategory(event, category, counts[categoryPath(type, category)] ?? 0),
    ),
  }));
  const chosen = types.flatMap(({ Categories }) => Categories);
  return {
    TicketType: types,
    Tot_Tickets: exactSum(chosen.map(({ TicketCount }) => TicketCount)).toNumber(),
    TotTicketCost: moneyText(sumOf(chosen.map(({ TicketCost }) => TicketCost))),
  };
}

export function withTickets(
  event: ListedEvent,
  counts: TicketCounts,
  holder?: TicketHolder,
): TicketedEvent {
  return {
    ...event,
    ...chosenTickets(event, counts),
    ...(holder &&
      ({
        TicketMemberKey: holder.Key,
        TicketMemberName: fullName(holder),
        TicketMemberClubKey: holder.ClubKey ?? '',
      } satisfies Partial<TicketedEvent>)),
  };
}

function chosenCategory(
  event: EventOnSale,
  category: Keyed<TicketCategory>,
  TicketCount: number,
): ChosenCategory {
  const hasOwnPrice = event.Cost !== undefined || event.Fee !== undefined;
  const free = !event.Paid && category.Fee && !hasOwnPrice ? { Cost: 0, Fee: 0 } : undefined;
  const priced = { ...category, Fee: category.Fee || 0, ...free };
  const [cost, fee] = [orZero(priced.Cost), orZero(priced.Fee)];
  const count = event.Paid ? TicketCount : 0;
  return {
    ...priced,
    TicketCount,
    TicketFee: fee.times(count).toNumber(),
    TicketCost: cost.plus(fee).times(count).toNumber(),
  };
}

/** What the member still has to do before they can continue, or undefined if nothing is missing. */
export function missingForTickets(event: TicketedEvent): string | undefined {
  const { MinimumBooking, Tot_Tickets, TicketMemberKey } = event;
  if (!TicketMemberKey) return 'Please select the member you are booking for';
  if (!Tot_Tickets) return 'Please add the tickets';
  return Tot_Tickets < Number(MinimumBooking ?? 0)
    ? `Please add minimum ${MinimumBooking} tickets to continue`
    : undefined;
}
