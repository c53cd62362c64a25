/** A question that members often ask. The platform keeps one list for all of its clubs. */
export interface FaqEntry {
  HelpHeader?: string;
  HelpDetails?: string;
  /** Its category. */
  FaqType?: string | number;
  IsEnable?: boolean;
}

export const faqPath = 'Corvantis/HelpSupport/member';

/** Those of the categories, which are joined by commas; without any, all of them. */
export function inCategories(entries: readonly FaqEntry[], categories: string): FaqEntry[] {
  if (!categories) return [...entries];
  const chosen = categories.split(',');
  return entries.filter(({ FaqType }) =>
    typeof FaqType === 'number'
      ? chosen.some((category) => Number(category) === FaqType)
      : FaqType !== undefined && chosen.includes(FaqType),
  );
}

/** Whether the question holds what the member looks for, as it was typed. Blanks alone ask nothing. */
export function matchesSearch({ HelpHeader = '' }: FaqEntry, sought: string): boolean {
  return !sought.trim() || HelpHeader.toLowerCase().includes(sought.toLowerCase());
}
