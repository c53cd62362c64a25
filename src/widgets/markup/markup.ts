import { computed, Directive, inject, input, SecurityContext } from '@angular/core';
import { DomSanitizer } from '@angular/platform-browser';
import { InAppBrowser } from '../../phone/in-app-browser.ts';

/** Links that open another app on the phone. All others would replace this app. */
const OTHER_APPS = ['mailto:', 'tel:', 'sms:', 'whatsapp:'];

/**
 * Shows a text from the club's records with its formatting, such as tables, pictures and colours.
 * The text can't look like a part of the app, and its links open in the in-app browser.
 */
@Directive({
  selector: '[clubMarkup]',
  host: { class: 'markup', '[innerHTML]': 'safeMarkup()', '(click)': 'openLink($event)' },
})
export class Markup {
  readonly clubMarkup = input.required<string>();

  private readonly browser = inject(InAppBrowser);
  private readonly sanitizer = inject(DomSanitizer);

  /**
   * Angular removes scripts, styles and forms, but keeps what could use the app's own styles. This
   * has to run after Angular, because odd markup can change when it's parsed again.
   */
  protected readonly safeMarkup = computed(() => {
    const markup = this.sanitizer.sanitize(SecurityContext.HTML, this.clubMarkup()) ?? '';
    const template = document.createElement('template');
    // The page's only <h1> names the browser's tab. An <h2> looks the same.
    template.innerHTML = markup.replace(/<(\/?)h1\b/g, '<$1h2');
    for (const dialog of template.content.querySelectorAll('dialog')) dialog.remove();
    for (const element of template.content.querySelectorAll('[class], [role]')) {
      element.removeAttribute('class');
      element.removeAttribute('role');
    }
    // Lets wide tables scroll. With `display: block`, a table could scroll by itself, but Safari might
    // no longer read it out as a table.
    for (const table of template.content.querySelectorAll('table')) {
      const scroller = document.createElement('div');
      scroller.className = 'wide';
      table.replaceWith(scroller);
      scroller.append(table);
    }
    return template.innerHTML;
  });

  protected openLink(event: Event): void {
    const link = (event.target as Element).closest<HTMLAnchorElement>('a[href]');
    if (!link || OTHER_APPS.includes(link.protocol)) return;
    event.preventDefault();
    // Without a name, screen readers read the page's host. The link's text could be misleading.
    this.browser.open(link.getAttribute('href') ?? '');
  }
}
