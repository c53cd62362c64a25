/** The terms and conditions of a club's website and app, as the terms page shows them. */
export interface TermsOfUse {
  readonly clubName: string;
  readonly importantNotice: readonly string[];
  readonly sections: readonly TermsSection[];
  /** The club's other policies and its web address, which stand out in every text. */
  readonly names: readonly string[];
}

/** The page numbers the sections, their paragraphs and the points of a paragraph. */
interface TermsSection {
  readonly heading: string;
  readonly paragraphs: readonly TermsParagraph[];
}

interface TermsParagraph {
  readonly caption?: string;
  readonly text: string;
  /** Printed in red. */
  readonly isWarning?: boolean;
  readonly points?: readonly string[];
}
