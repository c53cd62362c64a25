/*
 * Lets the signed-in member fill in a match and sends it to the match service. Venues and
 * activities are read live and become the options of the selects, and two linked signals derive
 * the initial choices from them and are handed to the form. The form checks that the start lies
 * ahead; send() then turns the chosen texts into codes, saves, and leads back to the list of
 * matches. A new visit renews the venue, the activity and the suggested start.
 */
import { Component, computed, effect, inject, linkedSignal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { defer, scan, tap } from 'rxjs';
import { MatchActivities } from '../../../club/match/match-activities.ts';
import { gameTypes, matchTypes, visibility } from '../../../club/match/match-codes.ts';
import {
  hasBegun,
  latestStart,
  startTimes,
  suggestedStart,
} from '../../../club/match/match-start.ts';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { injectToday } from '../../../services/calendar/current-time.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import { CommonService } from '../../../services/common-service.ts';
import { injectForm, sent, stopped } from '../../../services/forms/form.ts';
import type { NoFieldsLeft } from '../../../services/forms/no-fields-left.ts';
import { untilEdited } from '../../../services/forms/until-edited.ts';
import { injectGoBack, Navigation } from '../../../services/navigation/navigation.ts';
import { injectPageRevisits } from '../../../services/navigation/page-visits.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { MatchService } from '../../../services/web/match-service.ts';
import { Field } from '../../../widgets/field/field.ts';
import { ClubForm } from '../../../widgets/form/club-form.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { Segments } from '../../../widgets/segments/segments.ts';
import { Select } from '../../../widgets/select/select.ts';
import { TextArea } from '../../../widgets/text-area/text-area.ts';
import { DayField } from './day-field.ts';

/** Creates a match. The member becomes its host. */
@Component({
  selector: 'club-creatematch',
  imports: [ClubForm, DayField, Field, Icon, PageHeader, Segments, Select, TextArea],
  templateUrl: './creatematch.html',
  styleUrl: './creatematch.css',
})
export class CreatematchPage {
  private readonly allActivities = inject(MatchActivities);
  private readonly common = inject(CommonService);
  private readonly goBack = injectGoBack();
  /**
   * Read once when the page is created. Without a member nothing is read, and send() stops before
   * saving.
   */
  private readonly member = inject(SignedInMember).person();
  private readonly navigation = inject(Navigation);
  private readonly overlays = inject(Overlays);
  private readonly service = inject(MatchService);
  protected readonly today = injectToday();

  /** The number of this visit. Each new one resets the venue and the activity. */
  private readonly visit = toSignal(injectPageRevisits().pipe(scan((before) => before + 1, 0)));

  /**
   * defer calls the service on subscription. Without a member the request is dropped by the &&
   * below, so member! isn't evaluated then. tap shows the toast but lets the error pass on to
   * liveRead.
   */
  private readonly venues = liveRead(() => {
    const { member } = this;
    const request = defer(() => this.service.venues(member!.parentClubKey));
    const showFailure = () => this.showToast('Club venue fetch failed', 'error');
    return (
      member &&
      this.overlays
        .withLoaderWhileReading('Please wait...', request)
        .pipe(tap({ error: showFailure }))
    );
  });
  protected readonly venueOptions = computed(() =>
    (this.venues() ?? []).map(({ ClubKey, ClubName }) => ({ value: ClubKey, label: ClubName })),
  );
  /**
   * Falls back to the first venue whenever the options are computed anew, even if the chosen one
   * is still among them. It's empty while there are no venues.
   */
  private readonly venue = linkedSignal(() => this.venueOptions()[0]?.value ?? '');

  private readonly activities = liveRead(
    () => this.member && this.allActivities.of(this.member.parentClubKey),
  );
  protected readonly activityOptions = computed(() =>
    (this.activities() ?? []).map(({ key, name }) => ({ value: key, label: name })),
  );
  /**
   * Keeps the member's choice when the club changes its activities, as long as it's still offered.
   */
  private readonly activity = linkedSignal<
    { readonly visit?: number; readonly offered: readonly string[] },
    string
  >({
    // Reading both signals here makes a new visit as well as a changed list run the computation.
    source: () => ({
      visit: this.visit(),
      offered: this.activityOptions().map(({ value }) => value),
    }),
    // There is no previous value on the first run. With squash and tennis offered and tennis
    // chosen, tennis stays during the same visit; a new visit or the removal of tennis gives
    // squash, and an empty list gives an empty text.
    computation: ({ visit, offered }, before) =>
      before && visit === before.source.visit && offered.includes(before.value)
        ? before.value
        : (offered[0] ?? ''),
  });

  protected readonly types = choices(matchTypes);
  protected readonly categories = choices(gameTypes);
  protected readonly accesses = [
    { name: 'public', label: 'Public', icon: 'website' },
    { name: 'private', label: 'Private', icon: 'lock' },
  ] as const;
  protected readonly times = startTimes();
  protected readonly latest = latestStart(this.today());
  /** Doesn't follow the clock, because the member may already have agreed on the time. */
  private readonly start = computed(() => {
    // Read for the dependency alone: a new visit makes the cached suggestion stale.
    this.visit();
    return suggestedStart();
  });

  /**
   * The codes are texts here because the options of a select have text values; send() converts
   * them to numbers.
   */
  protected readonly form = injectForm({
    initialValues: () => ({
      venue: this.venue,
      type: '0',
      category: '0',
      activity: this.activity,
      day: untilEdited(() => this.start().day),
      time: untilEdited(() => this.start().time),
      access: 'public' as keyof typeof visibility,
      title: '',
      details: '',
    }),
    // Day and time are joined as they are sent, such as "2028-03-01 09:00". The error belongs to
    // the time, although the day may be the cause.
    checks: ({ day, time }) => [
      ['time', 'Please select a time in the future', () => !hasBegun(`${day} ${time}`)],
    ],
    loader: 'Please wait...',
    send: async (match) => {
      const { venue, type, category, activity, day, time, access, title, details, ...rest } = match;
      // Checked by the compiler, without effect at run time. The nine fields are all taken out
      // above, so nothing is left in rest.
      rest satisfies NoFieldsLeft;
      if (!this.member) return stopped;
      try {
        // The form holds just the key of the venue, so its name is looked up among the options and
        // is empty if there is no such venue.
        await this.service.saveMatch(this.member, {
          ActivityKey: activity,
          MatchType: Number(type),
          MatchVenueName: this.venueOptions().find(({ value }) => value === venue)?.label ?? '',
          MatchVenueKey: venue,
          GameType: Number(category),
          MatchTitle: title,
          MatchStartDate: `${day} ${time}`,
          MatchVisibility: visibility[access],
          MatchDetails: details,
        });
      } catch (failure) {
        // Returning here skips the toast for success and the navigation, so the member stays on
        // the page and can try again.
        console.error("The match wasn't created", failure);
        return { kind: 'error', message: 'Match creation failed' };
      }
      this.showToast('Match created successfully', 'success');
      // Going back has to finish before the tab is selected.
      await this.goBack();
      this.navigation.selectTab('MatchtabsPage');
      this.common.updateCategory('matchlist');
      return sent;
    },
  });

  constructor() {
    // Another day can make the time right.
    effect(() => {
      // Read for the dependency, so that the effect runs again for each new day. It also runs once
      // at the start, when there is no error to remove.
      this.form.fields.day.value();
      this.form.fields.time.error.set(undefined);
    });
  }

  private showToast(text: string, kind: 'success' | 'error'): void {
    this.overlays.toast(text, { kind, duration: 2500 });
  }
}

/** The index of each name is its code. */
function choices(names: readonly string[]) {
  // The second name gets the value "1", which send() turns back into 1. Reordering the names would
  // therefore change the codes that are sent.
  return names.map((label, code) => ({ value: `${code}`, label }));
}
