import { computed, inject, Injectable, Injector, signal } from '@angular/core';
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
import { Overlays } from '../../services/overlays/overlays.ts';
import { environment } from '../../services/settings/environment.ts';
import { SharedServices } from '../../services/settings/shared-services.ts';
import { ClubConnection } from './club-connection.ts';
import { FirstPagePreloader } from './first-page-preloader.ts';
import { isOutdated, type VersionRule, versionRule } from './version.ts';

/**
 * What happens between the launch of the app and its first page: the phone is let in to the club's
 * records, the settings are filled, and the club says whether this version of the app will do.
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

  private readonly settings = environment;
  private readonly needsUpdate = signal(false);
  private isAtStore = false;
  private question = new AbortController();

  /** Registry name of the app's first page. It has no value until the page may open, and keeps it. */
  readonly rootPage = signal<'InitialloadingPage' | undefined>(undefined);
  /** Whether the member may go on without the update. */
  readonly isShowCancelBtn = signal(false);
  /** True until the phone first reports a connection. */
  readonly intialCall = signal(true);

  /** What the member sees: the pages, the question about an update, or that the club is waited for. */
  readonly state = computed(() => {
    if (this.rootPage()) return 'running';
    if (this.needsUpdate()) return 'update';
    return this.connection.isMissing() ? 'unreachable' : 'connecting';
  });

  /** Called once, when the root component is there. */
  async start(): Promise<void> {
    const [device] = await Promise.all([this.device.identity(), this.connection.open()]);
    void this.screen.hideSplash();
    void this.screen.colourStatusBar('#2785d7');
    this.initilize(device);
    this.networkConnection();
    this.getAppVersion();
    void this.firstPagePreloader.fetchRecords(this.settings.ParentClubKey);
    this.firstPagePreloader.shown.pipe(delay(500)).subscribe(() => {
      this.takeLaterSteps().catch(logFailure);
      this.firebase.prepareCompressed();
    });
  }

  /** Fills what every page reads of the build's settings and the device. */
  private initilize(device: DeviceIdentity): void {
    const { shared, settings } = this;
    shared.setEmailUrl(settings.EmailUrl);
    shared.setAppEngineUrl(settings.AppEngineUrl);
    shared.setPaypalConfig(settings.PypalConfigType);
    void this.storage.set('congigInfo', JSON.stringify({ ParentClubKey: settings.ParentClubKey }));
    shared.setnodeURL(settings.nodeURL);
    shared.setParentclubKey(settings.ParentClubKey);
    shared.setParentClubID(settings.ParentClubKey);
    shared.setNestURL(settings.nestURL);
    shared.setApiKeyUrl(settings.apikey_url);
    shared.setGroupSessionsURL(settings.group_sessionsUrl);
    shared.setDeviceModel(device.model);
    shared.setDeviceId(device.id);
    shared.setPlatform(this.device.platform);
    shared.setStripePaymentURL(settings.stripePayementUrl);
  }

  private networkConnection(): void {
    this.network.connected.pipe(take(1)).subscribe(() => this.intialCall.set(false));
  }

  /** Asks the club which app version it wants, and goes on asking: it may want a newer one later. */
  private getAppVersion(): void {
    const phone = this.device.platform === 'android' ? 'Android' : 'IOS';
    const record = this.firebase
      .getAllWithQuery<AndroidVersion & IOSVersion>(parentClubPath(this.settings.ParentClubKey), {
        orderByKey: true,
        equalTo: phone,
      })
      .pipe(
        map(([found]) => versionRule(found ?? {}, phone)),
        catchError((error: unknown) => {
          console.error('The version record was refused', error);
          return of(versionRule({}, phone));
        }),
      );
    // Who went to the store and comes back without the update has no page yet.
    const comesBack = this.foreground.returned.pipe(
      filter(() => this.isAtStore),
      startWith(undefined),
    );
    combineLatest([record, comesBack])
      .pipe(
        map(([rule]) => ({ rule, withdrawn: this.withdrawQuestion() })),
        concatMap(({ rule, withdrawn }) => this.checkVersion(rule, withdrawn)),
      )
      .subscribe();
  }

  /** An open question is about what the club wanted before. Gives the signal that ends the next. */
  private withdrawQuestion(): AbortSignal {
    this.question.abort();
    this.question = new AbortController();
    return this.question.signal;
  }

  private async checkVersion(rule: VersionRule, withdrawn: AbortSignal): Promise<void> {
    this.isAtStore = false;
    if (!rule.isSwitchedOn) return this.setRootPage();
    const installed = await this.device.installedVersion();
    if (!isOutdated(installed, rule.current)) return this.setRootPage();
    this.isShowCancelBtn.set(!rule.isForced);
    await this.checkForceUpdate(rule.storeIdentifier, withdrawn);
  }

  private async checkForceUpdate(storeIdentifier: string, withdrawn: AbortSignal): Promise<void> {
    this.needsUpdate.set(true);
    const cancel = { text: 'Cancel', choice: 'cancel' };
    const update = { text: 'Update', choice: 'update' };
    const choice = await this.overlays.choose({
      title: 'Update Available!',
      message: 'Please update to the latest version to get more features',
      answers: this.isShowCancelBtn() ? [cancel, update] : [update],
      mustAnswer: true,
      withdrawn,
    });
    if (choice === 'cancel') return this.setRootPage();
    if (choice !== 'update') return;
    this.isAtStore = !this.rootPage();
    if (this.appStore.openPage(storeIdentifier)) return;
    this.overlays.toast(NO_STORE_PAGE, { kind: 'error', duration: 6000 });
    if (this.isAtStore) await this.checkForceUpdate(storeIdentifier, withdrawn);
  }

  private setRootPage(): void {
    this.rootPage.set('InitialloadingPage');
  }

  /** What no page waits for comes when the first one has drawn itself. */
  private async takeLaterSteps(): Promise<void> {
    const { DeferredStartUp } = await import('./deferred-start-up.ts');
    const deferred = this.injector.get(DeferredStartUp);
    await Promise.all([
      deferred.getOnesignalDetails().catch(logFailure),
      deferred.getPromotion().catch(logFailure),
    ]);
  }
}

function logFailure(failure: unknown): void {
  console.error('A step of the start-up failed', failure);
}
