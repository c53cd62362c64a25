import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { PhoneStorage } from '../../phone/storage.ts';
import { type CalendarDay, daysBetween } from '../../services/calendar/calendar-day.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { asRecords } from '../../services/cloud/parse-record.ts';
import type { PersonKeys } from '../member/person-record.ts';

/** The platform's promotions for this club. The start-up of the app saves them on the phone. */
interface StoredPromotions {
  readonly dashboard?: BannerSetup;
  /** For the club's landing page. */
  readonly home?: BannerSetup;
  readonly promotions?: readonly BannerItem[];
}

/** The pages that can have a banner. The platform's setup uses these names. */
type BannerPage = 'dashboard' | 'home';

interface BannerSetup {
  readonly enable?: boolean;
  /** 0 is medium, 1 small, anything else large. */
  readonly size?: number | string;
  /** 0 is the top of the page, anything else the bottom. */
  readonly placement?: number | string;
}

interface BannerItem {
  readonly ImageUrl?: string;
  /** URL that a tap opens. Usually missing. */
  readonly RedirectedUrl?: string;
  readonly Title?: string;
}

/** The banner of a page. A small one shows the items' titles, the others their pictures. */
export interface Banner {
  readonly position: 'top' | 'foot';
  readonly size: 'small' | 'medium' | 'large';
  /** Percent of the screen's height. */
  readonly height: number;
  readonly items: readonly BannerItem[];
}

/** An offer of a venue, with its own pictures. */
export interface Promotion {
  EndDate: string;
  Images?: Record<string, PromotionImage>;
}

interface PromotionImage {
  ImagePath: string;
  /** URL that a tap opens. */
  ImageRedirectURL?: string;
}

@Injectable({ providedIn: 'root' })
export class Promotions {
  private readonly firebase = inject(FirebaseService);
  private readonly storage = inject(PhoneStorage);

  /** Undefined if the banner is switched off. */
  async banner(page: BannerPage): Promise<Banner | undefined> {
    return bannerOf((await this.storage.get<StoredPromotions>('promotions')) ?? {}, page);
  }

  offers({ parentClubKey, clubKey }: PersonKeys): Observable<Promotion[]> {
    return this.firebase.getAll(`Promotion/Type2/${parentClubKey}/${clubKey}`);
  }
}

export function bannerOf(stored: StoredPromotions, page: BannerPage): Banner | undefined {
  const setup = stored[page];
  if (!setup?.enable) return undefined;
  const items = Object.values(asRecords<BannerItem>(stored.promotions));
  const position = `${setup.placement}` === '0' ? 'top' : 'foot';
  switch (`${setup.size}`) {
    case '0':
      return { position, size: 'medium', height: 28, items };
    case '1':
      return { position, size: 'small', height: 7, items };
    default:
      return { position, size: 'large', height: 35, items };
  }
}

/** Pictures of the offers that haven't ended. An offer still shows on its last day. */
export function currentImages(offers: readonly Promotion[], today: CalendarDay): PromotionImage[] {
  return offers
    .filter(({ EndDate }) => !(daysBetween(today, EndDate) < 0))
    .flatMap(({ Images }) => Object.values(asRecords<PromotionImage>(Images)));
}
