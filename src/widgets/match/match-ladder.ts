import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { searchLadder } from '../../club/match/ladder-search.ts';
import { startText } from '../../club/match/match-start.ts';
import { SignedInMember } from '../../club/member/signed-in-member.ts';
import { liveRead } from '../../services/cloud/live-read.ts';
import { asText } from '../../services/cloud/parse-record.ts';
import { CommonService } from '../../services/common-service.ts';
import { rangeText } from '../../services/texts/joined-texts.ts';
import { lastKnown, latestResponse } from '../../services/web/latest-response.ts';
import type { AgeCategory, LadderRow } from '../../services/web/match-records.ts';
import { MatchService } from '../../services/web/match-service.ts';
import { Field } from '../field/field.ts';
import { Icon } from '../icon/icon.ts';
import { ListStatus } from '../list-status/list-status.ts';
import { Segments } from '../segments/segments.ts';
import { Select } from '../select/select.ts';
import { injectRequestOnce } from './request-once.ts';

/** The club's rankings: by points for each age category, and head to head. */
@Component({
  selector: 'club-match-ladder',
  imports: [Field, Icon, ListStatus, Segments, Select],
  templateUrl: './match-ladder.html',
  styleUrl: './match-ladder.css',
})
export class MatchLadder {
  private readonly requestOnce = injectRequestOnce();
  private readonly service = inject(MatchService);
  private readonly member = inject(SignedInMember).person();
  /** Whether the member has opened the ladder in the match tabs. Only then does it load at once. */
  protected readonly isChosen = inject(CommonService).category() === 'ladderlist';

  protected readonly boards = [
    { name: 'Points', label: 'Points' },
    { name: 'HeadtoHead', label: 'Head-2-Head' },
  ] as const;
  protected readonly board = signal<'Points' | 'HeadtoHead'>('Points');
  /** How often each board's button has been tapped. Every tap reloads the board. */
  private readonly taps = { Points: signal(0), HeadtoHead: signal(0) };

  protected readonly categories = liveRead(() =>
    this.isChosen ? this.ageCategories() : undefined,
  );
  protected readonly options = computed(() =>
    (this.categories() ?? []).map((category) => ({
      value: category.CategoryName,
      label: categoryLabel(category),
    })),
  );
  /** The name of the age category. If several have the same name, the first one counts. */
  protected readonly chosen = linkedSignal(() => this.options()[0]?.value ?? '');
  private readonly category = computed(() =>
    this.categories()?.find(({ CategoryName }) => CategoryName === this.chosen()),
  );

  protected readonly ladder = latestResponse(() =>
    this.taps.Points() || this.category() ? this.ranks() : undefined,
  );
  /** The search results, until the text changes or the ladder reloads. */
  protected readonly shown = linkedSignal<readonly LadderRow[]>(() => this.ladder() ?? []);

  protected readonly emptyHeading = computed(() => {
    if (this.ladder()?.length) return 'No players found';
    return this.options().length ? 'No players yet' : 'No age category chosen';
  });

  protected readonly headToHead = liveRead(() =>
    this.taps.HeadtoHead() ? this.headToHeadRanks() : undefined,
  );
  protected readonly headToHeadRows = lastKnown(this.headToHead);

  protected readonly lastMatch = startText;

  protected getData(): void {
    this.taps[this.board()].update((count) => count + 1);
  }

  protected search(text: string): void {
    this.shown.set(searchLadder(text, this.ladder() ?? []));
  }

  private ageCategories() {
    const { member } = this;
    const failure = 'Age categories fetch failed';
    return (
      member &&
      this.requestOnce({ failure }, () => this.service.ageCategories(member.parentClubKey))
    );
  }

  private ranks() {
    const { member } = this;
    const ages = this.category() ?? { AgeFrom: 0, AgeTo: 0 };
    const texts = { loader: 'Fetching ladder...', failure: 'Failed to fetch ladder' };
    return member && this.requestOnce(texts, () => this.service.ladder(member, ages));
  }

  private headToHeadRanks() {
    const { member } = this;
    const texts = { loader: 'Fetching ladder...', failure: 'Failed to fetch head2heads' };
    return member && this.requestOnce(texts, () => this.service.headToHead(member.parentClubKey));
  }
}

/** "Juniors(8-12)" */
function categoryLabel({ CategoryName, AgeFrom, AgeTo }: AgeCategory): string {
  const ages = rangeText(asText(AgeFrom), asText(AgeTo), '-');
  return `${asText(CategoryName)}${ages && `(${ages})`}`;
}
