/*
 * Renders the stored messages as one HTML page without scripts. `mailboxPage` reads the messages
 * anew for each call, `messageHtml` turns each into a collapsible block, and `htmlResponse` adds
 * the page around them. Since that function inserts the body as it is, the text of messages has to
 * be escaped here.
 */
import { escapeHtml, htmlResponse } from '../html.ts';
import type { Mailbox, Message } from './mailbox.ts';

/** Lists every email and push notification that the platform would have sent. */
export function mailboxPage(mailbox: Mailbox): Response {
  const messages = mailbox.messages();
  const body = `<header>
<h1>Mailbox</h1>
<a href="/mailbox">Refresh</a>
</header>
<main>
<p class="note">Emails and push notifications from the app arrive here. They never leave this machine.</p>
${messages.length ? messages.map(messageHtml).join('\n') : empty}
</main>`;
  return htmlResponse('Mailbox', styles, body);
}

const empty = `<section class="empty">
<h2>Nothing has been sent yet</h2>
<p>Sign up in the app or ask for a new password, and the email will appear here.</p>
</section>`;

/**
 * The type requires a label for each kind, so a new kind of message fails the type check until it
 * has one.
 */
const kinds: Readonly<Record<Message['kind'], string>> = { mail: 'Email', push: 'Push' };

/**
 * `map` supplies the index. Messages come newest first, so index 0 opens the latest one.
 */
function messageHtml({ kind, to, subject, text, action, sentAt }: Message, index: number): string {
  // The kind doubles as a CSS class, which gives push notifications their own colours. Line breaks
  // in the article count, because its style is `pre-wrap`: the two before the link show as an
  // empty line.
  return `<details${index === 0 ? ' open' : ''}>
<summary>
<span class="kind ${kind}">${kinds[kind]}</span>
<span class="what"><b>${escapeHtml(subject)}</b><span>${escapeHtml(to)}</span></span>
<time datetime="${new Date(sentAt).toISOString()}">${escapeHtml(formatTime(sentAt))}</time>
</summary>
<article>${escapeHtml(text)}${action ? `\n\n<a href="${escapeHtml(action.path)}">${escapeHtml(action.label)}</a>` : ''}</article>
</details>`;
}

/**
 * Shows local time without the year. The `datetime` attribute has the full time in UTC.
 */
function formatTime(time: number): string {
  return new Date(time).toLocaleString('en-GB', {
    day: 'numeric',
    month: 'short',
    hour: '2-digit',
    minute: '2-digit',
  });
}

const styles = `
* { box-sizing: border-box; margin: 0 }
body { background: #f3f6f8; color: #12303f; font: 15px/1.5 system-ui, sans-serif }
header { background: #17445b; color: #fff; display: flex; align-items: center; justify-content: space-between; padding: 8px max(16px, 50vw - 360px) }
h1 { font-size: 20px }
header a { color: inherit; line-height: 44px }
main { max-width: 752px; margin: auto; padding: 16px }
.note, .what span, time { color: #546c7a }
.note { margin-bottom: 16px }
details { background: #fff; border: 1px solid #dfe6ea; border-radius: 14px; margin-bottom: 12px }
summary { display: grid; grid-template-columns: auto 1fr auto; gap: 12px; align-items: center; padding: 14px; cursor: pointer; list-style: none }
summary::-webkit-details-marker { display: none }
.what { display: grid; min-width: 0; overflow-wrap: anywhere }
.kind { min-width: 52px; text-align: center; border-radius: 10px; padding: 2px 8px; font-size: 13px; font-weight: 600; background: #e6f1fa; color: #17588f }
.push { background: #fff4e0; color: #7a4b00 }
time { font-size: 13px; white-space: nowrap }
article { border-top: 1px solid #dfe6ea; padding: 18px; white-space: pre-wrap; overflow-wrap: anywhere }
.empty { text-align: center; padding: 70px 20px; color: #546c7a }
.empty h2 { font-size: 17px; color: #12303f; margin-bottom: 6px }
`;
