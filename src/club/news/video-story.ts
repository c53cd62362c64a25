import { safeWebUrl } from '../../phone/safe-web-url.ts';
import type { SharedStory, SocialApp } from '../../phone/social-share.ts';
import type { ClubVideo } from './club-video.ts';
import { storyMessage } from './story-message.ts';
import { sharedVideoPicture } from './video-address.ts';

const LEAD_IN = 'Check out the latest video from';

interface SharedVideo {
  readonly video: ClubVideo;
  /** The address that most apps get. */
  readonly address?: string;
  /** The address that the club entered, for WhatsApp. Undefined if the video has been removed. */
  readonly storedAddress?: string;
}

/** What is shared of a video with this app. */
export function videoStory(shared: SharedVideo, app: SocialApp): SharedStory {
  const { address = '', storedAddress, video } = shared;
  const { ParentClubName: club, VideoTitle: title = '', VideoDescription: description } = video;
  const story = { club, title, description };
  const message = storyMessage(app, LEAD_IN, story);
  const picture = safeWebUrl(sharedVideoPicture(address));
  const link = safeWebUrl(address);
  switch (app) {
    case 'WhatsApp':
      return { subject: title, message, link: safeWebUrl(storedAddress) };
    case 'Email':
      return {
        subject: title,
        message: `${storyMessage(app, `${LEAD_IN} `, story)}\n${link ?? ''}`,
      };
    case 'Instagram':
      return { subject: title, message, picture };
    default:
      return { subject: title, message, picture, link };
  }
}
