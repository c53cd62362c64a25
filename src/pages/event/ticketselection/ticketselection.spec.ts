/*
 * Runs the ticket selection page against an in-memory club and checks what it hands to the payment
 * page. Each test prepares the records and the sign-in first, then opens the page, taps its
 * buttons by their labels and reads the toasts and `club.opened`. The order matters, because the
 * page takes the signed-in person once, when it is created.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { eventWithDetails } from '../../../club/event/event-details.ts';
import { listedEvents } from '../../../club/event/listed-event.ts';
import { quizNight } from '../../../testing/club-event.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { enter, findAll, showPage, texts, toasts } from '../../../testing/screen.ts';
import { signInSam } from '../../../testing/sign-in.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { TicketselectionPage } from './ticketselection.ts';

/**
 * Made anew for each test, so records and opened pages don't carry over.
 */
let club: PayingFamily;
let page: ComponentFixture<TicketselectionPage>;

const element = () => page.nativeElement as HTMLElement;

const isEnabled = (button: HTMLElement) => !(button as HTMLButtonElement).disabled;

/**
 * Takes names such as "Add Adult": the second word finds the group with that label, the first the
 * button in it whose label starts that way. A button that isn't found is skipped silently, so a
 * wrong name shows up only in later expectations. The wait lets the page render the new count
 * before the next tap uses it.
 */
async function tap(...names: string[]): Promise<void> {
  for (const name of names) {
    const [action, category] = name.split(' ');
    const group = element().querySelector(`[aria-label=${category}]`);
    group?.querySelector<HTMLElement>(`[aria-label^=${action}]`)?.click();
    await waitUntilStable(page);
  }
}

async function open(): Promise<void> {
  const [event] = listedEvents([{ Key: 'quiz', ...quizNight }]);
  page = await showPage(TicketselectionPage, { eventinfo: eventWithDetails(event!) });
}

beforeEach(async () => {
  club = new PayingFamily();
  TestBed.configureTestingModule({ providers: club.providers });
  await club.signIn();
});

it('passes on the chosen tickets and who they are for', async () => {
  await open();
  // The third adult is refused, so the taps run 1, 2, 2 for adults, and the removal leaves 1. With
  // two children that makes the 3 tickets in the footer.
  await tap('Add Adult', 'Add Adult', 'Add Adult', 'Add Child', 'Remove Adult', 'Add Child');
  expect(toasts()).toEqual(['No more adult tickets available']);
  expect(element().querySelector('.footer')?.textContent).toMatch(/3 tickets\s+£80\.00/);
  element().querySelector<HTMLElement>('.footer .button')?.click();
  // Nobody was picked in this test: Sam is the only person in the family, so the page chose him
  // itself.
  expect(club.opened).toMatchObject([
    [
      'EventpaymentPage',
      {
        TicketsCount: 3,
        eventinfo: {
          Key: 'quiz',
          TicketMemberKey: 'sam',
          TicketMemberName: 'Sam Hartley',
          TotTicketCost: '80.00',
          TicketType: [{ Categories: [{ TicketCount: 1 }, { TicketCount: 2 }] }],
        },
      },
    ],
  ]);
});

it('continues only once the member has chosen who the tickets are for', async () => {
  const leo = { FirstName: 'Leo', LastName: 'Hartley', ClubKey: 'riverside' };
  // A second person in the family means that nobody is chosen from the start.
  club.database.records.write('Member/pc/riverside/sam/FamilyMember', { leo });
  await open();
  await tap('Add Adult');
  const tapContinue = () => element().querySelector<HTMLElement>('.footer .button')?.click();
  tapContinue();
  expect(toasts()).toEqual(['Please select the member you are booking for']);
  await enter('select', 'Leo Hartley');
  tapContinue();
  const who = { TicketMemberName: 'Leo Hartley', TicketMemberClubKey: 'riverside' };
  // The arrays must match in length too, so this also proves that the first tap opened nothing.
  expect(club.opened).toMatchObject([['EventpaymentPage', { eventinfo: who }]]);
});

it("sells nothing to a school member, who doesn't belong to a venue", async () => {
  club.database.records.write('SchoolMember/pc/sam', { FirstName: 'Sam', LastName: 'Hartley' });
  const UserInfo = [{ ParentClubKey: 'pc', ClubKey: '', MemberKey: 'sam' }];
  // Replaces the sign-in from `beforeEach`, and has to come before `open`.
  await signInSam({ IsSchoolMember: true, UserInfo });
  await open();
  expect(texts('club-list-status b')).toEqual(['Nobody to book for']);
  // Keeps the buttons that are still enabled, so a failure shows which ones they are.
  expect(findAll('main .row button, .footer .button').filter(isEnabled)).toEqual([]);
});
