/*
 * Reads the child's login and the club's prices, then lets the parent create a login and pay or
 * enrol in a single step. `login` is the shared state: the form's start values, the user id and
 * the subscription all follow it, and `getLoginStatus` refreshes it on opening, on each revisit
 * and after changes made in `pay`. The prices become `offers`, the form picks one of them as
 * `chosen`, and `fee` decides between the payment page and enrolling at once. While `isResetting`
 * is true, the password form is open.
 */
import {
  Component,
  computed,
  inject,
  input,
  linkedSignal,
  type OnInit,
  signal,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { defer } from 'rxjs';
import { ChildLogin } from '../../../club/kids-app/child-login.ts';
import { KidsAccounts, type KidsLoginDetails } from '../../../club/kids-app/kids-accounts.ts';
import { offeredSubscriptions } from '../../../club/kids-app/subscription-types.ts';
import { suggestedUserId } from '../../../club/kids-app/suggested-user-id.ts';
import type { Household, HouseholdChild } from '../../../club/member/household.ts';
import { asMoney } from '../../../club/money/money.ts';
import { activitiesPath, type Activity } from '../../../club/venue/activity-record.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { asText } from '../../../services/cloud/parse-record.ts';
import { injectForm, sent, stopped, type SubmitResult } from '../../../services/forms/form.ts';
import type { NoFieldsLeft } from '../../../services/forms/no-fields-left.ts';
import { addBackStep } from '../../../services/navigation/back-steps.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { injectPageRevisits } from '../../../services/navigation/page-visits.ts';
import { Amount } from '../../../widgets/amount/amount.ts';
import { Field } from '../../../widgets/field/field.ts';
import { ClubForm } from '../../../widgets/form/club-form.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { Select } from '../../../widgets/select/select.ts';
import { Switch } from '../../../widgets/switch/switch.ts';
import { KidsPasswordForm } from './kids-password-form.ts';

interface AccountForm {
  /**
   * The "Create Login" switch. It starts as on if the child already has a login.
   */
  readonly canKidsLogin: boolean;
  readonly password: string;
  readonly primaryActivity: string;
  readonly secondaryActivity: string;
  /** The `value` of the chosen `KidsSubscriptionType`. */
  readonly subscription: string;
}

/** Creates a child's login to the kids' app, and lets the parent subscribe. */
@Component({
  selector: 'club-qvkidssettings',
  imports: [Amount, ClubForm, Field, KidsPasswordForm, ListStatus, PageHeader, Select, Switch],
  providers: [ChildLogin],
  templateUrl: './qvkidssettings.html',
  styleUrl: './qvkidssettings.css',
})
export class QvkidssettingsPage implements OnInit {
  readonly selectedChild = input<HouseholdChild>();
  /** The parent. */
  readonly familyMember = input<Household>();

  private readonly accounts = inject(KidsAccounts);
  private readonly childLogin = inject(ChildLogin);
  private readonly firebase = inject(FirebaseService);
  private readonly navigation = inject(Navigation);
  /**
   * Set once a registration has succeeded here. `login` can still be empty then, for instance if
   * the status couldn't be read, and without this flag the next tap would register the child
   * again.
   */
  private isRegistered = false;

  protected readonly login = this.childLogin.current;
  protected readonly subscription = computed(() => this.login()?.SubscriptionStatus);
  /** True once the page has seen a subscription, even if that has since been cancelled. */
  protected readonly isTypeFixed = linkedSignal<boolean, boolean>({
    source: () => !!this.subscription(),
    // On the first run `before` is undefined. After a subscription is cancelled, the source turns
    // false but `before.value` is true, so the result stays true.
    computation: (isSubscribed, before) => isSubscribed || before?.value === true,
  });

  protected readonly setup = liveRead(() => {
    const { ParentClubKey } = this.selectedChild() ?? {};
    // Without a parent club nothing is requested. `defer` holds the request back until `liveRead`
    // subscribes.
    return ParentClubKey && defer(() => this.accounts.setup(ParentClubKey));
  });
  private readonly offers = computed(() => offeredSubscriptions(this.setup()));
  /**
   * The select works with text, so the value 2 becomes '2'. `chosen` converts in the same way to
   * find the offer again.
   */
  protected readonly types = computed(() =>
    this.offers().map(({ text: label, value }) => ({ label, value: `${value}` })),
  );
  protected readonly chosen = computed(() =>
    this.offers().find(({ value }) => `${value}` === this.form.fields.subscription.value()),
  );
  /** NaN if the club has set no price. */
  protected readonly fee = computed(() => asMoney(this.chosen()?.amount)?.toNumber() ?? NaN);

  /**
   * Needs both club keys, and asks just for activities whose `IsActive` is true.
   */
  private readonly allActivities = liveRead(() => {
    const { ParentClubKey, ClubKey } = this.selectedChild() ?? {};
    const active = { orderByChild: 'IsActive', equalTo: true };
    return ParentClubKey && ClubKey
      ? this.firebase.getAllWithQuery<Activity>(activitiesPath(ParentClubKey, ClubKey), active)
      : undefined;
  });
  protected readonly activities = computed(() =>
    (this.allActivities() ?? []).map(({ $key, ActivityName }) => ({
      value: $key,
      label: asText(ActivityName),
    })),
  );

  protected readonly form = injectForm<AccountForm>({
    // The linked fields keep what the parent enters until `login` changes, and then take over the
    // values of the login.
    initialValues: () => ({
      canKidsLogin: linkedSignal(() => !!this.login()),
      password: '',
      primaryActivity: linkedSignal(() => asText(this.login()?.PrimaryActivityKey)),
      secondaryActivity: linkedSignal(() => asText(this.login()?.SecondaryActivityKey)),
      subscription: linkedSignal<readonly { value: string }[], string>({
        source: this.types,
        // Keeps the parent's choice while it is still on offer, and otherwise takes the first
        // type. With '2' chosen, the types '1' and '2' give '2', '1' alone gives '1', and no types
        // give an empty text.
        computation: (types, before) =>
          (types.find(({ value }) => value === before?.value) ?? types[0])?.value ?? '',
      }),
    }),
    send: (entered) => this.pay(entered),
  });
  /** Suggests a new user id each time the parent switches on "Create Login". */
  protected readonly userId = computed(() => {
    // The default `{}` covers a missing parent, whose names are then undefined.
    const [login, { FirstName, LastName } = {}] = [this.login(), this.familyMember()];
    // An existing login keeps its own id. A suggestion stays the same until something read here
    // changes, so the id on the screen is the one that `loginDetails` sends.
    if (login) return asText(login.UserId);
    return this.form.fields.canKidsLogin.value() ? suggestedUserId(FirstName, LastName) : '';
  });
  protected readonly isResetting = signal(false);

  constructor() {
    // While the password form is open, going back closes it instead of leaving the page.
    addBackStep(this.isResetting, () => this.isResetting.set(false));
    // The subscription may have been bought or cancelled on a page opened from here, so the status
    // is read again on return.
    injectPageRevisits()
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.getLoginStatus());
  }

  ngOnInit(): void {
    void this.getLoginStatus();
  }

  private async getLoginStatus(): Promise<void> {
    const child = this.selectedChild();
    if (child?.Key) await this.childLogin.read(child.Key);
  }

  /**
   * Registers the child if needed and then subscribes. A fee of 3.99 leads to the payment page,
   * while a fee of 0 enrols the child at once.
   */
  private async pay({ password }: AccountForm): Promise<SubmitResult> {
    const [child, parent, type] = [this.selectedChild(), this.familyMember(), this.chosen()];
    // `fee` can be NaN, and every comparison with NaN is false. `!(fee >= 0)` therefore stops
    // here, whereas a test for `fee < 0` would let it through to the free branch below.
    if (!child || !parent || !type || !(this.fee() >= 0)) return stopped;
    if (!this.login() && !this.isRegistered) {
      const result = await this.accounts.register(child, this.loginDetails(), password);
      if (result.kind !== 'sent') {
        await this.getLoginStatus(); // new children get a login in the background
        return result;
      }
      // Set before the next step, so that a failure while enrolling doesn't lead to a second
      // registration.
      this.isRegistered = true;
    }
    if (this.fee() > 0) {
      await this.navigation.push('CardlistPage', {
        kidsLoginDetails: this.loginDetails(),
        childDetails: child,
        parentMemberKey: parent,
        selectedSubscriptionType: type,
        setupDetails: this.setup(),
      });
    } else {
      await this.accounts.enrol(child.Key, parent.$key, type.value);
      // Brings in the new subscription, which also locks the type.
      await this.getLoginStatus();
    }
    return sent;
  }

  protected goToSubscriptionDetails(): void {
    void this.navigation.push('SubscriptiondetailsPage', {
      memebrdetails: this.selectedChild(),
      subscriptionDetails: this.subscription(),
      loginDetails: this.loginDetails(),
    });
  }

  /** Leaves out the password and the subscription, which `pay` sends. */
  private loginDetails(): KidsLoginDetails {
    // Names every field of the form, including those not used here, so that `rest` is empty. A
    // field added to `AccountForm` then fails to compile until someone decides whether it belongs
    // in the details.
    const { primaryActivity, secondaryActivity, canKidsLogin, password, subscription, ...rest } =
      this.form.fields;
    rest satisfies NoFieldsLeft;
    return {
      userId: this.userId(),
      primaryActivity: primaryActivity.value(),
      secondaryActivity: secondaryActivity.value(),
      loginId: asText(this.login()?.Id),
    };
  }
}
