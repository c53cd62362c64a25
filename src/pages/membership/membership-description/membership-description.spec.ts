/*
 * Checks which venue the description page names and which of its sections start open. The venue
 * records are written to the test database before the page opens. One test passes the venue's
 * keys, and the other leaves them out so that the page falls back to the signed-in member's venue.
 */
import { TestBed } from '@angular/core/testing';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage, texts } from '../../../testing/screen.ts';
import { MembershipDescriptionPage } from './membership-description.ts';

/**
 * Builds the description as an object of keyed records, not a list. For a count of 2, the keys are
 * `s0` and `s1`, with the headers 0 and 1.
 */
const sections = (count: number) =>
  Object.fromEntries(
    Array.from({ length: count }, (_, index) => [
      `s${index}`,
      { header: `${index}`, desc: 'Text' },
    ]),
  );

it('names the venue that sells the membership', async () => {
  const family = new PayingFamily();
  // Park Lane isn't the member's own venue, so its name can only appear if the page uses the keys
  // it was given.
  family.database.records.write('Club/Type2/pc/parkLane', { ClubName: 'Park Lane' });
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  await showPage(MembershipDescriptionPage, {
    membershipSetup: { Name: 'Junior' },
    venueKeys: { parentClubKey: 'pc', clubKey: 'parkLane' },
  });
  expect(texts('main')).toEqual([expect.stringMatching(/Junior ?Park Lane/)]);
});

it.each([
  { count: 5, open: [true, true, false, false, false] },
  { count: 1, open: [true] },
  { count: 0, open: [] },
])('shows the first two of $count sections open', async ({ count, open }) => {
  const family = new PayingFamily();
  family.database.records.write('Club/Type2/pc/riverside', { ClubName: 'Riverside' });
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  // No `venueKeys` here, so Riverside has to come from the signed-in member.
  const page = await showPage(MembershipDescriptionPage, {
    membershipSetup: { Name: 'Adult', Description: sections(count) },
  });
  const element = page.nativeElement as HTMLElement;
  expect(element.querySelector('main')?.textContent).toMatch(/Adult\s*Riverside/);
  expect([...element.querySelectorAll('details')].map((details) => details.open)).toEqual(open);
});
