import { inject, Injectable } from '@angular/core';
import { FreshRecords } from '../../../services/cloud/fresh-records.ts';
import { RecordWriter } from '../../../services/cloud/record-writer.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { moneyText } from '../../money/money.ts';
import { PlaceLocations } from '../../place/place-locations.ts';
import { NOT_OFFERED } from '../../place/place-snapshot.ts';
import { campsPath, type HolidayCamp } from '../camp-record.ts';
import { campSessions, includesSession } from '../camp-sessions.ts';
import type { ListedCamp } from '../listed-camp.ts';
import { type CampMember, campPlacePaths } from '../member-camp.ts';
import type { CampChoice } from './camp-choice.ts';
import { CampEnrolmentMails } from './camp-enrolment-mail.ts';
import { campBookingMerges } from './new-camp-place.ts';

/** What the page shows when the member taps Enrol. */
interface ShownPlace {
  /** The camp's copy of the person's place, if they already have one. */
  readonly place: CampMember | null | undefined;
  /** Passed on to the basket. */
  readonly AllCamps: readonly ListedCamp[];
}

/**
 * Books a place in a camp, then opens the basket, where it can be paid. Provide this service in the
 * page.
 */
@Injectable()
export class CampEnrolment {
  private readonly mails = inject(CampEnrolmentMails);
  private readonly locations = inject(PlaceLocations);
  private readonly navigation = inject(Navigation);
  private readonly writer = inject(RecordWriter);
  private readonly overlays = inject(Overlays);
  private readonly records = inject(FreshRecords);

  /** If this fails, the member sees why, and the page stays open. */
  async enrol(choice: CampChoice, { place, AllCamps }: ShownPlace): Promise<void> {
    const isBooked = await this.overlays.withLoader('Please wait', () => this.book(choice, place));
    if (!isBooked) return;
    void this.mails.send(choice);
    this.overlays.toast('Added Camp to the cart, you can checkout the camp from the cart.', {
      duration: 2500,
    });
    await this.navigation.push('HolidayCampBasketDashboard', { AllCamp: AllCamps });
    await this.navigation.pop(); // closes this page, below the basket
  }

  private async book(choice: CampChoice, shown: CampMember | null | undefined): Promise<boolean> {
    const { camp, person } = choice;
    const owner = await this.locations.find('HolidayCamp', camp.$key, person.Key);
    if (!owner) return false;
    const paths = campPlacePaths(camp.$key, owner);
    const path = `${campsPath(camp.ParentClubKey)}/${camp.$key}/Session`;
    const [places, sessions] = await Promise.all([
      this.records.read<CampMember>([paths.session]),
      this.records.read<NonNullable<HolidayCamp['Session']>>([path]),
    ]);
    if (!places || !sessions) return false;
    const [current = null] = places;
    const [Session] = sessions;
    const offered = campSessions({ Session: Session ?? {} }).map(({ Key }) => Key);
    if (!choice.sessionKeys.every((key) => offered.includes(key))) {
      this.overlays.toast(NOT_OFFERED, { kind: 'info', duration: 4000 });
      return false;
    }
    if (placeSummary(choice, current) !== placeSummary(choice, shown)) {
      // The other parent may have booked or paid on another phone. The page already shows the
      // change.
      this.overlays.toast('This place has changed. Please check it and enrol again.', {
        kind: 'info',
        duration: 4000,
      });
      return false;
    }
    return this.writer.saveIfOnline(campBookingMerges(paths, choice, current, Date.now()));
  }
}

/** A text that changes whenever the place does: its amounts and its booked sessions. */
function placeSummary({ camp }: CampChoice, place: CampMember | null | undefined): string {
  if (place?.IsActive !== true) return 'none';
  const booked = campSessions(camp).filter(({ Key }) => includesSession(place, Key));
  const amounts = [place.AmountDue, place.AmountPaid].map((amount) => moneyText(amount) ?? '0.00');
  return [...amounts, ...booked.map(({ Key }) => Key)].join();
}
