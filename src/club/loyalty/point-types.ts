/** What members earn or spend points on, by the code in their history. */
const pointTypes: Readonly<Record<string, string>> = {
  100: 'Term Group Session',
  101: 'Monthly Session',
  102: 'Weekly Session',
  103: 'Holiday Camp',
  104: 'Tournament',
  105: 'School Session',
  106: 'Event',
  107: 'Membership',
  108: 'Special Offer',
  109: 'Others',
  110: 'Loyalty Conversion',
  111: 'Facility Booking',
};

/** Undefined for an unknown code. */
export function pointTypeText(code: number | string): string | undefined {
  return pointTypes[code];
}
