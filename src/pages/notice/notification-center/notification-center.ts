/*
 * Draws the parent club's icon and name above a fixed list of switches. The club is read live for
 * the signed-in member, while the switches keep their state in signals of this page, so it starts
 * afresh whenever the page is created.
 */
import { Component, inject, signal } from '@angular/core';
import { SignedInMember } from '../../../club/member/signed-in-member.ts';
import { type ParentClub, parentClubPath } from '../../../club/parent-club/parent-club.ts';
import { FirebaseService } from '../../../services/cloud/firebase-service.ts';
import { liveRead } from '../../../services/cloud/live-read.ts';
import type { FormField } from '../../../services/forms/form.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { Picture } from '../../../widgets/picture/picture.ts';
import { Switch } from '../../../widgets/switch/switch.ts';

/** A preview of the settings for notifications. Its switches have no effect yet. */
@Component({
  selector: 'club-notification-center',
  imports: [Icon, PageHeader, Picture, Switch],
  template: `
    <club-page-header heading="Notification Centre">
      <button type="button" class="icon-button" aria-label="Notifications">
        <club-icon name="bell" />
      </button>
    </club-page-header>
    <main>
      @if (club(); as club) {
        <p class="card row">
          <club-picture [of]="club.ParentClubAppIconURL" />
          <b>{{ club.ParentClubName }}</b>
        </p>
      }
      @for (row of rows; track $index) {
        <club-switch [label]="row.label" [field]="row.entry" />
      }
    </main>
  `,
  styles: `
    club-picture {
      width: 2.625rem;
      border-radius: 8px;
      aspect-ratio: 1;
    }
  `,
})
export class NotificationCenter {
  private readonly firebase = inject(FirebaseService);
  private readonly member = inject(SignedInMember).person();

  /**
   * Without a member nothing is read. The template leaves the club's card out until a value
   * arrives.
   */
  protected readonly club = liveRead(
    () => this.member && this.firebase.live<ParentClub>(parentClubPath(this.member.parentClubKey)),
  );
  /**
   * Makes seven rows, the first labelled "On" and six with equal labels, which is why the template
   * tracks them by index. Each row creates its own signals; if the rows shared one, all switches
   * would move together.
   */
  protected readonly rows = ['On', ...Array<string>(6).fill('Alex Green')].map((label) => ({
    label,
    entry: { value: signal(true), error: signal(undefined) } satisfies FormField<boolean>,
  }));
}
