import { inject, Injectable } from '@angular/core';
import { clubSettings } from 'club-settings';
import { firstValueFrom } from 'rxjs';
import { InAppBrowser } from '../../../phone/in-app-browser.ts';
import type { PersonKeys } from '../person-record.ts';

/** Lets the page's own button for it close the page, where the page can speak to the app. */
const CLOSE_BY_ITS_BUTTON = `
  var button = document.getElementById('cancel_btn');
  if (button) button.onclick = function () {
    var app = window.webkit && webkit.messageHandlers && webkit.messageHandlers.cordova_iab;
    if (app) app.postMessage(JSON.stringify({ message: 'close' }));
  };`;

/** The platform's page on which members delete their account and those of their children. */
@Injectable({ providedIn: 'root' })
export class AccountDeletion {
  private readonly browser = inject(InAppBrowser);

  /** Shows the page for these people and resolves when it is closed, whatever was done there. */
  async open(member: PersonKeys, memberKeys: readonly string[]): Promise<void> {
    const page = this.browser.open(deletionAddress(member, memberKeys));
    page.loaded.subscribe(() => void page.run(CLOSE_BY_ITS_BUTTON));
    page.messages.subscribe((posted) => {
      if ((posted as { message?: unknown } | null)?.message === 'close') page.close();
    });
    await firstValueFrom(page.closed);
  }
}

/** The page reads the values unescaped. */
function deletionAddress(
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
