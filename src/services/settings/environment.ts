import { clubSettings } from 'club-settings';
import type { Environment } from './club-settings.ts';

/** The build sets this to true with `--configuration development`. */
declare const isForDevelopment: boolean;

/** The production or the development values of the club's settings. */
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
    const values = isProduction ? clubSettings.production : clubSettings.development;
    this.EmailUrl = values.EmailUrl;
    this.AppEngineUrl = values.AppEngineUrl;
    this.PypalConfigType = values.PypalConfigType;
    this.ParentClubKey = values.ParentClubKey;
    this.nodeURL = values.nodeURL;
    this.nestURL = values.nestURL;
    this.apikey_url = values.apikey_url;
    this.group_sessionsUrl = values.group_sessionsUrl;
    this.stripePayementUrl = values.stripePayementUrl;
  }
}

export const environment = new EnvironmentSetupConfiguration(!isForDevelopment);
