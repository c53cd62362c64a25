import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { MenuIcon } from '../menu-icon/menu-icon.ts';

/** An entry as the club's records describe it. */
export interface BottomNavItem {
  readonly DisplayName?: string;
  /** The name of an icon; without one the entry can show a picture. */
  readonly Icon?: string;
  readonly ImageUrl?: string;
}

/** The screens between which a page switches at its foot, as the club has chosen them. */
@Component({
  selector: 'club-bottom-nav',
  imports: [MenuIcon],
  template: `
    <nav [attr.aria-label]="label()">
      @for (entry of entries(); track $index) {
        <button
          type="button"
          [attr.aria-current]="entry === selected() ? 'page' : null"
          (click)="chosen.emit(entry)"
        >
          @if (entry.Icon) {
            <club-menu-icon [name]="entry.Icon" />
          } @else if (entry.ImageUrl) {
            <img [src]="entry.ImageUrl" alt="" />
          }
          {{ entry.DisplayName }}
        </button>
      }
    </nav>
  `,
  styleUrl: './bottom-nav.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BottomNav<Entry extends BottomNavItem> {
  /** Names the menu to screen readers. */
  readonly label = input.required<string>();
  readonly entries = input.required<readonly Entry[]>();
  readonly selected = input<Entry>();
  readonly chosen = output<Entry>();
}
