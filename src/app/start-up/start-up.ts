/*
 * Brings the app from its launch to the first page and goes on watching the required version after
 * that. `start` first waits for the device's details and the connection, then fills the shared
 * settings, and only then lets the version check begin, which may open the page. Each new version
 * record, and each return from the app store without a page, closes the open question and runs
 * `checkVersion` again. That ends in `setRootPage` or in a question to the member. The root page,
 * `needsUpdate` and the connection together give the `state`. Push notifications and promotions
 * wait until a page has been shown.
 */
import { computed, inject, Injectable, Injector, signal } from '@angular/core';
import { clubSettings } from 'club-settings';
import {
  catchError,
  combineLatest,
  concatMap,
  delay,
  filter,
  map,
  of,
  startWith,
  take,
} from 'rxjs';
import {
  type AndroidVersion,
  type IOSVersion,
  parentClubPath,
} from '../../club/parent-club/parent-club.ts';
import { AppStore, NO_STORE_PAGE } from '../../phone/app-store.ts';
import { type DeviceIdentity, PhoneDevice } from '../../phone/device.ts';
import { PhoneForeground } from '../../phone/foreground.ts';
import { PhoneNetwork } from '../../phone/network.ts';
import { PhoneScreen } from '../../phone/screen.ts';
import { PhoneStorage } from '../../phone/storage.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { loadCode } from '../../services/overlays/load-code.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { SharedServices } from '../../services/settings/shared-services.ts';
import { ClubConnection } from './club-connection.ts';
import { FirstPagePreloader } from './first-page-preloader.ts';
import { isOutdated, type VersionRule, versionRule } from './version.ts';

/**
 * Prepares the app for its first page. It signs in to the club's database, fills the shared
 * settings and checks whether the club requires a newer version of the app.
 */
@Injectable({ providedIn: 'root' })
export class StartUp {
  private readonly injector = inject(Injector);
  private readonly connection = inject(ClubConnection);
  private readonly firebase = inject(FirebaseService);
  private readonly shared = inject(SharedServices);
  private readonly overlays = inject(Overlays);
  private readonly firstPagePreloader = inject(FirstPagePreloader);
  private readonly device = inject(PhoneDevice);
  private readonly screen = inject(PhoneScreen);
  private readonly storage = inject(PhoneStorage);
  private readonly network = inject(PhoneNetwork);
  private readonly foreground = inject(PhoneForeground);
  private readonly appStore = inject(AppStore);

  private readonly needsUpdate = signal(false);
  /**
   * True once the member has chosen Update while no page was open. Only then does a return to the
   * app repeat the check.
   */
  private isAtStore = false;
  /**
   * Belongs to the latest check. Aborting it closes that check's question.
   */
  private openQuestion = new AbortController();

  /** The app's first page. Undefined until it may open. It never changes after that. */
  readonly rootPage = signal<'InitialloadingPage' | undefined>(undefined);
  /** Whether the member can continue without the update. */
  readonly isShowCancelBtn = signal(false);
  /** True until the phone first reports a connection. */
  readonly intialCall = signal(true);

  /** "running" as soon as the first page may open. */
  readonly state = computed(() => {
    // The order matters: `needsUpdate` is never reset, so an open page has to win over it. After a
    // tap on Cancel, for example, both are set and the state is 'running'.
    if (this.rootPage()) return 'running';
    if (this.needsUpdate()) return 'update';
    return this.connection.isUnreachable() ? 'unreachable' : 'connecting';
  });

  /** The root component calls this once. */
  async start(): Promise<void> {
    const [device] = await Promise.all([this.device.identity(), this.connection.open()]);
    void this.screen.hideSplash();
    void this.screen.colourStatusBar('#2785d7');
    // Must come before the version check, which can open the first page. Pages expect the settings
    // to be there.
    this.initilize(device);
    this.networkConnection();
    this.getAppVersion();
    void this.firstPagePreloader.fetchRecords(clubSettings.ParentClubKey);
    // `shown` also emits after six seconds without a page, so these steps start at the latest 6.5
    // seconds after this line.
    this.firstPagePreloader.shown.pipe(delay(500)).subscribe(() => {
      this.runDeferredSteps().catch(logFailure);
      this.firebase.prepareCompressed();
    });
  }

  /** Copies the build's settings and the device's details to `SharedServices`, for all pages. */
  private initilize(device: DeviceIdentity): void {
    const { shared } = this;
    shared.setEmailUrl(clubSettings.EmailUrl);
    shared.setAppEngineUrl(clubSettings.AppEngineUrl);
    shared.setPaypalConfig(clubSettings.PypalConfigType);
    void this.storage.set(
      'congigInfo',
      JSON.stringify({ ParentClubKey: clubSettings.ParentClubKey }),
    );
    shared.setnodeURL(clubSettings.nodeURL);
    shared.setParentclubKey(clubSettings.ParentClubKey);
    shared.setParentClubID(clubSettings.ParentClubKey);
    shared.setNestURL(clubSettings.nestURL);
    shared.setApiKeyUrl(clubSettings.apikey_url);
    shared.setGroupSessionsURL(clubSettings.group_sessionsUrl);
    shared.setDeviceModel(device.model);
    shared.setDeviceId(device.id);
    shared.setPlatform(this.device.platform);
    shared.setStripePaymentURL(clubSettings.stripePayementUrl);
  }

  private networkConnection(): void {
    this.network.connected.pipe(take(1)).subscribe(() => this.intialCall.set(false));
  }

  /** Checks the required version now, and again whenever the club changes it. */
  private getAppVersion(): void {
    // Used both as the key of the record and as the ending of its field names. Any platform but
    // 'android' counts as iOS. The query matches one key, so the result has one record or none,
    // and none gives a rule that is switched off.
    const phone = this.device.platform === 'android' ? 'Android' : 'IOS';
    const record = this.firebase
      .getAllWithQuery<AndroidVersion & IOSVersion>(parentClubPath(clubSettings.ParentClubKey), {
        orderByKey: true,
        equalTo: phone,
      })
      .pipe(
        map(([found]) => versionRule(found ?? {}, phone)),
        catchError((error: unknown) => {
          console.error("Couldn't read the version record", error);
          return of(versionRule({}, phone));
        }),
      );
    // Members can return from the app store without the update. They still have no page then.
    const returnsFromStore = this.foreground.returned.pipe(
      filter(() => this.isAtStore),
      startWith(undefined),
    );
    // `startWith` above lets the first record through without a return from the store. The
    // question is withdrawn in `map`, as soon as something new arrives. Inside `concatMap` that
    // would be too late: the new check would wait for the old one, which waits for the member's
    // answer.
    combineLatest([record, returnsFromStore])
      .pipe(
        map(([rule]) => ({ rule, withdrawn: this.withdrawQuestion() })),
        concatMap(({ rule, withdrawn }) => this.checkVersion(rule, withdrawn)),
      )
      .subscribe();
  }

  /** Closes an outdated question. Returns the signal that will close the next one. */
  private withdrawQuestion(): AbortSignal {
    this.openQuestion.abort();
    this.openQuestion = new AbortController();
    return this.openQuestion.signal;
  }

  private async checkVersion(rule: VersionRule, withdrawn: AbortSignal): Promise<void> {
    // A new check starts afresh. Otherwise, every later return to the app would replace the
    // question that is open.
    this.isAtStore = false;
    if (!rule.isSwitchedOn) return this.setRootPage();
    const installed = await this.device.installedVersion();
    if (!isOutdated(installed, rule.current)) return this.setRootPage();
    this.isShowCancelBtn.set(!rule.isForced);
    await this.checkForceUpdate(rule.storeIdentifier, withdrawn);
  }

  private async checkForceUpdate(storeIdentifier: string, closeSignal: AbortSignal): Promise<void> {
    // Comes before the question, so that `state` is already 'update' while the member decides.
    this.needsUpdate.set(true);
    const cancel = { text: 'Cancel', choice: 'cancel' };
    const update = { text: 'Update', choice: 'update' };
    const choice = await this.overlays.choose({
      title: 'Update Available!',
      message: 'Please update to the latest version to get more features',
      answers: this.isShowCancelBtn() ? [cancel, update] : [update],
      mustAnswer: true,
      closeSignal,
    });
    if (choice === 'cancel') return this.setRootPage();
    // A withdrawn question ends here, with neither answer. The check that replaced it decides how
    // to go on.
    if (choice !== 'update') return;
    // With a page open, the member may go on using the app after the visit to the store, so a
    // return needn't ask again.
    this.isAtStore = !this.rootPage();
    if (this.appStore.openPage(storeIdentifier)) return;
    this.overlays.toast(NO_STORE_PAGE, { kind: 'error', duration: 6000 });
    // Without a page, the member would be left with nothing to tap, so the question comes back. It
    // keeps the same signal, so a changed record can still close it.
    if (this.isAtStore) await this.checkForceUpdate(storeIdentifier, closeSignal);
  }

  private setRootPage(): void {
    // Later checks set the same value again. A signal doesn't notify anyone of an equal value, so
    // the open pages stay as they are.
    this.rootPage.set('InitialloadingPage');
  }

  private async runDeferredSteps(): Promise<void> {
    const { DeferredStartUp } = await loadCode(() => import('./deferred-start-up.ts'));
    // The class is known only after the import, when `inject` can no longer be called, so the
    // injector has to supply the instance.
    const deferred = this.injector.get(DeferredStartUp);
    // Each step catches its own failure, so neither stops the other. The `catch` in `start` is
    // left with failures to load the code or to create the service.
    await Promise.all([
      deferred.getOnesignalDetails().catch(logFailure),
      deferred.getPromotion().catch(logFailure),
    ]);
  }
}

function logFailure(failure: unknown): void {
  console.error('A start-up step failed', failure);
}
