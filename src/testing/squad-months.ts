/** A monthly session to pay by card subscription, as the pages pass it to the payment. */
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
  Sessions: [{ MonthKey: 'Mar-2027', MemberKey: 'mia', Fee: '24.00' }],
  Description: 'Squad',
};

/** The place that the subscription pays for. */
export const squadPlace = {
  IsActive: true,
  MonthlySession: { 'Mar-2027': { AmountPayStatus: 'Due', AmountDue: '24.00' } },
};
