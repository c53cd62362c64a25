import { inject, Injectable } from '@angular/core';
import { PhoneClipboard } from './clipboard.ts';
import { ExternalLinks } from './external-links.ts';
import { PhoneShare } from './share.ts';

/** Where members share what the club tells. */
export type SocialApp = 'WhatsApp' | 'Facebook' | 'Twitter' | 'Instagram' | 'Email';

export interface SharedStory {
  /** Of a mail; other apps have none. */
  readonly subject?: string;
  readonly message: string;
  /** Full address of its picture, to which the app links where there is no `link`. */
  readonly picture?: string;
  /** Full address of the page that shows it. */
  readonly link?: string;
}

/** Hands a story to the app that the member has chosen, which asks whom it goes to. */
@Injectable({ providedIn: 'root' })
export class SocialShare {
  private readonly externalLinks = inject(ExternalLinks);
  private readonly clipboard = inject(PhoneClipboard);
  private readonly sheet = inject(PhoneShare);

  /** Gives "copied" where the member has to paste the story into the app. */
  async share(app: SocialApp, story: SharedStory): Promise<'handed over' | 'copied' | 'failed'> {
    if (app !== 'Instagram') {
      return this.externalLinks.open(shareAddress(app, story)) ? 'handed over' : 'failed';
    }
    // It takes nothing from an address, only from the phone's own list of apps.
    const { message: text, picture } = story;
    if (await this.sheet.share({ text, ...(picture && { url: picture }) })) return 'handed over';
    return (await this.clipboard.copy(withLink(story))) ? 'copied' : 'failed';
  }
}

function shareAddress(app: Exclude<SocialApp, 'Instagram'>, story: SharedStory): string {
  const { subject = '', message, picture = '', link = picture } = story;
  switch (app) {
    case 'WhatsApp':
      return address('https://wa.me/', { text: withLink(story) });
    case 'Facebook':
      return address('https://www.facebook.com/sharer/sharer.php', { u: link, quote: message });
    case 'Twitter':
      return address('https://twitter.com/intent/tweet', { text: message, url: link });
    case 'Email':
      return address('mailto:', { subject, body: withLink(story) });
  }
}

function withLink({ message, picture, link = picture }: SharedStory): string {
  return [message, link].filter(Boolean).join('\n\n');
}

/** A mail program reads no "+" as a blank. */
function address(app: string, fields: Readonly<Record<string, string>>): string {
  const filled = Object.entries(fields).filter(([, value]) => value);
  return `${app}?${filled.map(([name, value]) => `${name}=${encodeURIComponent(value)}`).join('&')}`;
}
