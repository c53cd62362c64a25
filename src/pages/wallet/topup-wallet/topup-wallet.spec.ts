/*
 * Tests the page on which a member chooses a package to top up the wallet. `openPage` writes the
 * wallet's record before it signs in and shows the page, because the page loads that record once.
 * The tests then check the packages listed, what is passed to the payment page, and that later
 * changes to the record have no effect.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { findAll, showPage, texts, toasts } from '../../../testing/screen.ts';
import { waitUntilStable } from '../../../testing/wait-until-stable.ts';
import { TopupWallet } from './topup-wallet.ts';

const onSale = { IsActive: true, IsEnable: true };
/**
 * Regular's total is deliberately not 50 plus its bonus. The page must show 10% of 50, so £5.00,
 * next to the stored £56.00. Package `c` is inactive because its `IsActive` comes after the
 * spread. Account `x` belongs to the same venue but is disabled, so `y` has to be chosen.
 */
const wallet = {
  Packages: {
    a: { DisplayName: 'Regular', Amount: 50, BonusPercent: 10, TotalAmount: 56, ...onSale },
    b: { DisplayName: 'Family', Amount: 1500, ...onSale },
    c: { DisplayName: 'Gone', Amount: 5, ...onSale, IsActive: false },
  },
  StripeConnect: {
    x: { ClubKey: 'riverside', IsEnable: false },
    y: { ClubKey: 'riverside', IsEnable: true, Properties: { one: { Currency: 'GBP' } } },
  },
};

let family: PayingFamily;
let page: ComponentFixture<TopupWallet>;

async function openPage(record: object | null): Promise<void> {
  family = new PayingFamily();
  family.database.records.write('StandardCode/Wallet/CashWallet/pc', record);
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  page = await showPage(TopupWallet);
}

const packages = () => texts('.choice');

it("passes on the chosen package with the venue's card account", async () => {
  await openPage(wallet);
  expect(packages()).toEqual([
    'Regular £50.00 Bonus: £5.00Total £56.00',
    'Family £1,500.00 Bonus: £0.00',
  ]);
  findAll('.footer .button')[0]!.click();
  expect([toasts(), family.opened]).toEqual([['Please select a pack'], []]);

  // Choosing the second package and then the first must leave just the first one chosen.
  findAll('input')[1]!.click();
  findAll('input')[0]!.click();
  await page.whenStable();
  expect(findAll<HTMLInputElement>('input').map(({ checked }) => checked)).toEqual([true, false]);
  findAll('.footer .button')[0]!.click();
  expect(family.opened).toEqual([
    [
      'topUpPayment',
      {
        package: { ...wallet.Packages.a, Key: 'a', IsSelect: true },
        stripeStoredDetails: { ...wallet.StripeConnect.y, Key: 'y' },
        totalamout: 50,
        selectedParentClubKey: 'pc',
        ClubKey: 'riverside',
      },
    ],
  ]);
});

it("doesn't change the packages while the member compares them", async () => {
  await openPage(wallet);
  // Removes a listed package after loading. Both must stay, and no read may remain open that could
  // update them.
  family.database.records.write('StandardCode/Wallet/CashWallet/pc/Packages/b', null);
  await waitUntilStable(page);
  expect(packages()).toHaveLength(2);
  expect(family.database.openReads).toEqual([]);
});

// Packages alone aren't enough: without an account to pay into, they are hidden along with the
// footer.
it.each([
  { when: 'the club has no wallet', record: null },
  { when: 'the venue has no card account', record: { Packages: wallet.Packages } },
])('offers nothing if $when', async ({ record }) => {
  await openPage(record);
  expect(packages()).toEqual([]);
  expect(findAll('main')[0]?.textContent).toContain('No packages');
  expect(findAll('.footer')).toEqual([]);
});
