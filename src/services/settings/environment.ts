import { clubSettings } from 'club-settings';
import type { Environment } from './club-settings.ts';

/** Filled in by the build; true with `--configuration development`. */
declare const isForDevelopment: boolean;

/** One of the two sets of service addresses that a club names. */
class EnvironmentSetupConfiguration implements Environment {
  readonly EmailUrl: string;
  readonly AppEngineUrl: string;
  readonly PypalConfigType: string;
  readonly ParentClubKey: string;
  readonly nodeURL: string;
  readonly nestURL: string;
  readonly apikey_url: string;
  readonly group_sessionsUrl: string;
  readonly stripePayementUrl: string;

  constructor(isProduction: boolean) {
    const chosen = isProduction ? clubSettings.production : clubSettings.development;
    this.EmailUrl = chosen.EmailUrl;
    this.AppEngineUrl = chosen.AppEngineUrl;
    this.PypalConfigType = chosen.PypalConfigType;
    this.ParentClubKey = chosen.ParentClubKey;
    this.nodeURL = chosen.nodeURL;
    this.nestURL = chosen.nestURL;
    this.apikey_url = chosen.apikey_url;
    this.group_sessionsUrl = chosen.group_sessionsUrl;
    this.stripePayementUrl = chosen.stripePayementUrl;
  }
}

/** The set that this build of the app uses. */
export const environment = new EnvironmentSetupConfiguration(!isForDevelopment);
