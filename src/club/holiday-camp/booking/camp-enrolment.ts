import { inject, Injectable } from '@angular/core';
import { FreshRecords } from '../../../services/cloud/fresh-records.ts';
import { RecordWriter } from '../../../services/cloud/record-writer.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import { totalText } from '../../money/money.ts';
import { NOT_OFFERED } from '../../place/place-snapshot.ts';
import { campsPath, type HolidayCamp } from '../camp-record.ts';
import { campSessions, holdsSession } from '../camp-sessions.ts';
import type { ListedCamp } from '../listed-camp.ts';
import { type CampMember, campPlacePaths } from '../member-camp.ts';
import type { CampChoice } from './camp-choice.ts';
import { CampEnrolmentMails } from './camp-enrolment-mail.ts';
import { campBookingMerges } from './new-camp-place.ts';

/** What the page shows that somebody enrols on. */
interface ShownPlace {
  /** The camp's copy of the person's place; null or no value where there is none. */
  readonly held: CampMember | null | undefined;
  /** For the basket. */
  readonly AllCamps: readonly ListedCamp[];
}

/** Taking a place in a camp, up to the basket, where it waits to be paid. A page provides it. */
@Injectable()
export class CampEnrolment {
  private readonly mails = inject(CampEnrolmentMails);
  private readonly member = inject(SignedInMember).person;
  private readonly navigation = inject(Navigation);
  private readonly writer = inject(RecordWriter);
  private readonly overlays = inject(Overlays);
  private readonly records = inject(FreshRecords);

  /** After a refusal, which the member has been told, the page stays as it is. */
  async enrol(choice: CampChoice, { held, AllCamps }: ShownPlace): Promise<void> {
    const isBooked = await this.overlays.withLoader('Please wait', () => this.book(choice, held));
    if (!isBooked) return;
    void this.mails.send(choice);
    this.overlays.toast('Added Camp to the cart, you can checkout the camp from the cart.', {
      duration: 2500,
    });
    await this.navigation.pop();
    await this.navigation.push('HolidayCampBasketDashboard', { AllCamp: AllCamps });
  }

  private async book(choice: CampChoice, held: ShownPlace['held']): Promise<boolean> {
    const member = this.member();
    if (!member) return false;
    const { camp, person } = choice;
    const paths = campPlacePaths({ ...camp, campKey: camp.$key, memberKey: person.Key }, member);
    const path = `${campsPath(camp.ParentClubKey)}/${camp.$key}/Session`;
    const [present, Session] = await Promise.all([
      this.records.readOne<CampMember>(paths.session),
      this.records.readOne<NonNullable<HolidayCamp['Session']>>(path),
    ]);
    if (present === undefined || Session === undefined) return false;
    const offered = campSessions({ Session: Session ?? {} }).map(({ Key }) => Key);
    if (!choice.sessionKeys.every((key) => offered.includes(key))) {
      this.overlays.toast(NOT_OFFERED, { kind: 'info', duration: 4000 });
      return false;
    }
    if (standing(choice, present) !== standing(choice, held)) {
      // The other parent's phone may have booked or paid. What is there now shows already.
      this.overlays.toast('This place has changed. Please check it and enrol again.', {
        kind: 'info',
        duration: 4000,
      });
      return false;
    }
    return this.writer.saveIfOnline(campBookingMerges(paths, choice, present, Date.now()));
  }
}

/** All of a place that a further booking goes on from: its sessions, and what is due and paid. */
function standing({ camp }: CampChoice, place: CampMember | null | undefined): string {
  if (place?.IsActive !== true) return 'none';
  const held = campSessions(camp).filter(({ Key }) => holdsSession(place, Key));
  const amounts = [place.AmountDue, place.AmountPaid].map((amount) => totalText([amount]));
  return [...amounts, ...held.map(({ Key }) => Key)].join();
}
