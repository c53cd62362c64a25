/** A frequently asked question. The platform has one list for all of its clubs. */
export interface FaqEntry {
  HelpHeader?: string;
  HelpDetails?: string;
  /** Its category, such as "1". */
  FaqType?: string | number;
  IsEnable?: boolean;
}

export const faqPath = 'Corvantis/HelpSupport/member';

/** `categories` are joined by commas. An empty text selects all entries. */
export function inCategories(entries: readonly FaqEntry[], categories: string): FaqEntry[] {
  if (!categories) return [...entries];
  const chosen = categories.split(',');
  return entries.filter(({ FaqType }) =>
    typeof FaqType === 'number'
      ? chosen.some((category) => Number(category) === FaqType)
      : FaqType !== undefined && chosen.includes(FaqType),
  );
}

/**
 * Ignores case, but not blanks: "pay " doesn't find "How do I pay?". Blanks alone find everything.
 */
export function matchesSearch({ HelpHeader = '' }: FaqEntry, search: string): boolean {
  return !search.trim() || HelpHeader.toLowerCase().includes(search.toLowerCase());
}
