import { clubSettings } from 'club-settings';
import type { ServiceAddresses } from './club-settings.ts';

/** The service addresses and the parent-club key of this build. */
export class EnvironmentSetupConfiguration implements ServiceAddresses {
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
