import { inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { filter, map, type Observable, startWith, tap } from 'rxjs';
import { AppEvents } from '../../services/app-events.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { ReadCache } from '../../services/cloud/read-cache.ts';
import { CommonService } from '../../services/common-service.ts';
import { SharedServices } from '../../services/settings/shared-services.ts';
import { isLayoutRow, menuEntry, tabConfigPath, type TabConfigRow } from './tab-config.ts';

/** The menu that the club's administrators have set up: the tabs and the entries of the menu grids. */
@Injectable({ providedIn: 'root' })
export class ClubMenu {
  private readonly firebase = inject(FirebaseService);
  private readonly readCache = inject(ReadCache);
  private readonly common = inject(CommonService);
  private readonly shared = inject(SharedServices);
  private readonly events = inject(AppEvents);

  /** The menu list as it is now, in its order. */
  readonly entries = toSignal(
    this.events.on('menu:updated').pipe(
      startWith(undefined),
      map(() => this.shared.getMenuList()),
    ),
    { requireSync: true },
  );

  /**
   * Keeps the menu list as the club has it, beginning with that of the last start. Emits after each
   * rebuild; a club without rows is waited for.
   */
  keepCurrent(parentClubKey: string): Observable<void> {
    return this.firebase
      .getAllWithQuery<TabConfigRow>(tabConfigPath(parentClubKey), {
        orderByChild: 'IsVisible',
        equalTo: true,
      })
      .pipe(
        filter((rows) => rows.length > 0),
        this.readCache.cachedFirst('ClubMenu'),
        tap((rows) => this.updateMenu(rows)),
        map(() => undefined),
      );
  }

  private updateMenu(rows: readonly TabConfigRow[]): void {
    // The club's layout row is not applied: the app always shows tabs.
    if (rows.some(isLayoutRow)) this.shared.setScrollableTabView(true);
    const entries = rows.filter((row) => !isLayoutRow(row)).map(menuEntry);
    this.shared.setMenu(null);
    for (const entry of this.common.sortingObjects(entries, 'TabSequenceNo')) {
      this.shared.setMenu(entry);
    }
    this.events.publish('menu:updated');
  }
}
