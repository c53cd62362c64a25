/*
 * Tests the mailbox together with its page, on a real `RecordTree` in memory. Each test gets an
 * empty one, so no messages carry over.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { RecordTree } from '../database/record-tree.ts';
import { mailboxPage } from './mailbox-page.ts';
import { Mailbox } from './mailbox.ts';

describe('Mailbox', () => {
  let database: RecordTree;
  let mailbox: Mailbox;

  beforeEach(() => {
    database = new RecordTree();
    mailbox = new Mailbox(database);
  });

  it('lists messages newest first, also after a restart', () => {
    mailbox.mail({ to: 'parent@club.example', subject: 'Welcome', text: 'Hello' });
    mailbox.push({ to: 'Mia Hartley', subject: 'Junior Tennis', text: 'See you at five' });

    // Copies everything stored into a new tree, as a restart would. The second mailbox knows only
    // what the first one saved.
    const restarted = new Mailbox(new RecordTree(database.read('')));
    expect(restarted.messages()).toMatchObject([
      { kind: 'push', to: 'Mia Hartley', subject: 'Junior Tennis', text: 'See you at five' },
      { kind: 'mail', to: 'parent@club.example', subject: 'Welcome', text: 'Hello' },
    ]);
  });

  it('escapes HTML in messages', async () => {
    // Contains all the characters that `escapeHtml` replaces, both kinds of quotes included.
    const text = `<img src=x onerror="alert('!')"> & more`;
    mailbox.mail({ to: text, subject: text, text });
    const page = await mailboxPage(mailbox).text();
    expect(page).not.toContain('<img');
    // The text is sent as recipient, subject and body. Three escaped copies split the page into
    // four parts, so a missing one would change the length.
    expect(
      page.split('&lt;img src=x onerror=&quot;alert(&#39;!&#39;)&quot;&gt; &amp; more'),
    ).toHaveLength(4);
  });

  it('links to what a message asks for', async () => {
    const action = { label: 'Accept', path: '/invitation/match/mia' };
    mailbox.push({ to: 'Mia Hartley', subject: 'A match', text: 'Tennis', action });
    expect(await mailboxPage(mailbox).text()).toContain(
      '<a href="/invitation/match/mia">Accept</a>',
    );
  });

  it('says that nothing has been sent yet', async () => {
    expect(await mailboxPage(mailbox).text()).toContain('Nothing has been sent yet');
  });
});
