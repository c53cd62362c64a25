import { Component, input, output } from '@angular/core';
import { MenuIcon } from '../menu-icon/menu-icon.ts';
import { Picture } from '../picture/picture.ts';

export interface BottomNavItem {
  readonly DisplayName?: string;
  /** The name of an icon. Without one, the picture shows. */
  readonly Icon?: string;
  readonly ImageUrl?: string;
}

/** Switches between the screens of a page. The club's records define the entries. */
@Component({
  selector: 'club-bottom-nav',
  imports: [MenuIcon, Picture],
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
            <club-picture [of]="entry.ImageUrl" />
          }
          {{ entry.DisplayName }}
        </button>
      }
    </nav>
  `,
  styleUrl: './bottom-nav.css',
})
export class BottomNav<Entry extends BottomNavItem> {
  /** For screen readers. */
  readonly label = input.required<string>();
  readonly entries = input.required<readonly Entry[]>();
  readonly selected = input<Entry>();
  readonly chosen = output<Entry>();
}
