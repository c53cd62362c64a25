/*
 * Lets the member enter a new amount and a reason for one place, and passes the change on to be
 * saved. The form starts from the amount now payable, tidies what was entered, checks it, and then
 * calls updateAmount. That method asks for confirmation, works out which copies of the record are
 * concerned and hands everything to FeeAmendment, whose result becomes the result of the form.
 */
import { Component, computed, inject, input } from '@angular/core';
import { sessionPlacePaths } from '../../../club/enrolment/enrolment-record.ts';
import type { Person } from '../../../club/member/person-record.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { moneyText } from '../../../club/money/money.ts';
import { ClubCurrency } from '../../../club/parent-club/currency.ts';
import {
  amendmentChecks,
  type AmendmentForm,
  amendmentReasons,
  payableAmount,
} from '../../../club/place/amendment.ts';
import type { BookedPlace } from '../../../club/place/booked-place.ts';
import { FeeAmendment } from '../../../club/place/fee-amendment.ts';
import { injectPlaceContacts } from '../../../club/place/place-contacts.ts';
import { schoolPlacePaths } from '../../../club/school/school-place-record.ts';
import { injectForm, stopped, type SubmitResult } from '../../../services/forms/form.ts';
import type { NoFieldsLeft } from '../../../services/forms/no-fields-left.ts';
import { injectGoBack } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { Field } from '../../../widgets/field/field.ts';
import { ClubForm } from '../../../widgets/form/club-form.ts';
import { FormFooter } from '../../../widgets/form/form-footer.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { Select } from '../../../widgets/select/select.ts';

/** Changes the amount to pay for a place, with a reason. */
@Component({
  selector: 'club-amend-session-amount',
  imports: [Amount, ClubForm, Field, FormFooter, ListStatus, PageHeader, Select],
  providers: [FeeAmendment],
  templateUrl: './amend-session-amount.html',
})
export class AmendSessionAmount {
  readonly SelectedSession = input<BookedPlace>();
  readonly MemberDetails = input<Person>();
  /** "SchoolSession" for a place in a school session. */
  readonly FromPage = input<string>();

  private readonly amendment = inject(FeeAmendment);
  private readonly currency = inject(ClubCurrency).current;
  private readonly member = inject(SignedInMember);
  protected readonly cancelSessionCreation = injectGoBack();
  private readonly overlays = inject(Overlays);
  /**
   * Receives the input itself, not its value, because an input has no value from the parent yet
   * while the fields are being initialised.
   */
  private readonly contacts = injectPlaceContacts(this.SelectedSession);

  protected readonly reasons = amendmentReasons;
  protected readonly currentAmount = computed(() => {
    const place = this.SelectedSession();
    return place && payableAmount(place);
  });

  protected readonly form = injectForm<AmendmentForm>({
    // Without a place the amount is empty text, not the word "undefined".
    initialValues: () => ({ reason: '', amount: `${this.currentAmount() ?? ''}` }),
    // Turns 10.004 into "10.00" and 6.5 into "6.50". Text that gives no amount becomes empty and
    // is left to the checks.
    tidy: ({ reason, amount }) => ({ reason, amount: moneyText(amount) ?? '' }),
    checks: (entered) =>
      amendmentChecks(this.SelectedSession(), entered, this.currency()?.CurrencySymbol ?? ''),
    send: (entered) => this.updateAmount(entered),
  });

  private async updateAmount(entered: AmendmentForm): Promise<SubmitResult> {
    const { reason: code, amount, ...rest } = entered;
    // Checked at compile time, with no effect when running. A field added to the form must also be
    // taken out in the line above and dealt with here.
    rest satisfies NoFieldsLeft;
    // Read before the question is asked, so the place that gets saved is the one that was open at
    // that moment, even if the input changes during the wait.
    const place = this.SelectedSession();
    const member = this.member.person();
    if (!place || !member) return stopped;
    const isSure = await this.overlays.confirm(
      'Amend session amount',
      'Are you sure you want to save the session amount?',
    );
    if (!isSure) return stopped;
    // Any other origin, or none, counts as an ordinary session. The choice matters because it
    // decides which records get the new amount.
    const pathsOf = this.FromPage() === 'SchoolSession' ? schoolPlacePaths : sessionPlacePaths;
    // The form holds the code of the reason, such as 104, while the label is what gets saved.
    const reason = this.reasons.find(({ value }) => value === code)?.label ?? '';
    // Read after the confirmation, which gives the contacts more time to load.
    const contacts = this.contacts();
    // The member given to the page, if there is one, replaces the member among the loaded
    // contacts; the other contacts stay as they are.
    return this.amendment.save(
      { place, copies: pathsOf(place, member), amount, reason },
      { ...contacts, member: this.MemberDetails() ?? contacts.member },
    );
  }
}
