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
   * The picture's URL. Empty if the club has none. The phone caches it for two days, so a new
   * picture shows up to two days later.
   */
  async of({ LandingPageImageURL }: ParentClub): Promise<string> {
    const current = asText(LandingPageImageURL);
    try {
      const cached = asText(await this.common.getDataWithExpiry(KEY));
      if (cached) return cached;
      const inTwoDays = new Date();
      inTwoDays.setDate(inTwoDays.getDate() + 2);
      await this.common.setDataWithExpiry(KEY, LandingPageImageURL, inTwoDays.getTime());
    } catch (error) {
      console.error("Couldn't cache the landing picture", error);
    }
    return current;
  }
}
