import { inject, Injectable } from '@angular/core';
import { clubSettings } from 'club-settings';
import { firstValueFrom } from 'rxjs';
import { InAppBrowser } from '../../../phone/in-app-browser.ts';
import type { PersonKeys } from '../person-record.ts';

/**
 * Makes the page's Cancel button close the page, if the page can send messages to the app. A browser
 * doesn't run this in pages from other origins. Members then use the Close button above the page.
 */
const CLOSE_ON_CANCEL = `
  var button = document.getElementById('cancel_btn');
  if (button) button.onclick = function () {
    var app = window.webkit && webkit.messageHandlers && webkit.messageHandlers.cordova_iab;
    if (app) app.postMessage(JSON.stringify({ message: 'close' }));
  };`;

/** The platform's page where members delete their own account and their children's. */
@Injectable({ providedIn: 'root' })
export class AccountDeletion {
  private readonly browser = inject(InAppBrowser);

  /** Resolves when the page is closed, whether or not an account was deleted. */
  async open(member: PersonKeys, memberKeys: readonly string[]): Promise<void> {
    const page = this.browser.open(deletionURL(member, memberKeys), 'Delete account');
    page.loaded.subscribe(() => void page.run(CLOSE_ON_CANCEL));
    page.messages.subscribe((data) => {
      if ((data as { message?: unknown } | null)?.message === 'close') page.close();
    });
    await firstValueFrom(page.closed);
  }
}

/** The page doesn't decode its parameters, so they must not be escaped. */
function deletionURL(
  { parentClubKey, clubKey }: PersonKeys,
  memberKeys: readonly string[],
): string {
  const query = [
    `ParentClubKey=${parentClubKey}`,
    `MemberKeys=${memberKeys.join(',')}`,
    "ParentClubId=''",
    "MemberIds=''",
    `ClubKey=${clubKey}`,
    'AppType=1', // the members' app
  ];
  return `${clubSettings.accountDeletionURL}?${query.join('&')}`;
}
