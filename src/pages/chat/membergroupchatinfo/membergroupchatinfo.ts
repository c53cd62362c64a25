import { Component } from '@angular/core';
import { PageHeader } from '../../../widgets/page-header/page-header.ts';

/** Placeholder for a list of a group's members. */
@Component({
  selector: 'club-membergroupchatinfo',
  imports: [PageHeader],
  template: `
    <club-page-header heading="Group Chat Info" [menu]="false" />
    <main>
      <h2>Members</h2>
      <label class="card choice"><span>Awesome Label</span> <input type="checkbox" /></label>
    </main>
  `,
})
export class MembergroupchatinfoPage {}
