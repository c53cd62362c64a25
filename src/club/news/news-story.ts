import type { SharedStory, SocialApp } from '../../phone/social-share.ts';
import { webAddress } from '../../phone/web-address.ts';
import type { NewsItem } from './news-item.ts';

const LEAD_IN = 'Check out the latest news from';

/** What an app gets of a news item: the short ones only its title. */
export function newsStory(item: NewsItem, app: SocialApp): SharedStory {
  const { ParentClubName = '', ImageTitle, ImageDescription = '' } = item;
  return {
    subject: ImageTitle,
    message: messageFor(app, ParentClubName, ImageTitle, ImageDescription),
    picture: webAddress(item.ImageURL),
  };
}

function messageFor(app: SocialApp, club: string, title: string, description: string): string {
  switch (app) {
    case 'WhatsApp':
      return `${LEAD_IN} ${club}\n\n${title}\n\n\n${description}`;
    case 'Email':
      return `${LEAD_IN} ${club}\n\n${description}`;
    default:
      return `#${club}\n\n${title}`;
  }
}
