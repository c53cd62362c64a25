import { inject, Injectable } from '@angular/core';
import { joinPath } from '../../../services/cloud/join-path.ts';
import { RecordWriter } from '../../../services/cloud/record-writer.ts';
import type { Navigation } from '../../../services/navigation/navigation.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import type { PaymentTarget } from '../../payment/check/payable.ts';

/** Memberships that cost nothing need no payment. They only have to be marked as paid. */
@Injectable({ providedIn: 'root' })
export class FreeMemberships {
  private readonly overlays = inject(Overlays);
  private readonly writer = inject(RecordWriter);

  /** Check the memberships first. Reloads the start page afterwards. */
  async confirm(
    memberships: readonly PaymentTarget[],
    navigation: Pick<Navigation, 'reset'>,
  ): Promise<void> {
    const merges = memberships.map(({ path, part = '' }) => ({
      path: joinPath(path, part),
      fields: { IsPaid: true },
    }));
    const isSaved = await this.overlays.withLoader('Please wait', () =>
      this.writer.saveIfOnline(merges),
    );
    if (!isSaved) return;
    this.overlays.toast('Your membership is confirmed.');
    await navigation.reset();
  }
}
