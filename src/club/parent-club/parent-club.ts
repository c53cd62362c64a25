/** The parent club's own record, which the platform's administration writes. */
export interface ParentClub {
  ParentClubName?: string;
  ParentClubAppIconURL?: string;
  ParentClubAdminEmailID?: string;
  /** What the club tells of itself, a paragraph each. */
  AboutUs?: Record<string, { AboutUsLine?: string }>;
  ContactPhone?: string;
  /** With its "https://". */
  Website?: string;
  CorporateAddressFirstLine?: string;
  CorporateAddressCity?: string;
  CorporateAddressState?: string;
  /** Stands at the front of the order numbers. */
  ParentClubOrderNoPrefix?: string;
  /** How members pay with a childcare voucher. */
  ChildcareVoucherInstruction?: string;
  /** Fills the club's landing page; without it the venues show there. */
  LandingPageImageURL?: string;
  /** Heads the pages about places in school sessions. */
  SessionDetailsImageUrl?: string;
  /** What the mails about enrolments say. */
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
  /** What the home screen shows. 0 switches the add-family prompt off. */
  DashboardView?: {
    SessionCount?: boolean;
    Coach?: boolean;
    Family?: boolean;
    showAddFamily?: number;
  };
  TermsAndConditions?: Record<string, Terms>;
  /** Address of the terms that a new person accepts at the sign-up. */
  TermUrl?: string;
  /** 2 selects the one-page sign-up. */
  SignupFlow?: number | string;
  RegistrationTypes?: Record<string, RegistrationType>;
  /** Types of the help-desk questions that members see, joined by commas. */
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
  /** 0 shows the text only, 1 the page only; missing, both. */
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
