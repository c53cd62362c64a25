/*
 * Lists a club's businesses from the in-memory database and checks that an inactive one is left
 * out.
 */
import { TestBed } from '@angular/core/testing';
import { businessesPath } from '../../../club/partner/partner.ts';
import { PayingFamily } from '../../../testing/paying-family.ts';
import { showPage, texts } from '../../../testing/screen.ts';
import { BusinessPage } from './business.ts';

it('lists the active businesses', async () => {
  const family = new PayingFamily();
  // The two records differ in `IsActive`, so Bakery alone is expected. They are written before the
  // page opens, so its first read finds them.
  family.database.records.write(businessesPath('pc'), {
    a: { DisplayName: 'Bakery', IsActive: true },
    b: { DisplayName: 'Bank', IsActive: false },
  });
  TestBed.configureTestingModule({ providers: family.providers });
  await family.signIn();
  await showPage(BusinessPage);
  expect(texts('li')).toEqual(['Bakery']);
});
