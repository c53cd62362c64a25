import { inject, Injectable } from '@angular/core';
import { text } from '../../services/cloud/read-record.ts';
import { CommonService } from '../../services/common-service.ts';
import type { ParentClub } from './parent-club.ts';

const KEY = 'LandingPageImageURL';

/** The picture that fills the club's landing page. */
@Injectable({ providedIn: 'root' })
export class LandingPicture {
  private readonly common = inject(CommonService);

  /**
   * Its address, empty where the club has none. The phone keeps it for two days, in which another
   * one doesn't take its place.
   */
  async of({ LandingPageImageURL }: ParentClub): Promise<string> {
    const present = text(LandingPageImageURL);
    try {
      const kept = text(await this.common.getDataWithExpiry(KEY));
      if (kept) return kept;
      const inTwoDays = new Date();
      inTwoDays.setDate(inTwoDays.getDate() + 2);
      await this.common.setDataWithExpiry(KEY, LandingPageImageURL, inTwoDays.getTime());
    } catch (fault) {
      console.error('The landing picture was not kept', fault);
    }
    return present;
  }
}
