import { inject, Injectable } from '@angular/core';
import { PhoneClipboard } from './clipboard.ts';
import { ExternalLinks } from './external-links.ts';
import { PhoneShare } from './share.ts';

export type SocialApp = 'WhatsApp' | 'Facebook' | 'Twitter' | 'Instagram' | 'Email';

export interface SharedStory {
  /** Only for emails. */
  readonly subject?: string;
  readonly message: string;
  /** Full address of the picture. Without a `link`, the message links to the picture. */
  readonly picture?: string;
  /** Full address of the story's web page. */
  readonly link?: string;
}

/** Opens the chosen app with a story. The member chooses the recipients there. */
@Injectable({ providedIn: 'root' })
export class SocialShare {
  private readonly externalLinks = inject(ExternalLinks);
  private readonly clipboard = inject(PhoneClipboard);
  private readonly shareSheet = inject(PhoneShare);

  /** "copied" means that the member has to paste the story into the app. */
  async share(app: SocialApp, story: SharedStory): Promise<'handed over' | 'copied' | 'failed'> {
    if (app !== 'Instagram') {
      return this.externalLinks.open(shareAddress(app, story)) ? 'handed over' : 'failed';
    }
    // Instagram has no share link. It only accepts stories from the phone's share sheet.
    const { message: text, picture } = story;
    if (await this.shareSheet.share({ text, url: picture || undefined })) return 'handed over';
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

/** Doesn't use `URLSearchParams`, because email apps show its "+" instead of a space. */
function address(app: string, fields: Readonly<Record<string, string>>): string {
  const filled = Object.entries(fields).filter(([, value]) => value);
  return `${app}?${filled.map(([name, value]) => `${name}=${encodeURIComponent(value)}`).join('&')}`;
}
