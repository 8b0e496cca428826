import { isOnSite, isWebOrStoreAddress } from './addresses';

test.each([
  ['https://help.example.org/pages/faq', true],
  ['https://es.help.example.org:8443?x=1', true],
  ['https://evil.test/help.example.org', false],
  ['https://evil.test?next=https://help.example.org', false],
  ['https://help.example.org.evil.test/', false],
  ['https://nothelp.example.org/', false],
  ['https://help.example.org@evil.test/', false],
  ['https://evil.test\\.help.example.org/', false],
  ['javascript://help.example.org/%0aalert(1)', false],
])('%s lies on the site: %s', (address, expected) => {
  expect(isOnSite(address, 'https://help.example.org')).toBe(expected);
});

test('only web and store addresses may be opened', () => {
  const allowed = ['https://example.org/a', 'itms-apps://apps.example/id1', 'market://details?id=a'];
  const refused = ['javascript:alert(1)', 'intent://a#Intent;end', 'file:///etc/hosts', 'tel:911', '', null];
  expect([...allowed, ...refused].filter(isWebOrStoreAddress)).toEqual(allowed);
});
