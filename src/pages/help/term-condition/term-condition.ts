import { Component } from '@angular/core';
import { terms } from '../../../../settings/terms.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';
import { TermsText } from './terms-text.ts';

/**
 * The club's terms for its website and app. They are built into the app, not read from the
 * database.
 */
@Component({
  selector: 'club-term-condition',
  imports: [Icon, PageHeader, TermsText],
  templateUrl: './term-condition.html',
  styleUrl: './term-condition.css',
})
export class TermCondition {
  protected readonly terms = terms;
}
