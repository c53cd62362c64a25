/*
 * Builds what is shared of a news item: storyMessage words the text to suit the app, while the
 * subject and the picture are the same whichever app is chosen.
 */
import { safeWebUrl } from '../../phone/safe-web-url.ts';
import type { SharedStory, SocialApp } from '../../phone/social-share.ts';
import type { NewsItem } from './news-item.ts';
import { storyMessage } from './story-message.ts';

/** What is shared of a news item with this app. */
export function newsStory(item: NewsItem, app: SocialApp): SharedStory {
  const { ParentClubName: club, ImageTitle: title, ImageDescription: description } = item;
  return {
    subject: title,
    message: storyMessage(app, 'Check out the latest news from', { club, title, description }),
    picture: safeWebUrl(item.ImageURL),
  };
}
