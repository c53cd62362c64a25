/*
 * Maps page names to a deep-link segment and a `load` function that gives a promise of the page's
 * module. `startApp` provides the map under the `PAGES` token, so other code can inject it instead
 * of importing it. No page is fetched by building the map: code arrives when someone calls `load`,
 * except for the four modules that are imported here. The name, the segment and the path are
 * separate strings that often differ, so look each one up and don't derive one from another.
 */
import * as login from '../pages/account/login/login.ts';
import * as home from '../pages/home/dashboard/dashboard.ts';
import * as initialloading from '../pages/start/initialloading/initialloading.ts';
import * as tabs from '../pages/start/tabs/tabs.ts';
import type { PageEntry } from '../services/navigation/pages.ts';

/**
 * All pages by the names of their classes. `segment` is the page's part of a deep link. Nearly every
 * visit starts with the pages that are imported above, so their code is in the first bundle. All
 * other code loads when its page first opens.
 *
 * Some names look misspelt, such as `VanuePage`. Keep them: the menus and tabs in the clubs'
 * databases open pages by name.
 */
export const pageRegistry = {
  InitialloadingPage: {
    segment: 'initialloading',
    // `async` wraps the module, which is already in memory, in a promise. So `load` has the same
    // shape here as in the entries that use `import()`, and a caller can await either kind without
    // knowing which it got.
    load: async () => initialloading,
  },
  PopoverPage: {
    segment: 'popover',
    // The path has to stay a literal inside `import()`. Bundlers read it at build time to cut the
    // page into a chunk of its own, and TypeScript uses it to check that the file exists. A path
    // put together from the key or the segment would lose both.
    load: () => import('../pages/start/popover/popover.ts'),
  },
  TabsPage: {
    segment: 'tabs',
    // To make a page like this one load on demand, change `load` and also remove the import at the
    // top. While the static import remains, the module stays in the first bundle, and `import()`
    // would only give back the same module.
    load: async () => tabs,
  },
  AppInfo: {
    segment: 'appinfo',
    // `isPublic` is set on seven entries, from here to `TermCondition`. The rest leave it out
    // instead of setting it to false. `as const` keeps that difference in the types, so code that
    // reads the flag from an arbitrary entry has to treat the entry as a `PageEntry` first.
    load: () => import('../pages/help/app-info/app-info.ts'),
    isPublic: true,
  },
  ForgotPassword: {
    segment: 'forgotpassword',
    // If the chunk can't be downloaded, the promise rejects, and the registry passes that on to
    // the caller of `load`. The four pages that are imported at the top can't fail in this way,
    // since their code has arrived before the registry exists.
    load: () => import('../pages/account/forgot-password/forgot-password.ts'),
    isPublic: true,
  },
  HelpPage: {
    segment: 'helppage',
    // The segment keeps the `page` of the key here, while `HelpSupportPage` has `helpsupport` and
    // `NotePage` has `note`. No rule strips the suffix.
    load: () => import('../pages/help/help-page/help-page.ts'),
    isPublic: true,
  },
  login: {
    segment: 'login',
    // Keys are case-sensitive, and this one starts with a small letter, as do `dashboard`,
    // `payment`, `template`, `user_profile`, `topUpPayment` and `tablebooking`. A lookup of
    // `Login` finds no entry.
    load: async () => login,
    isPublic: true,
  },
  Registration: {
    segment: 'registration',
    load: () => import('../pages/account/registration/registration.ts'),
    isPublic: true,
  },
  Signupflow2Page: {
    segment: 'signupflow2',
    load: () => import('../pages/account/signupflow2/signupflow2.ts'),
    isPublic: true,
  },
  TermCondition: {
    segment: 'termcondition',
    load: () => import('../pages/help/term-condition/term-condition.ts'),
    isPublic: true,
  },
  WalkthroughPage: {
    segment: 'walkthrough',
    // This page has no `isPublic`, although `HelpPage` and `TermCondition` from the same folder
    // do. The flag belongs to the single entry, so moving a page to another folder neither sets
    // nor clears it.
    load: () => import('../pages/help/walkthrough/walkthrough.ts'),
  },
  Attendance: {
    segment: 'attendance',
    load: () => import('../pages/home/attendance/attendance.ts'),
  },
  dashboard: {
    segment: 'dashboard',
    // The module is imported under the name `home`, but menus and links have to use `dashboard`.
    // `DashboardMenu` is a different page with its own chunk.
    load: async () => home,
  },
  DashboardMenu: {
    segment: 'dashboardmenu',
    load: () => import('../pages/home/dashboard-menu/dashboard-menu.ts'),
  },
  MyActivity: {
    segment: 'myactivity',
    load: () => import('../pages/home/my-activity/my-activity.ts'),
  },
  EnroleInSession: {
    segment: 'enroletosession',
    // The key and the path say "in", and the segment says "to": `EnroleInSession` is reached by
    // `enroletosession`. A link made by putting the key in small letters would be
    // `enroleinsession`, which no entry has.
    load: () => import('../pages/sessions/enrole-in-session/enrole-in-session.ts'),
  },
  SessionList: {
    segment: 'sessionlist',
    load: () => import('../pages/sessions/session-list/session-list.ts'),
  },
  SessionListDetails: {
    segment: 'sessiondetails',
    // The segment drops the `list` of the key. It is also the beginning of
    // `sessiondetailsdashboard`, which belongs to `SessionDetialsDashboard`, so a link has to be
    // matched by the whole segment and not by its first letters.
    load: () => import('../pages/sessions/session-list-details/session-list-details.ts'),
  },
  SessionQuery: {
    segment: 'sessionquery',
    load: () => import('../pages/sessions/session-query/session-query.ts'),
  },
  AmendSessionAmount: {
    segment: 'amendsessionamount',
    load: () => import('../pages/enrolment/amend-session-amount/amend-session-amount.ts'),
  },
  PaymentDetailsModal: {
    segment: 'paymentdetailsmodal',
    load: () => import('../pages/enrolment/payment-details-modal/payment-details-modal.ts'),
  },
  SchoolSessionDetialsDashboard: {
    segment: 'schoolsessiondetailsdashboard',
    // The key and the path have `Detials`, the segment has `details`. A wrong path shows up when
    // the code is compiled, but a changed segment is still a valid string, so nothing would report
    // that existing links no longer fit.
    load: () =>
      import('../pages/school/school-session-detials-dashboard/school-session-detials-dashboard.ts'),
  },
  SessionDetialsDashboard: {
    segment: 'sessiondetailsdashboard',
    load: () => import('../pages/enrolment/session-detials-dashboard/session-detials-dashboard.ts'),
  },
  PaidDetails: {
    segment: 'paidDetails',
    // One of two segments with a capital letter. The other is `holidaycampbasketDashboard`.
    // `paiddetails` is a different string, so copy the capital into links.
    load: () => import('../pages/payment/paid-details/paid-details.ts'),
  },
  payment: {
    segment: 'payment',
    load: () => import('../pages/payment/payment/payment.ts'),
  },
  PaymentDetail: {
    segment: 'paymentdetail',
    // Easily confused with `PaymentDetailsModal`, which has an extra `s` and comes from the
    // enrolment folder, and with `HolidayPaymentDetail` and `SchoolSessionPaymentDetail`, which
    // have pages of their own. A mix-up still compiles, because each of these names is a valid
    // key.
    load: () => import('../pages/payment/payment-detail/payment-detail.ts'),
  },
  PaymentStatus: {
    segment: 'paymentstatus',
    load: () => import('../pages/payment/payment-status/payment-status.ts'),
  },
  PayThroughBACS: {
    segment: 'paythroughbacs',
    // Five keys end in these four letters, but not in the same case: this one and
    // `HolidayCampPayThroughBACS` use capitals, while `CourtPaybyBacs`, `TournamentBacs` and
    // `BillPaymentBacs` don't.
    load: () => import('../pages/payment/pay-through-bacs/pay-through-bacs.ts'),
  },
  template: {
    segment: 'template',
    load: () => import('../pages/payment/template/template.ts'),
  },
  WeeklypaymentPage: {
    segment: 'weeklypayment',
    load: () => import('../pages/payment/weeklypayment/weeklypayment.ts'),
  },
  WeeklysesdetailsPage: {
    segment: 'weeklysesdetails',
    // The entries are only roughly in the order of the folders: this page is from `sessions`,
    // though its neighbours are from `payment` and `subscription`. Lookups go by key, so the order
    // has no effect on them.
    load: () => import('../pages/sessions/weeklysesdetails/weeklysesdetails.ts'),
  },
  AddNewCard: {
    segment: 'addnewcard',
    load: () => import('../pages/subscription/add-new-card/add-new-card.ts'),
  },
  ChildcarepaymentPage: {
    segment: 'childcarepayment',
    load: () => import('../pages/payment/childcarepayment/childcarepayment.ts'),
  },
  Monthlypay: {
    segment: 'monthlypay',
    load: () => import('../pages/subscription/monthlypay/monthlypay.ts'),
  },
  MonthlySubscribeDetails: {
    segment: 'monthlysubscribedetail',
    // The segment ends in `detail`, without the `s` that the key and the path have.
    load: () =>
      import('../pages/subscription/monthly-subscribe-details/monthly-subscribe-details.ts'),
  },
  SubscribemonthlySes: {
    segment: 'subscribemonthlyses',
    load: () => import('../pages/subscription/subscribemonthly-ses/subscribemonthly-ses.ts'),
  },
  AddFamilyMember: {
    segment: 'addfamilymember',
    load: () => import('../pages/family/add-family-member/add-family-member.ts'),
  },
  EditFamilyMember: {
    segment: 'editfamilymember',
    load: () => import('../pages/family/edit-family-member/edit-family-member.ts'),
  },
  FamilyMember: {
    segment: 'familymember',
    load: () => import('../pages/family/family-member/family-member.ts'),
  },
  NotePage: {
    segment: 'note',
    load: () => import('../pages/family/note-page/note-page.ts'),
  },
  PaymentHistory: {
    segment: 'paymenthistory',
    load: () => import('../pages/family/payment-history/payment-history.ts'),
  },
  user_profile: {
    segment: 'user',
    // The segment is just `user`, and the key is the only one with an underscore. Neither
    // `userprofile` nor `UserProfile` leads here.
    load: () => import('../pages/account/user-profile/user-profile.ts'),
  },
  AddcardqvkidsPage: {
    segment: 'addcardqvkids',
    // Three pages for adding a card are registered: this one for `kids`, `AddNewCard` for
    // `subscription` and `AddcardmembershipPage` for `membership`. They are separate modules, so a
    // change to one doesn't reach the others by itself.
    load: () => import('../pages/kids/addcardqvkids/addcardqvkids.ts'),
  },
  CardlistPage: {
    segment: 'cardlist',
    load: () => import('../pages/kids/cardlist/cardlist.ts'),
  },
  ConvertPoint: {
    segment: 'convertpoint',
    load: () => import('../pages/wallet/convert-point/convert-point.ts'),
  },
  FamilyCreationSuccess: {
    segment: 'familycreationsuccess',
    load: () => import('../pages/kids/family-creation-success/family-creation-success.ts'),
  },
  LoyaltyProfile: {
    segment: 'loyaltyprofile',
    load: () => import('../pages/wallet/loyalty-profile/loyalty-profile.ts'),
  },
  QvkidspaymentdescriptionPage: {
    segment: 'qvkidspaymentdescription',
    load: () => import('../pages/kids/qvkidspaymentdescription/qvkidspaymentdescription.ts'),
  },
  QvkidspaymentsPage: {
    segment: 'qvkidspayments',
    load: () => import('../pages/kids/qvkidspayments/qvkidspayments.ts'),
  },
  QvkidssettingsPage: {
    segment: 'qvkidssettings',
    load: () => import('../pages/kids/qvkidssettings/qvkidssettings.ts'),
  },
  SubscriptiondetailsPage: {
    segment: 'subscriptiondetails',
    // Not the same page as `SubscribeDetailPage` from the membership folder or
    // `MonthlySubscribeDetails` from the subscription folder. The folder in the path is the
    // quickest way to tell the three apart.
    load: () => import('../pages/kids/subscriptiondetails/subscriptiondetails.ts'),
  },
  topUpPayment: {
    segment: 'topuppayment',
    // The two neighbouring keys write the same words differently: `topUpPayment` has a small `t`
    // and a capital `U`, `TopupWallet` has the reverse. Their segments are both in small letters.
    load: () => import('../pages/wallet/top-up-payment/top-up-payment.ts'),
  },
  TopupWallet: {
    segment: 'topupwallet',
    load: () => import('../pages/wallet/topup-wallet/topup-wallet.ts'),
  },
  AddcardmembershipPage: {
    segment: 'addcardmembership',
    load: () => import('../pages/membership/addcardmembership/addcardmembership.ts'),
  },
  MembershipDescriptionPage: {
    segment: 'membershipdescription',
    load: () => import('../pages/membership/membership-description/membership-description.ts'),
  },
  MembershipdetailsPage: {
    segment: 'membershipdetails',
    load: () => import('../pages/membership/membershipdetails/membershipdetails.ts'),
  },
  MembershipListingPage: {
    segment: 'membershiplisting',
    load: () => import('../pages/membership/membership-listing/membership-listing.ts'),
  },
  MembershipPage: {
    segment: 'memberships',
    // The plural matters. `membership` without the `s` is the segment of the `Membership` entry
    // from the fees folder, near the end of the map. With equal segments, a link couldn't tell the
    // two pages apart.
    load: () => import('../pages/membership/membership-page/membership-page.ts'),
  },
  MembershipPaymentDetailsPage: {
    segment: 'membershippaymentdetails',
    load: () =>
      import('../pages/membership/membership-payment-details/membership-payment-details.ts'),
  },
  MembershipPaymentPage: {
    segment: 'membershippayment',
    load: () => import('../pages/membership/membership-payment/membership-payment.ts'),
  },
  MembershipRenewPage: {
    segment: 'membershiprenew',
    load: () => import('../pages/membership/membership-renew/membership-renew.ts'),
  },
  MonthlymembershipPage: {
    segment: 'monthlymembership',
    load: () => import('../pages/membership/monthlymembership/monthlymembership.ts'),
  },
  QuaterlymembershipPage: {
    segment: 'quaterlymembership',
    // The spelling is the same in the key, the segment and the path, but they aren't equally free
    // to change. The path concerns only this line and the folder, while the segment is part of
    // links that may be kept outside the app.
    load: () => import('../pages/membership/quaterlymembership/quaterlymembership.ts'),
  },
  SubscribeDetailPage: {
    segment: 'subscribedetail',
    load: () => import('../pages/membership/subscribe-detail/subscribe-detail.ts'),
  },
  SubscribemonthlypaymentPage: {
    segment: 'subscribemonthlypayment',
    load: () => import('../pages/membership/subscribemonthlypayment/subscribemonthlypayment.ts'),
  },
  BookedSchoolSessionDetails: {
    segment: 'bookedschoolsessiondetails',
    load: () =>
      import('../pages/school/booked-school-session-details/booked-school-session-details.ts'),
  },
  EnrolledSchoolSession: {
    segment: 'enrolledschoolsession',
    load: () => import('../pages/school/enrolled-school-session/enrolled-school-session.ts'),
  },
  School: {
    segment: 'school',
    load: () => import('../pages/school/school/school.ts'),
  },
  SchoolSessionList: {
    segment: 'schoolsessionlist',
    load: () => import('../pages/school/school-session-list/school-session-list.ts'),
  },
  SchoolSessionPaymentDetail: {
    segment: 'schoolsessionpaymentdetail',
    load: () =>
      import('../pages/school/school-session-payment-detail/school-session-payment-detail.ts'),
  },
  SchoolsessionsPage: {
    segment: 'schoolsessions',
    // A different page from `SchoolSessionList`, whose segment is `schoolsessionlist`. Only the
    // ending separates the two links.
    load: () => import('../pages/school/schoolsessions/schoolsessions.ts'),
  },
  SclChildcarepaymentPage: {
    segment: 'sclchildcarepayment',
    // The school version has the prefix `Scl` in its key and `scl` in its segment. Without the
    // prefix, the name and the link lead to `ChildcarepaymentPage` from the payment folder.
    load: () => import('../pages/school/sclchildcarepayment/sclchildcarepayment.ts'),
  },
  BookedCampDetails: {
    segment: 'bookedcampdetails',
    load: () => import('../pages/holiday-camp/booked-camp-details/booked-camp-details.ts'),
  },
  HolidayCampBasket: {
    segment: 'holidaycampbasket',
    load: () => import('../pages/holiday-camp/holiday-camp-basket/holiday-camp-basket.ts'),
  },
  HolidayCampBasketDashboard: {
    segment: 'holidaycampbasketDashboard',
    load: () =>
      import('../pages/holiday-camp/holiday-camp-basket-dashboard/holiday-camp-basket-dashboard.ts'),
  },
  HolidayCampDetails: {
    segment: 'holidaycampdetails',
    load: () => import('../pages/holiday-camp/holiday-camp-details/holiday-camp-details.ts'),
  },
  HolidayCampList: {
    segment: 'holidaycamplist',
    load: () => import('../pages/holiday-camp/holiday-camp-list/holiday-camp-list.ts'),
  },
  HolidayCampQuery: {
    segment: 'holidaycampquery',
    load: () => import('../pages/holiday-camp/holiday-camp-query/holiday-camp-query.ts'),
  },
  HolidayCampPayThroughBACS: {
    segment: 'holidaycamppaythroughbacs',
    load: () =>
      import('../pages/holiday-camp/holiday-camp-pay-through-bacs/holiday-camp-pay-through-bacs.ts'),
  },
  HolidayPaymentDetail: {
    segment: 'holidaycamppaymentdetail',
    // The segment contains `camp`, but the key and the path don't: `HolidayPaymentDetail` is
    // reached by `holidaycamppaymentdetail`.
    load: () => import('../pages/holiday-camp/holiday-payment-detail/holiday-payment-detail.ts'),
  },
  BookcourtPage: {
    segment: 'bookcourt',
    load: () => import('../pages/court/bookcourt/bookcourt.ts'),
  },
  BookingPage: {
    segment: 'booking',
    load: () => import('../pages/court/booking/booking.ts'),
  },
  ByCourtViewCourt: {
    segment: 'bycourtviewcourt',
    load: () => import('../pages/court/bycourtviewcourt/bycourtviewcourt.ts'),
  },
  CourtbookingpaymentPage: {
    segment: 'courtbookingpayment',
    load: () => import('../pages/court/courtbookingpayment/courtbookingpayment.ts'),
  },
  CourtPaybyBacs: {
    segment: 'courtpaybybacs',
    load: () => import('../pages/court/courtpaybybacs/courtpaybybacs.ts'),
  },
  CourtViewBookingDetails: {
    segment: 'courtviewbookingdetails',
    load: () => import('../pages/court/courtviewbookingdetails/courtviewbookingdetails.ts'),
  },
  CourtViewPayment: {
    segment: 'courtviewpayment',
    load: () => import('../pages/court/courtviewpayment/courtviewpayment.ts'),
  },
  ViewcourthistoryPage: {
    segment: 'viewcourthistory',
    load: () => import('../pages/court/viewcourthistory/viewcourthistory.ts'),
  },
  ViewcourtPage: {
    segment: 'viewcourt',
    load: () => import('../pages/court/viewcourt/viewcourt.ts'),
  },
  tablebooking: {
    segment: 'tablebooking',
    load: () => import('../pages/table/tablebooking/tablebooking.ts'),
  },
  TblbookingdetsPage: {
    segment: 'tblbookingdets',
    load: () => import('../pages/table/tblbookingdets/tblbookingdets.ts'),
  },
  ViewTable: {
    segment: 'viewtable',
    load: () => import('../pages/table/viewtable/viewtable.ts'),
  },
  ViewTablePage: {
    segment: 'newviewcourt',
    // `ViewTablePage` loads the module `newviewcourt` from the table folder and has that as its
    // segment too. `ViewTable`, one entry up, loads `viewtable`. So adding or dropping `Page`
    // opens another page instead of failing, and the segment `viewcourt` belongs to a third one,
    // `ViewcourtPage`.
    load: () => import('../pages/table/newviewcourt/newviewcourt.ts'),
  },
  EventDetailsPage: {
    segment: 'event-details',
    // The only segment with a hyphen. The others join their words, as in `eventfulldets`.
    load: () => import('../pages/event/event-details/event-details.ts'),
  },
  EventfulldetsPage: {
    segment: 'eventfulldets',
    load: () => import('../pages/event/eventfulldets/eventfulldets.ts'),
  },
  EventmemberdetsPage: {
    segment: 'eventmemberdets',
    load: () => import('../pages/event/eventmemberdets/eventmemberdets.ts'),
  },
  EventpaymentPage: {
    segment: 'eventpayment',
    load: () => import('../pages/event/eventpayment/eventpayment.ts'),
  },
  NewsEvents: {
    segment: 'eventsandnews',
    // The key has the two words in the reverse order of the segment and the path.
    // `ShoweventsandnewsPage` below keeps one order in all three.
    load: () => import('../pages/news/eventsandnews/eventsandnews.ts'),
  },
  ShoweventsandnewsPage: {
    segment: 'showeventsandnews',
    load: () => import('../pages/news/showeventsandnews/showeventsandnews.ts'),
  },
  TicketselectionPage: {
    segment: 'ticketselection',
    load: () => import('../pages/event/ticketselection/ticketselection.ts'),
  },
  ContactByMember: {
    segment: 'contactbymember',
    load: () => import('../pages/tournament/contact-by-member/contact-by-member.ts'),
  },
  PaymentTournamentPage: {
    segment: 'paymenttournament',
    load: () => import('../pages/tournament/payment-tournament/payment-tournament.ts'),
  },
  TournamentBacs: {
    segment: 'tournamentbacs',
    load: () => import('../pages/tournament/tournament-bacs/tournament-bacs.ts'),
  },
  TournamentDetailsPage: {
    segment: 'tournamentdetails',
    load: () => import('../pages/tournament/tournament-details/tournament-details.ts'),
  },
  TournamentEnrollPage: {
    segment: 'tournamentenroll',
    load: () => import('../pages/tournament/tournament-enroll/tournament-enroll.ts'),
  },
  TournamentPage: {
    segment: 'tournament',
    load: () => import('../pages/tournament/tournament/tournament.ts'),
  },
  ChallengeDets: {
    segment: 'challengedets',
    load: () => import('../pages/challenge/challengedets/challengedets.ts'),
  },
  CreatematchPage: {
    segment: 'creatematch',
    load: () => import('../pages/match/creatematch/creatematch.ts'),
  },
  MatchdetailsPage: {
    segment: 'matchdetails',
    load: () => import('../pages/match/matchdetails/matchdetails.ts'),
  },
  MatchhistoryPage: {
    segment: 'matchhistory',
    load: () => import('../pages/match/matchhistory/matchhistory.ts'),
  },
  MatchinviteplayersPage: {
    segment: 'matchinviteplayers',
    load: () => import('../pages/match/matchinviteplayers/matchinviteplayers.ts'),
  },
  MatchladderPage: {
    segment: 'matchladder',
    load: () => import('../pages/match/matchladder/matchladder.ts'),
  },
  MatchPage: {
    segment: 'match',
    // `match` is the beginning of several other segments, such as `matchdetails` and `matchtabs`.
    // A search by prefix could therefore stop at the wrong entry.
    load: () => import('../pages/match/match/match.ts'),
  },
  MatchtabsPage: {
    segment: 'matchtabs',
    load: () => import('../pages/match/matchtabs/matchtabs.ts'),
  },
  Performance: {
    segment: 'performance',
    // This page is in the challenge folder, though it stands among the match pages. Search by key,
    // not by position, when looking for its code.
    load: () => import('../pages/challenge/performance/performance.ts'),
  },
  PublishresultPage: {
    segment: 'publishresult',
    load: () => import('../pages/match/publishresult/publishresult.ts'),
  },
  ComposePage: {
    segment: 'compose',
    load: () => import('../pages/help/compose/compose.ts'),
  },
  HelpSupportPage: {
    segment: 'helpsupport',
    load: () => import('../pages/help/help-support/help-support.ts'),
  },
  InboxPage: {
    segment: 'inbox',
    load: () => import('../pages/help/inbox/inbox.ts'),
  },
  MembergroupchatconversationPage: {
    segment: 'membergroupchatconversation',
    load: () => import('../pages/chat/membergroupchatconversation/membergroupchatconversation.ts'),
  },
  MembergroupchatinfoPage: {
    segment: 'membergroupchatinfo',
    load: () => import('../pages/chat/membergroupchatinfo/membergroupchatinfo.ts'),
  },
  MembergroupchatPage: {
    segment: 'membergroupchat',
    // Every call of `load` gives the same module object once the import has succeeded. Variables
    // at the top level of a page's module therefore keep their values when the page is opened
    // again.
    load: () => import('../pages/chat/membergroupchat/membergroupchat.ts'),
  },
  MessageNotification: {
    segment: 'messagenotification',
    load: () => import('../pages/notice/message-notification/message-notification.ts'),
  },
  NotificationCenter: {
    segment: 'notificationcenter',
    load: () => import('../pages/notice/notification-center/notification-center.ts'),
  },
  NotificationDetails: {
    segment: 'notificationdetails',
    load: () => import('../pages/notice/notification-details/notification-details.ts'),
  },
  Notify: {
    segment: 'notify',
    load: () => import('../pages/notice/notify/notify.ts'),
  },
  Sendemail: {
    segment: 'sendemail',
    load: () => import('../pages/coach/sendemail/sendemail.ts'),
  },
  AboutUs: {
    segment: 'aboutus',
    load: () => import('../pages/club/about-us/about-us.ts'),
  },
  BusinessPage: {
    segment: 'business',
    load: () => import('../pages/club/business/business.ts'),
  },
  CoachDetails: {
    segment: 'coachdetails',
    load: () => import('../pages/coach/coach-details/coach-details.ts'),
  },
  CoachEmail: {
    segment: 'coachemail',
    load: () => import('../pages/coach/coach-email/coach-email.ts'),
  },
  CoachList: {
    segment: 'coachlist',
    load: () => import('../pages/coach/coach-list/coach-list.ts'),
  },
  Holiday: {
    segment: 'holiday',
    // Belongs to the club folder and has nothing but the word in common with the `HolidayCamp`
    // entries, which come from `holiday-camp`.
    load: () => import('../pages/club/holiday/holiday.ts'),
  },
  LocationPage: {
    segment: 'location',
    load: () => import('../pages/club/location/location.ts'),
  },
  PartnersPage: {
    segment: 'partners',
    load: () => import('../pages/club/partners/partners.ts'),
  },
  ShowvideofromlistPage: {
    segment: 'showvideofromlist',
    load: () => import('../pages/news/showvideofromlist/showvideofromlist.ts'),
  },
  TeamMember: {
    segment: 'teammember',
    load: () => import('../pages/sessions/team-member/team-member.ts'),
  },
  VanuePage: {
    segment: 'vanue',
    load: () => import('../pages/club/vanue/vanue.ts'),
  },
  VediosPage: {
    segment: 'videomenueslisting',
    // Key and segment share no word here: `VediosPage` is reached by `videomenueslisting`, which
    // is also the name of the folder and the file.
    load: () => import('../pages/news/videomenueslisting/videomenueslisting.ts'),
  },
  ActivityFees: {
    segment: 'activityfees',
    load: () => import('../pages/fees/activity-fees/activity-fees.ts'),
  },
  BillingPage: {
    segment: 'billing',
    load: () => import('../pages/billing/billing/billing.ts'),
  },
  BillPaymentBacs: {
    segment: 'billpaymentbacs',
    load: () => import('../pages/billing/billpaymentbacs/billpaymentbacs.ts'),
  },
  BillPaymentPage: {
    segment: 'billpayment',
    load: () => import('../pages/billing/billpayment/billpayment.ts'),
  },
  Court: {
    segment: 'court',
    // This is the page from the fees folder. The pages from the court folder have longer names,
    // such as `BookcourtPage` and `ViewcourtPage`.
    load: () => import('../pages/fees/court/court.ts'),
  },
  Fees: {
    segment: 'fees',
    load: () => import('../pages/fees/fees/fees.ts'),
  },
  Membership: {
    segment: 'membership',
    load: () => import('../pages/fees/membership/membership.ts'),
  },
  SessionFees: {
    segment: 'sessionfees',
    // `satisfies` checks that an entry fits `PageEntry` but keeps the exact keys in the type,
    // which a plain `Record<string, PageEntry>` annotation would widen to `string`. The compiler
    // also rejects a key that is used twice. It doesn't compare segments, so check by hand that a
    // new one isn't taken.
    load: () => import('../pages/fees/session-fees/session-fees.ts'),
  },
} as const satisfies Record<string, PageEntry>;
