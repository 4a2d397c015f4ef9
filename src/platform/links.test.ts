/*
 * Tests which addresses are refused before anything is opened, and how mail links are encoded.
 */
import { expect, test } from 'vitest';
import { emailLink, MemoryLinks } from '#/platform/links';
import { ExpectedError } from '#/platform/logs_module';

// URL parsing drops leading spaces and line breaks, so the disguised scripts still show
// `javascript:` as their protocol. The last three do not parse at all without a base address.
test.each([
  'javascript:alert(1)',
  ' JavaScript:alert(1)',
  'java\nscript:alert(1)',
  'data:text/html,<script>alert(1)</script>',
  'file:///etc/passwd',
  'intent://scan/#Intent;end',
  '/settings',
  'not an address',
  '',
])('%j is not opened', address => {
  const links = new MemoryLinks();
  expect(() => links.open(address)).toThrow(ExpectedError);
  expect(links.opened).toEqual([]);
});

test('an e-mail cannot gain recipients through its subject or body', () => {
  const mail = { to: 'help@example.org', subject: 'A & B?', body: 'x&bcc=y@example.org' };
  const url = new URL(emailLink(mail));
  expect(decodeURIComponent(url.pathname)).toBe('help@example.org');
  expect([...url.searchParams]).toEqual([
    ['subject', 'A & B?'],
    ['body', 'x&bcc=y@example.org'],
  ]);
});
