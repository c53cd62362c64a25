import { inject, Injectable } from '@angular/core';
import { asText } from '../../services/cloud/parse-record.ts';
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
    const present = asText(LandingPageImageURL);
    try {
      const kept = asText(await this.common.getDataWithExpiry(KEY));
      if (kept) return kept;
      const inTwoDays = new Date();
      inTwoDays.setDate(inTwoDays.getDate() + 2);
      await this.common.setDataWithExpiry(KEY, LandingPageImageURL, inTwoDays.getTime());
    } catch (error) {
      console.error('The landing picture was not kept', error);
    }
    return present;
  }
}
