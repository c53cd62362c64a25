/** The parent club's own record, which the platform's administration writes. */
export interface ParentClub {
  ParentClubName?: string;
  ParentClubAppIconURL?: string;
  ParentClubAdminEmailID?: string;
  /** The club's description. Each entry is a paragraph. */
  AboutUs?: Record<string, { AboutUsLine?: string }>;
  ContactPhone?: string;
  /** Includes "https://". */
  Website?: string;
  CorporateAddressFirstLine?: string;
  CorporateAddressCity?: string;
  CorporateAddressState?: string;
  /** Order numbers start with it. */
  ParentClubOrderNoPrefix?: string;
  /** How members pay with a childcare voucher. */
  ChildcareVoucherInstruction?: string;
  /** Fills the club's landing page. Without it, the page shows the venues. */
  LandingPageImageURL?: string;
  /** Picture at the top of the pages about places in school sessions. */
  SessionDetailsImageUrl?: string;
  /** Text of the emails about enrolments. */
  InboundEmailContent?: string;
  Homebtn?: { IsEnable?: boolean; Icon?: string; Component?: string };
  Theme?: {
    HeaderBG: string;
    TabBG: string;
    TabText: string;
    LoyaltyCardTheme?: { 'bg-color'?: string };
  };
  /** Whether the loyalty card has the theme's colour. */
  LoyaltyCardTheme?: unknown;
  /** Whether members chat with each other in the app. */
  IsChatEnable?: boolean | string;
  /**
   * What the home screen shows. If `showAddFamily` is 0, it doesn't ask members to add their
   * family.
   */
  DashboardView?: {
    SessionCount?: boolean;
    Coach?: boolean;
    Family?: boolean;
    showAddFamily?: number;
  };
  TermsAndConditions?: Record<string, Terms>;
  /** URL of the terms that new members accept when they sign up. */
  TermUrl?: string;
  /** 2 selects the one-page sign-up. */
  SignupFlow?: number | string;
  RegistrationTypes?: Record<string, RegistrationType>;
  /** Categories of the questions that members see in the FAQ, joined by commas. */
  MemberFAQ?: string;
  Android?: AndroidVersion;
  IOS?: IOSVersion;
}

export interface RegistrationType {
  Label: string;
  Value: 'Club' | 'Nonmember' | 'School' | 'Holiday Camp';
  IsShow: boolean;
}

export interface Terms {
  Purpose?: { code: number | string };
  IsDelete?: boolean;
  IsSwitchedOn?: boolean;
  Title?: string;
  LegalNotificationText?: string;
  ContentUrl?: string;
  /** 0 shows only the text, 1 only the web page. Without it, both show. */
  termsType?: number;
  Button1Text?: string;
  Button2Text?: string;
}

export interface AndroidVersion {
  VersionSwitchAndroid?: boolean;
  CurrentVersionAndroid?: string | number;
  IsForceUpdateAndroid?: boolean;
  appURL?: string;
}

export interface IOSVersion {
  VersionSwitchIOS?: boolean;
  CurrentVersionIOS?: string | number;
  IsForceUpdateIOS?: boolean;
  appURL?: string;
}

export function parentClubPath(parentClubKey: string): string {
  return `ParentClub/Type2/${parentClubKey}`;
}
