/*
 * Builds the records that describe the parent club itself, along with a second, much smaller club,
 * the platform's own entry, the app version and the currency. The result is a plain object from
 * database path to record, with no dates or other input, so each call gives the same data. The
 * larger constants above the function are parts of the main club's record.
 */
import type { ParentClub, RegistrationType } from '../../src/club/parent-club/parent-club.ts';
import { demoKeys } from './keys.ts';
import { listOf, type DemoRecords, type Stored } from './records.ts';
import { currentTerms, olderTerms } from './terms.ts';

const { parentClub, otherParentClub, platform } = demoKeys;

/**
 * TabBG is the header colour with an alpha of `de`, 222 of 255, so it is about 87% opaque. Change
 * the two together. LoyaltyCardTheme holds colours here, whereas the field of that name on the
 * club's record is a boolean.
 */
const theme = {
  HeaderBG: '#17445b',
  TabBG: '#17445bde',
  TabText: '#f4f4f4',
  LoyaltyCardTheme: { 'bg-color': '#1b6fb5' },
};

/**
 * showAddFamily is a number, unlike the booleans beside it.
 */
const homeScreen = { SessionCount: true, Coach: true, Family: true, showAddFamily: 1 };

/**
 * Label and Value can differ: 'Non Member' goes with 'Nonmember'. Code that compares kinds needs
 * to know which of the two it holds.
 */
const signUpKinds = [
  { Label: 'Club Member', Value: 'Club', IsShow: true },
  { Label: 'Non Member', Value: 'Nonmember', IsShow: true },
  { Label: 'School Member', Value: 'School', IsShow: true },
  { Label: 'Holiday Camp', Value: 'Holiday Camp', IsShow: true },
] satisfies RegistrationType[];

/** The club's name, colours, features, app versions and currency. */
export function clubRecords(): DemoRecords {
  // Both clubs are checked against Stored<ParentClub>, and the second shows how few fields that
  // type requires. Both versions of the terms are stored under their own keys. The version is
  // '1.0.0' in the Android, IOS and AppInfo parts, with no forced update in any of them.
  return {
    [`ParentClub/Type2/${parentClub}`]: {
      ParentClubName: 'QRN',
      ParentClubAppIconURL: '/assets/demo-club/club-icon.svg',
      ParentClubAdminEmailID: 'office@qrn.example',
      ParentClubOrderNoPrefix: 'QRN',
      IsActive: true,
      LandingPageImageURL: '/assets/demo-club/landing.svg',
      SessionDetailsImageUrl: '/assets/demo-club/tennis.svg',
      InboundEmailContent: 'Thank you for enrolling. We look forward to seeing you at the club.',
      ChildcareVoucherInstruction:
        'Pay QRN through your voucher provider and use your child’s name as the reference.',
      ContactPhone: '0118 496 0200',
      Website: 'https://www.qrn.example',
      CorporateAddressFirstLine: '1 Riverside Walk',
      CorporateAddressCity: 'Reading',
      CorporateAddressState: 'Berkshire',
      AboutUs: listOf('About', [
        { AboutUsLine: 'QRN is a racket and multi-sports club for the whole family.' },
        { AboutUsLine: 'We coach at two venues, in local schools and in the school holidays.' },
      ]),
      MemberFAQ: '1,2',
      TermUrl: '/assets/demo-club/terms.html',
      TermsAndConditions: {
        [demoKeys.olderTerms]: olderTerms,
        [demoKeys.terms]: currentTerms,
      },

      Theme: theme,
      LoyaltyCardTheme: true,
      Homebtn: {
        IsEnable: true,
        Icon: '/assets/demo-club/home.svg',
        Component: 'dashboard',
      },
      DashboardView: homeScreen,
      IsChatEnable: true,

      SignupFlow: 1,
      RegistrationTypes: listOf('SignUpKind', signUpKinds),

      Android: {
        VersionSwitchAndroid: true,
        CurrentVersionAndroid: '1.0.0',
        IsForceUpdateAndroid: false,
        appURL: 'https://apps.qrn.example/android',
      },
      IOS: {
        VersionSwitchIOS: true,
        CurrentVersionIOS: '1.0.0',
        IsForceUpdateIOS: false,
        appURL: 'https://apps.qrn.example/ios',
      },
    } satisfies Stored<ParentClub>,
    [`AppInfo/${parentClub}`]: { CurrentVersion: '1.0.0', IsForceUpdate: false },
    [`Currency/Type2/${parentClub}`]: listOf('Currency', [
      { CurrencyCode: 'GBP', CurrencySymbol: '£' },
    ]),

    [`ParentClub/Type2/${otherParentClub}`]: {
      ParentClubName: 'Hilltop Sports',
      ParentClubAppIconURL: '/assets/demo-club/club-icon.svg',
      IsActive: true,
    } satisfies Stored<ParentClub>,
    [`Corvantis/${platform}`]: {
      CompanyName: 'Corvantis',
      WebsiteURL: 'https://www.corvantis.example',
      appURL: 'https://apps.corvantis.example',
    },
  };
}
