/*
 * Checks an enquiry about a camp from the prefilled text to the form that is posted, and which
 * address `campEnquiry` picks. The tests that show the page mock the requests first and then call
 * `open`, which signs a family in and passes the enquiry to the page. The table at the end needs
 * no page, as it looks at the enquiry alone.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { type CampContacts, campEnquiry } from '../../../club/holiday-camp/camp-enquiry.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests, parseForm } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage, tap, toasts } from '../../../testing/screen.ts';
import { HolidayCampQuery } from './holiday-camp-query.ts';

const mails = 'POST /nest/messeging/notificationemail';
const coach = { FirstName: 'Ben', LastName: 'Okoro', EmailID: 'ben@qrn.example' };
const askers = [
  { key: 'sam', record: { FirstName: 'Sam', LastName: 'Hartley', EmailID: 'sam@club.example' } },
];
const contacts: CampContacts = {
  parentClub: { ParentClubName: 'QRN', ParentClubAdminEmailID: 'office@qrn.example' },
  coach,
};
const camp = { CampName: 'Summer Fun' };
/**
 * The asker's record has no phone number, so the line for it ends after "Ph: ", with the space
 * kept.
 */
const signature = '\n\n\nThanks,\nSam Hartley\nPh: \nsam@club.example';

let club: PayingFamily;
let page: ComponentFixture<HolidayCampQuery>;

const element = () => page.nativeElement as HTMLElement;
const textarea = () => element().querySelector('textarea')!;

/**
 * Without the fourth argument of `campEnquiry`, the text on the page is the signature alone.
 */
async function open(enquiry = campEnquiry(camp, contacts, askers)): Promise<void> {
  club = new PayingFamily();
  TestBed.configureTestingModule({ providers: club.providers });
  await club.signIn();
  page = await showPage(HolidayCampQuery, { holidayCampDetailsObj: enquiry });
}

it('sends the email with the option for a copy, then goes back', async () => {
  const sent = mockRequests({ [mails]: '' });
  await open(campEnquiry(camp, contacts, askers, 'Summer Fun,5-Aug-2024 To 9-Aug-2024'));
  expect(textarea().value).toBe(`Summer Fun,5-Aug-2024 To 9-Aug-2024${signature}`);
  // This click is what turns the copy on; the form then carries it as the text 'true'.
  element().querySelector<HTMLElement>('[type=checkbox]')!.click();
  await tap('Send Mail');
  // The list of members is flattened into keys with brackets, and all values arrive as text.
  // Replies go to the coach's address, not to the club in `FromName`.
  expect(parseForm(sent[0])).toMatchObject({
    'Members[0][MemberKey]': 'sam',
    'Members[0][MemberName]': 'Sam Hartley',
    'Members[0][MemberEmail]': 'sam@club.example',
    FromName: 'QRN',
    ToEmail: 'ben@qrn.example',
    ToName: 'Ben Okoro',
    CCEmail: 'office@qrn.example',
    Subject: 'Holidaycamp Query : Summer Fun',
    Message: `Summer Fun,5-Aug-2024 To 9-Aug-2024${signature}`,
    ReplyTo: 'ben@qrn.example',
    IsSendCopyToMember: 'true',
  });
  expect(toasts()).toEqual(['Mail sent successfully.']);
  expect(club.opened).toEqual([['back']]);
});

it('keeps the text if the email cannot be sent', async () => {
  allowLoggedError('The email was not sent');
  // An `Error` in place of a reply makes the request fail.
  mockRequests({ [mails]: new Error('No connection') });
  await open();
  await tap('Send Mail');
  expect(toasts()).toEqual(["We couldn't send the email. Please try again."]);
  // The member has to stay on the page with the text intact, or there would be nothing left to try
  // again with.
  expect(club.opened).toEqual([]);
  expect(textarea().value).toBe(signature);
});

it('sends nothing if the member cancels', async () => {
  const sent = mockRequests({});
  await open();
  await tap('Cancel');
  expect([sent, toasts(), club.opened]).toEqual([[], [], [['back']]]);
});

it.each([
  { when: 'the camp has a coach', with: {}, to: 'ben@qrn.example' },
  { when: 'the camp has no coach', with: { coach: undefined }, to: 'office@qrn.example' },
  { when: 'nobody has an address', with: { coach: undefined, parentClub: {} }, to: undefined },
])('sends the question to $to when $when', ({ with: changes, to }) => {
  // The changes are spread last, so a `coach` that is present but undefined removes Ben; leaving
  // the key out would keep him. An empty `parentClub` replaces the whole object and takes the
  // office address with it.
  const enquiry = campEnquiry(camp, { ...contacts, ...changes }, askers);
  expect(enquiry?.ToEmail).toBe(to);
});
