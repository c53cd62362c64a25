/*
 * Checks that ticking places updates the totals, and that the payment page receives the ticked
 * places with their discounts worked out. `open` signs a parent in and renders the page with a
 * given list, `tick` toggles one row, and `totals` reads the resulting amounts.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import type { DiscountedCamp } from '../../../club/holiday-camp/basket/checkout-camp.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { findAll, texts } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { HolidayCampBasket } from './holiday-camp-basket.ts';

/**
 * Has just the fields these tests need, hence the cast. The child's first name also serves as the
 * member key.
 */
const place = (child: string, AmountToShow: string, Discounts: object[] = []) =>
  ({
    $key: 'camp',
    MemberKey: child,
    UserName: `${child} Hartley`,
    CampName: 'Summer',
    AmountToShow,
    Discounts,
  }) as Partial<DiscountedCamp> as DiscountedCamp;
const oneOff = { DiscountName: 'One-off', AbsoluteValue: '10' };
const sibling = { DiscountName: 'Sibling', PercentageValue: '10' };

let family: PayingFamily;
let page: ComponentFixture<HolidayCampBasket>;

/**
 * The total, the discount and the amount to pay, in this order.
 */
const totals = () => texts('club-payment-summary dd, .footer > p > b');

/**
 * Without a list, the input keeps its empty default.
 */
async function open(CampList?: DiscountedCamp[]): Promise<void> {
  family = new PayingFamily();
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  page = TestBed.createComponent(HolidayCampBasket);
  if (CampList) page.componentRef.setInput('CampList', CampList);
  await waitUntilStable(page);
}

async function tick(row: number): Promise<void> {
  findAll<HTMLInputElement>('input')[row]!.click();
  await page.whenStable();
}

it('continues with the ticked places and their discounts, in the order of the list', async () => {
  // The discounts apply one after the other: £100.00 − £10.00 = £90.00, then 10 % of £90.00 is
  // £9.00, which leaves £81.00. "None" takes nothing off, so it has no line on the screen, but it
  // keeps its entry in `DiscountDetails` with the fee still at 90.00.
  await open([
    place('Mia', '100.00', [oneOff, { DiscountName: 'None' }, sibling]),
    place('Leo', '20'),
  ]);
  expect(totals()).toEqual(['£0.00', '£0.00', '£0.00']);
  const [, continueButton] = findAll<HTMLButtonElement>('.footer button');
  expect(continueButton?.disabled).toBe(true);
  expect(texts('club-payable-choice dl')[0]).toBe(
    'Session Amount£100.00One-off £10.00− £10.00Sibling 10 %− £9.00',
  );

  // Leo is ticked first, yet Mia has to come first in the payment. Together they cost £100.00 +
  // £20.00, less £10.00 + £9.00, which is £101.00.
  await tick(1);
  await tick(0);
  expect(totals()).toEqual(['£120.00', '− £19.00', '£101.00']);
  continueButton?.click();
  expect(family.opened).toMatchObject([
    [
      'HolidayPaymentDetail',
      {
        Camps: [
          {
            MemberKey: 'Mia',
            DiscountDetails: [{ Fee: '90.00' }, { Fee: '90.00' }, { Fee: '81.00' }],
          },
          { MemberKey: 'Leo', DiscountDetails: [] },
        ],
        TotalAmount: '120.00',
        SubTotalAmountBeforeDiscount: '101.00',
        DiscountAmount: '19.00',
      },
    ],
  ]);

  // A second tap removes the tick, and without ticks it must be impossible to continue again.
  await tick(0);
  await tick(1);
  expect(totals()).toEqual(['£0.00', '£0.00', '£0.00']);
  expect(continueButton?.disabled).toBe(true);
});

it('shows that there is nothing to pay', async () => {
  await open();
  expect(texts('club-list-status')[0]).toContain('Nothing to pay');
});
