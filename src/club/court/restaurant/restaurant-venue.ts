/*
 * Follows the signed-in member's choice of venue and loads the setup, pictures and tables of the
 * restaurant there. The list of venues determines `venueKey`, a read of the restaurant's record
 * confirms that this venue has one, and the resulting `activity` drives the reads of the setup and
 * the tables. Without an activity, neither of them is requested. The tables are held back until
 * the setup, which contains the pictures, is no longer loading.
 */
import { computed, inject, Injectable, linkedSignal } from '@angular/core';
import { clubSettings } from 'club-settings';
import { map } from 'rxjs';
import type { WithKey } from '../../../services/cloud/database.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { combinedState, derivedRead, liveRead } from '../../../services/cloud/live-read.ts';
import { SignedInMember } from '../../member/signed-in-member.ts';
import type { ActivityKeys } from '../../payment/method/payment-setup.ts';
import { activitiesPath } from '../../venue/activity-record.ts';
import { Venues } from '../../venue/venue.ts';
import type { Court } from '../court-record.ts';
import { Courts } from '../courts.ts';
import { restaurantPictures } from './restaurant-pictures.ts';

/** The restaurant at the chosen venue. The component that shows it provides this service. */
@Injectable()
export class RestaurantVenue {
  private readonly firebase = inject(FirebaseService);
  private readonly allVenues = inject(Venues);
  private readonly courts = inject(Courts);
  readonly member = inject(SignedInMember).person();

  readonly venues = liveRead(
    () => this.member && this.allVenues.enabled(this.member.parentClubKey),
  );
  readonly venueKey = linkedSignal<readonly { $key: string }[] | undefined, string>({
    source: this.venues,
    // Keeps the chosen venue when the list changes, as long as it is still listed, and otherwise
    // takes the first one. With "b" chosen, a new list of "a" and "b" keeps "b", while a list of
    // "a" and "c" switches to "a".
    computation: (venues, before) =>
      (venues?.find(({ $key }) => $key === before?.value) ?? venues?.[0])?.$key ?? '',
  });
  /** The options for `venueKey`. */
  readonly venueChoices = computed(() =>
    (this.venues() ?? []).map(({ $key, ClubName }) => ({ value: $key, label: ClubName })),
  );

  private readonly venueWithRestaurant = liveRead(() => {
    const { parentClubKey } = this.member ?? {};
    const venue = this.venueKey();
    // Until both keys are known, there is no complete path to read.
    if (!parentClubKey || !venue) return undefined;
    const path = `${activitiesPath(parentClubKey, venue)}/${clubSettings.restaurantActivityKey}`;
    // Passes on the venue's key instead of the record, so that `activity` is built from the venue
    // whose restaurant was actually found.
    return this.firebase
      .live(path)
      .pipe(map((restaurant) => (restaurant === null ? undefined : venue)));
  });
  /** Undefined if the venue has no restaurant. */
  private readonly activity = computed<ActivityKeys | undefined>(() => {
    const ClubKey = this.venueWithRestaurant();
    return this.member && ClubKey
      ? {
          ParentClubKey: this.member.parentClubKey,
          ClubKey,
          ActivityKey: clubSettings.restaurantActivityKey,
        }
      : undefined;
  });

  readonly setup = liveRead(() => {
    const activity = this.activity();
    return activity && this.courts.setup(activity);
  });
  readonly banners = computed(() => restaurantPictures(this.setup(), 'banner'));
  readonly floorPlans = computed(() => restaurantPictures(this.setup(), 'floor plan'));

  /**
   * Only "loading" holds the tables back. In any other state of the setup, they show even if there
   * are no pictures.
   */
  private readonly arePicturesPending = computed(() => this.setup.state() === 'loading');

  /** The tables together with their restaurant, so that the two always match. */
  readonly activityWithTables = liveRead(() => {
    const activity = this.activity();
    return activity && this.courts.active(activity).pipe(map((tables) => ({ activity, tables })));
  });
  /**
   * Wait for the pictures above them, which would otherwise push the tables down as the member
   * taps.
   */
  readonly tables = derivedRead<readonly WithKey<Court>[]>(
    () => (this.arePicturesPending() ? [] : (this.activityWithTables()?.tables ?? [])),
    () =>
      this.arePicturesPending()
        ? 'loading'
        : combinedState(this.venues, this.venueWithRestaurant, this.activityWithTables),
  );
}
