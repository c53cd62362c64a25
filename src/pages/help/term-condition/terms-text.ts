import { Component, computed, input } from '@angular/core';
import { terms } from '../../../../settings/terms.ts';

/** A text of the terms, with the names of the club's policies highlighted. */
@Component({
  selector: 'club-terms-text',
  template: `@for (part of parts(); track $index) {
    <span [class.name]="isName(part)">{{ part }}</span>
  }`,
  styles: `
    .name {
      color: var(--action);
    }
  `,
})
export class TermsText {
  readonly text = input.required<string>();

  /** Names and the texts between them. */
  protected readonly parts = computed(() =>
    terms.names.reduce<readonly string[]>(
      (parts, name) => parts.flatMap((part) => splitAround(part, name)),
      [this.text()],
    ),
  );

  protected isName(part: string): boolean {
    return terms.names.includes(part);
  }
}

function splitAround(text: string, name: string): string[] {
  return text.split(name).flatMap((part, index) => (index ? [name, part] : [part]));
}
