/*
 * Serves both steps of deleting accounts: GET names the people and asks, POST deletes them. The
 * form has no `action`, so it posts to the address of the page itself, and `remove` finds the same
 * query parameters that `confirm` used.
 */
import { styles } from '../card-page/styles.ts';
import { escapeHtml, htmlResponse } from '../html.ts';
import type { Endpoint, Endpoints } from './endpoint.ts';
import { fieldsOf, textOf } from './fields.ts';
import { clubName, memberName, payerFor } from './people.ts';

/** Asks for confirmation. The app closes the page when the member taps `cancel_btn`. */
const confirm: Endpoint = ({ query }, { database }) => {
  const parentClub = query.get('ParentClubKey') ?? '';
  const members = membersIn(query);
  const names = members.map(
    (key) => `<li>${escapeHtml(memberName(database, parentClub, key))}</li>`,
  );
  const [first = ''] = members;
  // Only the first key decides the wording: "your" if that member is their own payer, otherwise
  // "your child's".
  const isOwn = payerFor(database, parentClub, first) === first;
  return page(`
<h2>Delete ${isOwn ? 'your' : "your child's"} account?</h2>
<p>This can't be undone. ${escapeHtml(clubName(database, parentClub))} will delete all records of:</p>
<ul>${names.join('\n')}</ul><br>
<form method="post">
<button class="danger" type="submit">Delete</button>
<a class="give-up" id="cancel_btn" role="button" href="#">Cancel</a>
</form>`);
};

/** Deletes the people's records, the copies in their parents' records, and their logins. */
const remove: Endpoint = ({ query }, { database }) => {
  const parentClub = query.get('ParentClubKey') ?? '';
  const members = membersIn(query);
  const roots = [
    `Member/${parentClub}/${query.get('ClubKey')}`,
    `SchoolMember/${parentClub}`,
    `HolidayCampMember/${parentClub}`,
  ];
  for (const root of roots) {
    for (const member of members) {
      // The parent's key has to be read before the member's record is cleared below, or the copy
      // under `FamilyMember` could no longer be found.
      const parent = textOf(fieldsOf(database.read(`${root}/${member}`))['ParentKey']);
      if (parent) database.write(`${root}/${parent}/FamilyMember/${member}`, null);
      database.write(`${root}/${member}`, null);
    }
  }
  const logins = `User/Member/${parentClub}`;
  for (const [key, login] of Object.entries(fieldsOf(database.read(logins)))) {
    const people = Object.values(fieldsOf(fieldsOf(login)['UserInfo'])).map(fieldsOf);
    // One match is enough to delete the whole login, whichever of its `UserInfo` entries holds the
    // member's key.
    if (people.some(({ MemberKey }) => members.includes(textOf(MemberKey)))) {
      database.write(`${logins}/${key}`, null);
    }
  }
  return page(`
<h2>Account deleted</h2>
<a class="button" id="cancel_btn" role="button" href="#">Close</a>`);
};

function membersIn(query: URLSearchParams): string[] {
  // Dropping empty parts turns "a,,b" into two keys and a missing parameter into none. An empty
  // key would otherwise become part of the paths that `remove` clears.
  return (query.get('MemberKeys') ?? '').split(',').filter(Boolean);
}

function page(content: string): Response {
  return htmlResponse('Delete account', styles, `<main><section>${content}</section></main>`);
}

export const accountDeletion: Endpoints = { 'GET /': confirm, 'POST /': remove };
