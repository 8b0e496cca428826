import { findLinks } from './links';

test.each<[text: string, ...links: [text: string, url: string][]]>([
  ['Take 2.5 mg.Then rest, e.g. at noon...'],
  ['Open http:// or call 800.555.0142'],
  ['See https://a.example/x?y=1#z.', ['https://a.example/x?y=1#z', 'https://a.example/x?y=1#z']],
  ['(see https://a.example/b_(c))', ['https://a.example/b_(c)', 'https://a.example/b_(c)']],
  ['HTTPS://A.example/B, then', ['HTTPS://A.example/B', 'HTTPS://A.example/B']],
  ['请看https://a.example/x。谢谢', ['https://a.example/x', 'https://a.example/x']],
  ['https://a.example/infección hoy', ['https://a.example/infección', 'https://a.example/infección']],
  [
    'www.halvora.example/a and cdc.gov!',
    ['www.halvora.example/a', 'https://www.halvora.example/a'],
    ['cdc.gov', 'https://cdc.gov'],
  ],
  ['Write to Ann.Lee@clinic.example.', ['Ann.Lee@clinic.example', 'mailto:Ann.Lee@clinic.example']],
  ['mailto:a@b.example', ['mailto:a@b.example', 'mailto:a@b.example']],
  ['javascript:alert(1) tel:911 file:///etc/passwd intent://x.com#Intent;end ftp://files.example.com/a'],
])('%s', (text, ...links) => {
  const found = findLinks(text);
  expect(found.map((link) => [link.text, link.url])).toEqual(links);
  for (const link of found) expect(text.slice(link.start, link.end)).toBe(link.text);
});

test('a long text without blanks is searched in no time', () => {
  // The processor's time, which doesn't run while other programs have their turn.
  const start = process.cpuUsage();
  findLinks(`${'a.'.repeat(20_000)}!`);
  findLinks(`${'a'.repeat(40_000)}@`);
  findLinks(`https://a.example/${')'.repeat(40_000)}`);
  expect(process.cpuUsage(start).user / 1000).toBeLessThan(1000);
});
