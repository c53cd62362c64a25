/*
 * Shows an avatar beside a name, with the projected content under the name. The gender is used
 * only to look up the avatar's picture.
 */
import { Component, computed, input } from '@angular/core';
import { asText } from '../../services/cloud/parse-record.ts';
import { Avatar } from '../avatar/avatar.ts';

/**
 * The keys must match the gender exactly, including lower case.
 */
const pictures: Readonly<Record<string, string>> = {
  male: 'assets/imgs/boy.svg',
  female: 'assets/imgs/girl.svg',
};

/** A family member. Its content goes below the name. */
@Component({
  selector: 'club-person-card',
  imports: [Avatar],
  template: `
    <club-avatar [name]="name()" [picture]="picture()" />
    <span>
      <b>{{ name() }}</b>
      <ng-content />
    </span>
  `,
  styles: `
    :host {
      display: flex;
      gap: 12px;
      align-items: center;
      min-width: 0;
      color: var(--ink-soft);
      font-size: var(--small);
    }

    span {
      min-width: 0;
      overflow-wrap: anywhere;
    }

    b {
      display: -webkit-box;
      overflow: hidden;
      -webkit-box-orient: vertical;
      -webkit-line-clamp: 3;
      color: var(--ink);
      font: var(--text);
      font-weight: 600;
    }
  `,
})
export class PersonCard {
  readonly name = input.required<string>();
  readonly gender = input('', { transform: asText });

  /**
   * 'female' gives the girl's picture. Text without an entry, such as 'Female' or the default '',
   * gives undefined, and the avatar then has only the name to go by.
   */
  protected readonly picture = computed(() => pictures[this.gender()]);
}
