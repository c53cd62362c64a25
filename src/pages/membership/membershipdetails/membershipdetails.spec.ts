/*
 * Runs the membership page with its real child components against an in-memory family and mocked
 * web answers. Each test calls open() first, because it refills the shared family, page and sent
 * variables. The test then taps buttons and ticks boxes in the DOM, and checks the toasts,
 * requests, saved memberships and opened pages. The first group of tests covers members who still
 * have to choose a type, and the second covers a membership that is shown and paid.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import type { MemberWithMembership } from '../../../club/membership/member-with-membership.ts';
import { SharedServices } from '../../../services/settings/shared-services.ts';
import { allowLoggedError } from '../../../testing/logged-errors.ts';
import { mockRequests, type SentRequest } from '../../../testing/mock-requests.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { findAll, showPage, texts, toasts } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { MembershipdetailsPage } from './membershipdetails.ts';

/**
 * The key under which mockRequests finds the answer. Its "/node" part has to match the setnodeURL
 * call in open().
 */
const description = 'POST /node/membership/description';

const pay = (Label: string, Value: string) => ({ Label, Value, IsSelect: false });
/**
 * MaxNoOfMember is a text here and a number in wholeFamily, so the tests cover both forms.
 */
const adult = {
  SetupKey: 'adult',
  Name: 'Adult',
  MinNoOfMember: 1,
  MaxNoOfMember: '1',
  OptionName: 'finish at that month',
  ActivityCode: '',
  TimePayments: [pay('Monthly', '16.50'), pay('Yearly', '180.00')],
};
/**
 * Keeps the payment options of adult, so a page with both types has two "£180.00 Yearly" buttons.
 * That is why tap() takes an index.
 */
const wholeFamily = {
  ...adult,
  SetupKey: 'family',
  Name: 'Family',
  MinNoOfMember: 2,
  MaxNoOfMember: 6,
};

/**
 * The extra fields are spread last, so they can replace defaults such as ClubKey. The cast is
 * needed because only the fields that matter to these tests are filled in.
 */
const member = (MemberKey: string, more: object = {}) =>
  ({
    MemberKey,
    DisplayName: `${MemberKey} Hartley`,
    ParentClubKey: 'pc',
    ClubKey: 'riverside',
    EmailID: 'sam@club.example',
    IsSelect: false,
    ...more,
  }) as MemberWithMembership;
/**
 * A yearly membership without IsPaid, which counts as unpaid. The basket test relies on that.
 */
const held = (key: string, more: object = {}) => ({
  MembershipAssignedKey: key,
  MembershipName: 'Adult',
  SetupKey: 'adult',
  PaymentOptions: 'Yearly',
  Amount: '180.00',
  Validity: '05 Mar 2027',
  ...more,
});

let family: PayingFamily;
let page: ComponentFixture<MembershipdetailsPage>;
let sent: readonly SentRequest[];

/**
 * memberInfo defaults to a list with the first member, who is also the selected one. An explicit
 * undefined gives that default too, while an empty list stays empty.
 */
async function open(
  members: readonly MemberWithMembership[],
  answer: unknown,
  memberInfo = [members[0]],
) {
  family = new PayingFamily();
  for (const { MemberKey } of members) {
    // The path stays at riverside, even for a member whose own ClubKey is another venue.
    family.database.records.write(`Member/pc/riverside/${MemberKey}`, { FirstName: MemberKey });
  }
  // The providers have to be set before anything is injected, because TestBed can't be configured
  // once its injector exists.
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  // The address and the answers must be in place before showPage, since the page starts reading as
  // soon as it's shown.
  TestBed.inject(SharedServices).setnodeURL('/node');
  sent = mockRequests({ [description]: answer });
  page = await showPage(MembershipdetailsPage, {
    SelectedMember: members[0],
    AllMember: members,
    memberInfo,
  });
}

/**
 * Each run of white space becomes one space, so line breaks in the templates don't affect the
 * expectations.
 */
const text = () => (page.nativeElement as HTMLElement).textContent.replace(/\s+/g, ' ');

/**
 * Finds buttons by the start of their label, and index picks one of several. For "£180.00 Yearly",
 * 0 is on the Adult card and 1 on the Family card. If there is no such button, click() throws and
 * the test fails here.
 */
async function tap(name: string, index = 0): Promise<void> {
  findAll('button')
    .filter((button) => button.textContent.replace(/\s+/g, ' ').trim().startsWith(name))
    [index]!.click();
  await waitUntilStable(page);
}

/**
 * The saved memberships of one member as a list, so tests don't need their keys. A member with
 * none gives [].
 */
const assigned = (key: string) =>
  Object.values(family.read(`Membership/MembershipAssigned/pc/riverside/${key}`) ?? {});

describe('a member without a membership', () => {
  // leo already has a membership, so the cards offer only sam and mia. The checkboxes are
  // therefore sam 0 and mia 1 on the Adult card, and 2 and 3 on the Family card.
  const people = [member('sam'), member('mia'), member('leo', { membership: held('a') })];
  const types = { eachMembershipDetails: [adult, wholeFamily] };

  it('chooses a type for one family member', async () => {
    await open(people, types);
    expect(sent.map(({ body }) => body)).toEqual([
      { parentCLubKey: 'pc', clubKey: 'riverside', selectedSetupKey: '', memberkey: '' },
    ]);
    expect(text()).toContain('Monthly - £16.50');
    expect(text()).not.toContain('leo Hartley');
    // Neither an option nor a member has been chosen yet. The message about the option shows that
    // it's checked before the number of members.
    await tap('Confirm');
    expect(toasts()).toEqual(['Please Select Payment Option']);
    await tap('£180.00 Yearly');
    await tap('Confirm');
    expect(toasts()).toEqual(['No fewer than 1 members are allowed in this membership']);
    // This is mia's box on the Adult card. sam stays unticked and so must end up without a
    // membership.
    findAll<HTMLInputElement>('input')[1]!.click();
    await tap('Confirm');
    expect([assigned('sam'), assigned('mia').length]).toEqual([[], 1]);
    expect(assigned('mia')[0]).toMatchObject({ MembershipName: 'Adult', PaymentOptions: 'Yearly' });
    expect(toasts()).toContain('Membership Added Successfully');
    // One page back is enough, because IsWantToModify isn't set and so no older membership is
    // replaced.
    expect(family.opened).toEqual([['back']]);
  });

  it('chooses a payment option for each type, but ticks members for all types', async () => {
    await open(people, types);
    await tap('£16.50 Monthly');
    // Index 1 is on the Family card. This choice must leave Monthly selected on the Adult card,
    // which is confirmed below.
    await tap('£180.00 Yearly', 1);
    findAll<HTMLInputElement>('input')[0]!.click();
    await waitUntilStable(page);
    // Two boxes for each card, in the order sam, mia. The single tick appears on both cards
    // because they share the list of keys.
    expect(findAll<HTMLInputElement>('input').map(({ checked }) => checked)).toEqual([
      ...[true, false],
      ...[true, false],
    ]);
    await tap('Confirm');
    // A monthly membership isn't saved here. The start month has to be chosen on the next page
    // first.
    expect(assigned('sam')).toEqual([]);
    expect(family.opened).toMatchObject([
      [
        'MonthlymembershipPage',
        {
          memberDetails: adult,
          memberWithMembership: people[0],
          paymentOption: 'Monthly',
          selectedMembers: [{ memberkey: 'sam', membershipAssignedKey: '' }],
        },
      ],
    ]);
  });

  it("shows the family's memberships if the new one replaces another", async () => {
    await open(people, types);
    // With this set, the page hands memberInfo to the type list as its family, and that decides
    // where the member goes after the assignment.
    page.componentRef.setInput('IsWantToModify', true);
    findAll<HTMLInputElement>('input')[1]!.click();
    await tap('£180.00 Yearly');
    await tap('Confirm');
    expect(family.opened).toEqual([
      ['MembershipPage', { memberInfo: [people[0]] }],
      ['back', 2],
    ]);
  });

  it('sees what their own venue sells, if the parent belongs to another one', async () => {
    // leo is the selected member and belongs to parkLane, while the signed-in sam belongs to
    // riverside. The types must come from leo's venue.
    const leo = member('leo', { ClubKey: 'parkLane' });
    await open([leo, member('sam')], types, [member('sam')]);
    expect(sent).toMatchObject([{ body: { clubKey: 'parkLane' } }]);
    await tap('£16.50 Monthly');
    findAll<HTMLInputElement>('input')[1]!.click();
    await tap('Confirm');
    // sam's own ClubKey is riverside, but the next page gets parkLane, because that venue sells
    // the membership.
    expect(family.opened).toMatchObject([
      [
        'MonthlymembershipPage',
        { memberWithMembership: { MemberKey: 'sam', ClubKey: 'parkLane' } },
      ],
    ]);
  });

  it("sees an error if the membership can't be saved", async () => {
    allowLoggedError('A write failed');
    await open(people, types);
    family.database.failingWrites = ['Membership'];
    await tap('£180.00 Yearly');
    findAll<HTMLInputElement>('input')[0]!.click();
    await tap('Confirm');
    // The choice itself was valid, so the toast comes from the failed write. Nothing has been
    // opened, so the member is still on the page.
    expect([toasts(), family.opened]).toEqual([['Unable to Add Membership'], []]);
  });

  // In the first case memberInfo falls back to its default, so there is a venue and one request is
  // sent. In the second the list is empty, so the page has no venue and sends nothing, although an
  // answer is ready.
  it.each([
    {
      when: 'the venue sells none',
      answer: {},
      memberInfo: undefined,
      requests: 1,
      reason: "This venue isn't offering memberships",
    },
    {
      when: 'the member has no venue',
      answer: types,
      memberInfo: [],
      requests: 0,
      reason: "You don't belong to a venue yet",
    },
  ])('finds no types when $when', async ({ answer, memberInfo, requests, reason }) => {
    await open(people, answer, memberInfo);
    expect(text()).toContain('No Available Setups');
    expect(text()).toContain(reason);
    expect(sent).toHaveLength(requests);
  });
});

describe('a membership', () => {
  const type = { particularMembership: adult };
  // Three kinds of entry: sam's details lack a membership, mia's include one, and the stranger has
  // no details at all. Only sam and mia may appear among the members who share it.
  const group = [
    { memberKey: 'sam', membershipAssignKey: 'a', memberDetails: member('sam') },
    {
      memberKey: 'mia',
      membershipAssignKey: 'b',
      memberDetails: member('mia', { membership: held('b') }),
    },
    { memberKey: 'stranger', membershipAssignKey: 'c' },
  ];
  // The first argument changes the membership, and the second changes the member around it.
  const holder = (changes: object, memberChanges: object = {}) =>
    member('sam', {
      membership: held('a', changes),
      primaryMembershipGroup: group,
      ...memberChanges,
    });

  // IsPaid can be a text. "false" is truthy in JavaScript but still has to count as unpaid. With
  // isSubsCreated there is nothing to pay by hand, even though IsPaid is false.
  it.each([
    { when: 'it is paid', changes: { IsPaid: true }, shown: 'Paid', canPay: false },
    { when: 'it is unpaid', changes: { IsPaid: 'false' }, shown: 'Adult', canPay: true },
    {
      when: 'a card pays for it every month',
      changes: { IsPaid: false },
      memberChanges: { isSubsCreated: true },
      shown: 'Subscription Activate',
      canPay: false,
    },
  ])('can be paid when $when: $canPay', async ({ changes, memberChanges, shown, canPay }) => {
    await open([holder(changes, memberChanges)], type);
    expect(text()).toContain(shown);
    expect(text()).toContain('Expires 05 Mar 2027');
    expect(text()).toMatch(/sam Hartley ?mia Hartley/);
    // The footer holds the Pay button, so it's missing when there is nothing to pay.
    expect(findAll('.footer')).toHaveLength(canPay ? 1 : 0);
  });

  it('fills the basket for everyone who shares it, in the same way for each tap', async () => {
    await open([holder({})], type);
    await tap('Pay');
    await tap('Pay');
    // Each tap has opened a page. The second entry has to equal the first, which would fail if
    // pay() changed the data it starts from.
    const [[name, parameters], again] = family.opened as [[string, object], unknown];
    expect([name, again]).toEqual(['MembershipPaymentDetailsPage', [name, parameters]]);
    const activeMembers = [
      { MemberKey: 'sam', Key: 'a' },
      { MemberKey: 'mia', Key: 'b' },
    ];
    expect(parameters).toMatchObject({
      membershipObj: activeMembers,
      arr: [{ Price: '180.00', ActivityCode: '_blank', activeMembers }],
    });
  });

  it('shows the paid months, and offers monthly card payments for the others', async () => {
    const month = (Date: string, more: object) => ({ Key: Date, Date, ...more });
    // Months count from 0 in the Date constructor, so (2027, 0, 3) is 3 January in local time. The
    // unpaid month has "N/A" for a date and so shows only its name.
    const SubscriptionDetails = {
      a: month('Jan-2027', { IsPaid: true, TransactionDate: new Date(2027, 0, 3).getTime() }),
      b: month('Feb-2027', { IsPaid: false, TransactionDate: 'N/A' }),
    };
    await open(
      [holder({ PaymentOptions: 'Monthly', Subscriptions: { SubscriptionDetails } })],
      type,
    );
    const months = texts('.history li');
    expect(months).toEqual(['Jan-2027 03-Jan-2027 Paid', 'Feb-2027']);
    await tap('Pay');
    // Both members of the group are passed on with the key of their own assignment, a for sam and
    // b for mia.
    expect(family.opened).toMatchObject([
      [
        'SubscribeDetailPage',
        {
          memberDetails: { Name: 'Adult', ActivityCode: '_blank' },
          memberWithMembership: { MemberKey: 'sam', Setup: { Name: 'Adult' } },
          selectedMembers: [
            { memberkey: 'sam', membershipAssignedKey: 'a' },
            { memberkey: 'mia', membershipAssignedKey: 'b' },
          ],
        },
      ],
    ]);
  });

  it("can't be paid until its type has loaded", async () => {
    allowLoggedError('A read failed');
    await open([holder({})], new Error('no connection'));
    // The need to pay depends on the holder alone, so the button is shown even though the type
    // couldn't be read. It's disabled because pay() can't do anything without the type.
    expect(findAll<HTMLButtonElement>('.footer button')[0]?.disabled).toBe(true);
    expect(text()).toContain("We can't reach the club");
  });
});
