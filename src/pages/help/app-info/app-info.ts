/*
 * Compares the installed version with a live record of the club, and derives whether an update is
 * normal or forced. The installed version is read first, and then each record that passes the
 * filter sets the kind of update. A second live read supplies the address that update() opens.
 * Both paths are built from the club's key, which is read once, so the key has to be known before
 * the page is created.
 */
import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { filter, from, map, switchMap } from 'rxjs';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { parentClubPath } from '../../../club/parent-club/parent-club.ts';
import { AppStore, NO_STORE_PAGE } from '../../../phone/app-store.ts';
import { PhoneDevice } from '../../../phone/device.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { retryOnRevisit } from '../../../services/cloud/retry-on-revisit.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { SharedServices } from '../../../services/settings/shared-services.ts';

/** The version that the club wants its members to have. */
interface AppInfoRecord {
  /**
   * Any difference from the installed version counts, not just a higher number: with '2.0'
   * installed, '1.9' announces an update too, and so does a record without this field.
   */
  readonly CurrentVersion?: string;
  /**
   * Only the value true forces the update. If the field is false or missing, the update is a
   * normal one.
   */
  readonly IsForceUpdate?: boolean;
}

/** Tells members about an update, and opens the app's page in the store. */
@Component({
  selector: 'club-app-info',
  templateUrl: './app-info.html',
  styleUrl: './app-info.css',
})
export class AppInfo {
  private readonly firebase = inject(FirebaseService);
  private readonly navigation = inject(Navigation);
  private readonly store = inject(AppStore);
  private readonly device = inject(PhoneDevice);
  private readonly member = inject(SignedInMember);
  private readonly overlays = inject(Overlays);
  private readonly parentClubKey = inject(SharedServices).getParentclubKey();

  /** Once there is an update, it stays, even if the record is removed or changed back. */
  protected readonly updateType = toSignal(
    from(this.device.installedVersion()).pipe(
      switchMap((installed) =>
        this.firebase
          .live<AppInfoRecord>(`AppInfo/${this.parentClubKey}`)
          .pipe(filter((info) => info !== null && info.CurrentVersion !== installed)),
      ),
      map((info) => (info?.IsForceUpdate === true ? 'ForceUpdate' : 'NormalUpdate')),
      retryOnRevisit(),
    ),
  );
  /**
   * Undefined until the address has arrived. The initializer calls versionRecord(), so the device
   * and the key have to be injected above it.
   */
  private readonly appUpdateUrl = toSignal(
    this.firebase
      .live<string>(`${parentClubPath(this.parentClubKey)}/${this.versionRecord()}/appURL`)
      .pipe(retryOnRevisit()),
  );

  protected skip(): void {
    void this.navigation.setRoot(this.member.person() ? 'dashboard' : 'login');
  }

  protected update(): void {
    if (this.store.openPage(this.appUpdateUrl() ?? '')) return;
    this.overlays.toast(NO_STORE_PAGE, { kind: 'error', duration: 6000 });
  }

  /**
   * Any platform other than 'android' uses the IOS record.
   */
  private versionRecord(): 'Android' | 'IOS' {
    return this.device.platform === 'android' ? 'Android' : 'IOS';
  }
}
