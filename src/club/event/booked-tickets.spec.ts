/*
 * Checks grouping, line totals and the sum of booked tickets.
 */
import { ticketGroups, ticketsTotal } from './booked-tickets.ts';

it('groups booked tickets by the name of their type', () => {
  const groups = ticketGroups({
    TicketType: {
      a: {
        TicketType: 'Dinner',
        x: { Category: 'Adult', TicketCount: '2', TicketCost: '12.50' },
      },
      b: { TicketType: 'Quiz', y: { Category: 'Adult', TicketCount: 0, TicketCost: 4 } },
      c: { TicketType: 'Dinner', z: { Category: 'Child', TicketCount: 3, TicketCost: 5 } },
    },
  });
  // Records a and c share the name 'Dinner': 2 × 12.50 and 3 × 5 land in one group, though b
  // stands between them.
  expect(groups.map(({ name, lines }) => [name, lines.map(({ total }) => total)])).toEqual([
    ['Dinner', ['25.00', '15.00']],
    ['Quiz', ['0.00']],
  ]);
  expect(ticketsTotal(groups)).toBe('40.00');
  // A missing booking has no groups.
  expect(ticketGroups(null)).toEqual([]);
});
