/*
 * Draws a button with an avatar and a name for each person, and tells the parent component when
 * one is tapped. It keeps no state: the people come in as an input, and a tap goes out as an
 * event.
 */
import { Component, input, output } from '@angular/core';
import { Avatar } from '../../../widgets/avatar/avatar.ts';

interface StripPerson {
  /**
   * Must be unique among the people, because the template tracks them by it.
   */
  readonly key: string;
  readonly name: string;
  readonly picture?: string;
}

/** People with their pictures, side by side. */
@Component({
  selector: 'club-people-strip',
  imports: [Avatar],
  template: `
    <ul class="strip">
      @for (person of people(); track person.key) {
        <li>
          <button type="button" class="card" (click)="tapped.emit()">
            <club-avatar [name]="person.name" [picture]="person.picture" />
            <span>{{ person.name }}</span>
          </button>
        </li>
      }
    </ul>
  `,
  styleUrl: './strip.css',
  styles: `
    :host {
      display: block;
    }

    .card {
      display: grid;
      gap: 8px;
      align-content: start;
      justify-items: center;
      padding: 14px 6px;
      font-size: var(--small);
      text-align: center;
    }

    span {
      display: -webkit-box;
      max-width: 100%;
      overflow: hidden;
      overflow-wrap: anywhere;
      -webkit-box-orient: vertical;
      -webkit-line-clamp: 3;
    }
  `,
})
export class PeopleStrip {
  readonly people = input.required<readonly StripPerson[]>();
  /**
   * Carries no value, so the parent component can't tell from it who was tapped.
   */
  readonly tapped = output();
}
