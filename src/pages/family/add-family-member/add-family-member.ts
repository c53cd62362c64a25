/*
 * Saves a new child for the signed-in parent and then decides where to go. The parent's and the
 * club's live records supply the membership types and the emergency contact that the form starts
 * with. Sending runs `saveFamilyMember`, which stores the child, clears the form and, for a parent
 * at a venue, lets `openNextPage` ask about the kids' app. A school member stays on the emptied
 * form and can add another child.
 */
import { Component, computed, inject } from '@angular/core';
import { combineLatest, firstValueFrom, from, timeout } from 'rxjs';
import { childToAddChecks, type ChildToAddForm } from '../../../club/member/child/child-checks.ts';
import { ChildToAdd } from '../../../club/member/child/child-to-add.ts';
import { Family } from '../../../club/member/family.ts';
import { fullName } from '../../../club/member/full-name.ts';
import { type HouseholdChild, householdOf } from '../../../club/member/household.ts';
import { kindByMemberType, offeredTypes } from '../../../club/member/member-types.ts';
import type { PersonKeys } from '../../../club/member/person-record.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { type ParentClub, parentClubPath } from '../../../club/parent-club/parent-club.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { DATABASE_TIMEOUT } from '../../../services/cloud/fresh-records.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { asText } from '../../../services/cloud/parse-record.ts';
import { injectForm, sent, stopped, type SubmitResult } from '../../../services/forms/form.ts';
import { injectGoBack, Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { NestQvkids } from '../../../services/web/nest/nest-qvkids.ts';
import { ChildFields } from '../../../widgets/child-fields/child-fields.ts';
import { ClubForm } from '../../../widgets/form/club-form.ts';
import { FormFooter } from '../../../widgets/form/form-footer.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { Select } from '../../../widgets/select/select.ts';
import { ShortcutBar } from '../../../widgets/shortcut-bar/shortcut-bar.ts';
import { TextArea } from '../../../widgets/text-area/text-area.ts';

/** Adds a child to the signed-in member's family. */
@Component({
  selector: 'club-add-family-member',
  imports: [
    ChildFields,
    ClubForm,
    FormFooter,
    ListStatus,
    PageHeader,
    Select,
    ShortcutBar,
    TextArea,
  ],
  providers: [ChildToAdd],
  templateUrl: './add-family-member.html',
  styleUrl: './add-family-member.css',
})
export class AddFamilyMember {
  /**
   * Also used after a successful save, when there is no kids' app page to open.
   */
  protected readonly cancel = injectGoBack();
  private readonly child = inject(ChildToAdd);
  private readonly family = inject(Family);
  private readonly firebase = inject(FirebaseService);
  private readonly kidsApp = inject(NestQvkids);
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  /**
   * Read once, so the page works for the same parent as long as it is open.
   */
  private readonly parent = inject(SignedInMember).person();

  /** The parent's record, and the parent club's record with its member types. */
  protected readonly records = liveRead(
    () =>
      this.parent &&
      combineLatest({
        parent: this.family.person(this.parent),
        club: this.firebase.live<ParentClub>(parentClubPath(this.parent.parentClubKey)),
      }),
  );
  /**
   * Empty choices are no error here: until the club's record has loaded, `offeredTypes` gets null.
   * After that, a type is kept if its kind is the parent's own, so a school member isn't offered
   * "Club".
   */
  protected readonly types = computed(() =>
    offeredTypes(this.records()?.club ?? null).filter(
      ({ value }) => kindByMemberType[value] === this.parent?.kind,
    ),
  );

  protected readonly form = injectForm<ChildToAddForm>({
    // A function, because the emergency contact arrives with the records and is needed again after
    // the form is cleared.
    initialValues: () => ({
      FirstName: '',
      LastName: '',
      DOB: '',
      Gender: '',
      type: '',
      MedicalCondition: '',
      ...this.emergencyContact(),
    }),
    checks: childToAddChecks,
    send: (entered) => this.saveFamilyMember(entered),
    errorDuration: 4000,
  });

  /** The parent's details, if the family belongs to a venue. */
  private emergencyContact() {
    // For a school member, or before the records have loaded, this is undefined and no contact is
    // filled in.
    const parent = this.parent?.kind === 'member' ? this.records()?.parent : undefined;
    return {
      EmergencyNumber: asText(parent?.PhoneNumber),
      EmergencyContactName: parent ? fullName(parent) : '',
    };
  }

  private async saveFamilyMember(entered: ChildToAddForm): Promise<SubmitResult> {
    if (!this.parent) return stopped;
    const child = await this.child.add(entered, this.parent);
    // No child means that nothing was added, so the form keeps its entries for another try.
    if (!child) return stopped;
    this.overlays.toast('Family member added successfully.', { duration: 3000 });
    // Must come before the app check. The child is stored by now, and if the check fails the page
    // stays open; with the old entries still there, another tap would add the same child twice.
    this.form.clear();
    if (this.parent.kind === 'member') await this.openNextPage(child, this.parent);
    // Reported even if the app check failed, because the child has been saved either way.
    return sent;
  }

  /** Opens the kids' app's welcome page if the club has the app. Otherwise goes back. */
  private async openNextPage(child: HouseholdChild, { parentClubKey, memberKey }: PersonKeys) {
    // Ends in one of three ways: true if the club has the app, false if not, and undefined if the
    // check failed, since the `catch` handler returns nothing. The time limit sits inside the
    // loader, so the loader doesn't outlast it.
    const hasKidsApp = await this.overlays
      .withLoader('Please wait', () => withTimeout(this.kidsApp.isOffered(parentClubKey)))
      .catch((failure: unknown) => {
        console.error("Couldn't check whether the club has the kids' app", failure);
      });
    // A failed check isn't taken as "no app": the parent stays on the empty form instead of being
    // sent back.
    if (hasKidsApp === undefined) return;
    // Read after the wait, so a change to the parent's record in the meantime is included. It goes
    // through `householdOf`, because the full record holds fields such as the password that the
    // next page mustn't get.
    const parent = this.records()?.parent;
    const hasOpened =
      hasKidsApp &&
      (await this.navigation.setRoot('FamilyCreationSuccess', {
        memberObj: { ...child, newaddedmemberkey: child.Key },
        selectedChild: child,
        familyMember: parent ? householdOf(memberKey, parent) : undefined,
      }));
    // Reached if the club has no app, but also if the welcome page didn't open, so the parent
    // isn't left on a finished form.
    if (!hasOpened) await this.cancel();
  }
}

/**
 * Rejects if no answer comes within `DATABASE_TIMEOUT`. The request itself isn't cancelled; a late
 * answer is ignored.
 */
function withTimeout<T>(request: Promise<T>): Promise<T> {
  return firstValueFrom(from(request).pipe(timeout(DATABASE_TIMEOUT)));
}
