/*
 * Derives what the card shows from its inputs, and prepares the question to the coach in advance.
 * The enquiry depends on two things that load separately, the family and the contacts, and then
 * goes to the question page as a parameter.
 */
import { Component, computed, inject, input } from '@angular/core';
import { campEnquiry, injectCampContacts } from '../../../club/holiday-camp/camp-enquiry.ts';
import { campPrices } from '../../../club/holiday-camp/camp-price.ts';
import { campDates, campKind } from '../../../club/holiday-camp/camp-record.ts';
import type { ListedCamp } from '../../../club/holiday-camp/listed-camp.ts';
import type { FamilyMember } from '../../../club/member/family.ts';
import { asText } from '../../../services/cloud/parse-record.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { AskCoach } from '../../../widgets/ask-coach/ask-coach.ts';
import { ClippedText } from '../../../widgets/clipped-text/clipped-text.ts';
import { Icon } from '../../../widgets/icon/icon.ts';

/** The details of a camp, with a button to ask its coach. */
@Component({
  selector: 'club-camp-card',
  imports: [Amount, AskCoach, ClippedText, Icon],
  templateUrl: './camp-card.html',
  styleUrl: './camp-card.css',
})
export class CampCard {
  readonly camp = input.required<ListedCamp>();
  readonly asMember = input.required<boolean>();
  /** The signed-in member, then the children. */
  readonly family = input.required<readonly FamilyMember[]>();

  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);

  protected readonly kind = computed(() => campKind(this.camp()));
  protected readonly dates = computed(() => campDates(this.camp()));
  protected readonly prices = computed(() => {
    const { perDay, full } = campPrices(this.camp(), this.asMember());
    const all = [
      { amount: perDay, for: 'Per Day' },
      { amount: full, for: 'All Days' },
    ];
    // Leaves out an amount without text, so a camp that is only sold as a whole shows just "All
    // Days".
    return all.filter(({ amount }) => asText(amount));
  });

  /**
   * Passed as a function because a required input has no value yet while the fields are set up.
   */
  private readonly contacts = injectCampContacts(() => this.camp());
  /** Undefined until the family and the contacts have loaded. */
  protected readonly enquiry = computed(() => {
    // The order of `family` matters: the first entry is taken as the member without any check.
    const [member, ...children] = this.family();
    const contacts = this.contacts();
    if (!member || !contacts) return undefined;
    // A child with a `ParentKey` is left out. A member with two children, one of whom has that
    // key, gives two askers.
    const askers = [member, ...children.filter(({ record }) => !record.ParentKey)];
    // Gives "Summer Fun,5-Aug-2124 To 9-Aug-2124", or "Summer Fun," if the camp has no dates.
    const about = `${this.camp().CampName},${this.dates() ?? ''}`;
    return campEnquiry(this.camp(), contacts, askers, about);
  });

  protected help(): void {
    this.overlays.toast('Book all the sessions (as applicable) to get maximum discount', {
      duration: 4000,
    });
  }

  protected goToHolidayCampQuery(): void {
    void this.navigation.push('HolidayCampQuery', { holidayCampDetailsObj: this.enquiry() });
  }
}
