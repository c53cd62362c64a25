/** The terms and conditions of a club's website and app, as the terms page shows them. */
export interface TermsOfUse {
  readonly clubName: string;
  readonly importantNotice: readonly string[];
  readonly sections: readonly TermsSection[];
  /** The club's other policies and its web address. They are highlighted in every text. */
  readonly names: readonly string[];
}

/** The page adds numbers to the sections, their paragraphs and their points. */
interface TermsSection {
  readonly heading: string;
  readonly paragraphs: readonly TermsParagraph[];
}

interface TermsParagraph {
  readonly caption?: string;
  readonly text: string;
  /** Shown in red. */
  readonly isWarning?: boolean;
  readonly points?: readonly string[];
}
