/*
 * Fills a form from a child's live record and writes the edits back. The key in the input selects
 * the record, whose values pass through savedValues into one writable signal for each field, and
 * these are the form's initial values. A submit first runs the checks and then editFamilyMember,
 * which on success shows a toast and goes back. Without a signed-in parent nothing is read, and a
 * submit stops.
 */
import { Component, computed, inject, input, type WritableSignal } from '@angular/core';
import { childChecks } from '../../../club/member/child/child-checks.ts';
import { childForm, type ChildForm } from '../../../club/member/child/child-record.ts';
import { Children } from '../../../club/member/child/children.ts';
import type { HouseholdChild } from '../../../club/member/household.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { injectForm, sent, stopped, type SubmitResult } from '../../../services/forms/form.ts';
import { untilEdited } from '../../../services/forms/until-edited.ts';
import { injectGoBack } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { ChildFields } from '../../../widgets/child-fields/child-fields.ts';
import { Field } from '../../../widgets/field/field.ts';
import { ClubForm } from '../../../widgets/form/club-form.ts';
import { FormFooter } from '../../../widgets/form/form-footer.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { ShortcutBar } from '../../../widgets/shortcut-bar/shortcut-bar.ts';
import { Switch } from '../../../widgets/switch/switch.ts';
import { TextArea } from '../../../widgets/text-area/text-area.ts';

/** Lets parents change a child's details. */
@Component({
  selector: 'club-edit-family-member',
  imports: [
    ChildFields,
    ClubForm,
    Field,
    FormFooter,
    ListStatus,
    PageHeader,
    ShortcutBar,
    Switch,
    TextArea,
  ],
  templateUrl: './edit-family-member.html',
})
export class EditFamilyMember {
  /**
   * Only the Key is used, for reading and for saving. The details come from the live read, so the
   * form doesn't depend on how recent this object is.
   */
  readonly familyMemberObj = input<HouseholdChild>();
  /** The Family page passes this, but it isn't used. */
  readonly slidingItem = input<unknown>();

  private readonly children = inject(Children);
  private readonly overlays = inject(Overlays);
  /**
   * Called once, so it stays the person who was signed in when the page was created.
   */
  private readonly parent = inject(SignedInMember).person();
  protected readonly cancelFamilyMember = injectGoBack();

  /**
   * The input is read inside the callback because Angular hasn't set it yet while the fields are
   * initialised.
   */
  protected readonly child = liveRead(() => {
    const { Key } = this.familyMemberObj() ?? {};
    return Key && this.parent && this.children.details(Key, this.parent);
  });
  /**
   * An empty object stands in until the child has loaded. The keys of this result decide which
   * fields followingFields gives a signal.
   */
  private readonly savedValues = computed(() => childForm(this.child() ?? {}));
  protected readonly form = injectForm<ChildForm>({
    initialValues: () => this.followingFields(),
    // The saved address is passed along so that an old one that would fail as a new entry, such as
    // 'leo@home', doesn't block other changes.
    checks: (entered) => childChecks(entered, this.savedValues().EmailID),
    send: (entered) => this.editFamilyMember(entered),
    errorDuration: 4000,
  });

  /** Another phone may have saved something, such as an allergy. Only what is edited here changes. */
  private followingFields() {
    const fields = Object.keys(this.savedValues()) as (keyof ChildForm)[];
    // One signal for each field lets an edited FirstName keep its text while an untouched
    // MedicalCondition goes on following the record. The cast restores the field names, which
    // Object.fromEntries loses.
    return Object.fromEntries(
      fields.map((field) => [field, untilEdited(() => this.savedValues()[field])]),
    ) as { readonly [Field in keyof ChildForm]: WritableSignal<ChildForm[Field]> };
  }

  private async editFamilyMember(entered: ChildForm): Promise<SubmitResult> {
    const child = this.familyMemberObj();
    if (!child || !this.parent) return stopped;
    const isSaved = await this.children.change(child.Key, entered, this.parent);
    // Leaves before the toast and the return, so the page stays open with the entered values.
    if (!isSaved) return stopped;
    this.overlays.toast('Family Member Updated Successfully.', { duration: 5000 });
    await this.cancelFamilyMember();
    return sent;
  }
}
