/** A month of a session that a card is to pay from now on, as the pages hand it to its payment. */
export const squadMonths = {
  PaymentObj: {
    TotalPayable: '34.00',
    Monthly: '24.00',
    extraCharge: '10.00',
    Discount: '0.00',
    setupKey: 'setup',
    PaymentCardType: 'UK Debit',
  },
  Session: {
    $key: 'squad',
    ParentClubKey: 'pc',
    ClubKey: 'riverside',
    CoachKey: 'ben',
    ActivityKey: 'tennis',
  },
  Sessions: [{ MonthKey: 'Mar-2027', MemberKey: 'mia' }],
  Description: 'Squad',
};
