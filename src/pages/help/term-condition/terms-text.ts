import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { terms } from '../../../../settings/terms.ts';

/** A text of the terms, in which the names of the club's policies stand out. */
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
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TermsText {
  readonly text = input.required<string>();

  /** Names and the texts between them. */
  protected readonly parts = computed(() =>
    terms.names.reduce<readonly string[]>(
      (parts, name) => parts.flatMap((part) => separated(part, name)),
      [this.text()],
    ),
  );

  protected isName(part: string): boolean {
    return terms.names.includes(part);
  }
}

function separated(text: string, name: string): string[] {
  return text.split(name).flatMap((part, index) => (index ? [name, part] : [part]));
}
