/*
 * Tests the summary of a held table: what it shows and what it passes on to the payment. Each test
 * opens the page through `open`, which sets the inputs as the previous page would and lets the
 * test replace some of them. The pages that are opened next are collected in `opened`.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { MemoryDatabase } from '../../../testing/memory-database.ts';
import { provideTestPhone } from '../../../testing/provide-test-phone.ts';
import { enter, texts } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { TblbookingdetsPage } from './tblbookingdets.ts';

/**
 * The minutes are a string in one place and a number in the other. Both must be readable as a
 * time: this slot shows as 18:00 - 19:30.
 */
const slot = {
  StartHour: 18,
  StartMin: '00',
  EndHour: 19,
  EndMin: 30,
  Price: 5,
  BlockedKey: 'hold',
};
const table = { $key: 'window', CourtName: 'Window', Capcity: 4, Floor: 'Ground' };
const disclaimer = { IsActive: true, Header: 'Before you come', Description: '<b>Hello</b>' };

let opened: unknown[][];
let page: ComponentFixture<TblbookingdetsPage>;

/**
 * The parameters replace the defaults by name. An explicit undefined means that the input isn't
 * set at all.
 */
async function open(parameters: Readonly<Record<string, unknown>> = {}): Promise<void> {
  page = TestBed.createComponent(TblbookingdetsPage);
  const inputs = {
    parentClubKey: 'pc',
    selectedSlots: [slot],
    noOfSlootBook: 1,
    amount: 5,
    date: '5-Mar-2027',
    selectedCourt: table,
    bookingDetails: { disclaimer },
    ...parameters,
  };
  for (const [name, value] of Object.entries(inputs)) {
    // Setting undefined would overwrite the default of an input. selectedSlots, for example, would
    // lose its empty list, and taking the first slot from it would throw.
    if (value !== undefined) page.componentRef.setInput(name, value);
  }
  await waitUntilStable(page);
}

beforeEach(() => {
  opened = [];
  TestBed.configureTestingModule({
    providers: provideTestPhone(
      new MemoryDatabase({ ParentClub: { Type2: { pc: { ParentClubName: 'QRN' } } } }),
      opened,
    ),
  });
});

// '5-Mar-2027' becomes 'Mar 05 Friday' on the screen and local midnight of that day in createTime.
// The slots, the table and the text of the date must reach the payment unchanged.
it('shows the table, and passes it and the note for the restaurant on to the payment', async () => {
  await open();
  expect(texts('.when')).toEqual(['Mar 05 Friday']);
  expect(texts('.who')).toEqual(['QRN Table for 4 people 18:00 - 19:30 5.00 Ground']);
  await enter('textarea', 'A high chair, please');
  (page.nativeElement as HTMLElement).querySelector<HTMLElement>('.footer button')!.click();
  expect(opened).toEqual([
    [
      'CourtbookingpaymentPage',
      {
        IsTable: true,
        selectedSlots: [slot],
        courtInfo: table,
        createTime: new Date(2027, 2, 5).getTime(),
        dmmmyyyformatDtae: '5-Mar-2027',
        comments: 'A high chair, please',
        totalamout: { amountOfAllSlots: 5, amountOfFloodLights: 0, guestprice: 0 },
        noOfBooking: 1,
        bookingConfigInfo: { disclaimer },
        currencyDetails: undefined,
        splitMember: new Set(),
        rootNavCtrl: undefined,
      },
    ],
  ]);
});

// The switch decides alone whether the disclaimer appears. A missing heading removes just the
// heading, and a restaurant without booking details shows nothing.
it.each([
  {
    when: 'it is switched on',
    bookingDetails: { disclaimer },
    shows: ['Before you come', 'Hello'],
  },
  {
    when: 'it has no heading',
    bookingDetails: { disclaimer: { ...disclaimer, Header: undefined } },
    shows: ['Hello'],
  },
  {
    when: 'it is switched off',
    bookingDetails: { disclaimer: { ...disclaimer, IsActive: false } },
    shows: [],
  },
  { when: 'there is none', bookingDetails: undefined, shows: [] },
])("shows $shows of the restaurant's disclaimer if $when", async ({ bookingDetails, shows }) => {
  await open({ bookingDetails });
  expect(texts('club-booking-disclaimer > *')).toEqual(shows);
});

// The third paragraph stays in place but is empty, since a price of 0 is not shown. Without a
// floor there is no fourth text.
it('shows no price for a free slot', async () => {
  await open({
    selectedSlots: [{ ...slot, Price: 0 }],
    selectedCourt: { ...table, Floor: undefined },
  });
  expect(texts('.who p')).toEqual(['Table for 4 people', '18:00 - 19:30', '']);
});

// A link brings no slots, table or date. The page must then still render, and without the footer
// there is no way on to the payment.
it('has nothing to pay if a link has opened it', async () => {
  await open({ selectedSlots: undefined, selectedCourt: undefined, date: undefined });
  expect(texts('main b')).toEqual(['No table chosen']);
  expect(texts('.footer')).toEqual([]);
});
