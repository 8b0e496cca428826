import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { analyticsRecord, resetAnalyticsRecord } from '#/platform/doubles/analyticsModule';
import { openedAddresses, refuseAddress, resetAddresses } from '#/platform/doubles/openAddress';
import { ARTICLE_LINK_PREFIX } from '#/platform/environments';
import { Hyperlink } from './Hyperlink';
import { Text } from './Text';

const ARTICLE = `${ARTICLE_LINK_PREFIX}/salt`;
const openEducationDetail = jest.fn();

beforeEach(() => {
  jest.clearAllMocks();
  resetAnalyticsRecord();
  resetAddresses();
});

const tap = (link: string) => act(async () => fireEvent.press(screen.getByText(link)));

test('splits a text into words and links, whose look lies over the text’s own', () => {
  render(
    <Hyperlink linkDefault linkStyle={{ color: 'blue' }}>
      <Text style={{ fontSize: 20 }}>Read https://a.example/x or write to a@b.example.</Text>
    </Hyperlink>,
  );
  const links = screen.getAllByRole('link');
  expect(links.map((link) => link.props.children)).toEqual(['https://a.example/x', 'a@b.example']);
  expect(links[0]).toHaveStyle({ fontSize: 20, color: 'blue' });
  expect(screen.getByText('Read https://a.example/x or write to a@b.example.').props.children).toMatchObject([
    'Read ',
    { type: Text },
    ' or write to ',
    { type: Text },
    '.',
  ]);
});

test('finds links in nested texts and beside other elements', () => {
  render(
    <Hyperlink linkDefault>
      <Text>
        See https://a.example <Text>and https://b.example</Text>
      </Text>
    </Hyperlink>,
  );
  expect(screen.getAllByRole('link')).toHaveLength(2);
});

test('without a handler and a style for links, texts stay as they are', () => {
  render(
    <Hyperlink>
      <Text>https://a.example</Text>
    </Hyperlink>,
  );
  expect(screen.queryAllByRole('link')).toHaveLength(0);
});

test('an own handler gets the address and the text of the link', () => {
  const onPress = jest.fn();
  const onLongPress = jest.fn();
  render(
    <Hyperlink onPress={onPress} onLongPress={onLongPress} linkText={(url) => `<${url}>`}>
      <Text>www.a.example</Text>
    </Hyperlink>,
  );
  fireEvent.press(screen.getByRole('link'));
  fireEvent(screen.getByRole('link'), 'longPress');
  const told = ['https://www.a.example', '<https://www.a.example>'];
  expect([onPress.mock.calls, onLongPress.mock.calls]).toEqual([[told], [told]]);
});

test.each([
  { link: ARTICLE, inside: true },
  { link: ARTICLE.replace('http:', 'HTTP:'), inside: true },
  { link: ARTICLE.replace('articles', 'Articles'), inside: false },
  { link: ARTICLE, hasOpener: false, inside: false },
  { link: 'https://meet.example/1', articleType: 'ONLINE_ACTIVITY', inside: true },
  { link: 'https://meet.example/1', inside: false },
])('opens inside or outside the app: %j', async ({ link, hasOpener = true, articleType, inside }) => {
  render(
    <Hyperlink
      linkDefault
      isOwnMessage={false}
      articleMetaData={{ articleType, thumbnailImageUrl: 'https://a.example/p.png' }}
      openEducationDetail={hasOpener ? openEducationDetail : undefined}
    >
      <Text>{link}</Text>
    </Hyperlink>,
  );
  await tap(link);
  const linkUrl = link.replace('HTTP:', 'http:');
  const bigPictureUrl = 'https://a.example/p.png';
  expect(openedAddresses).toEqual(inside ? [] : [linkUrl]);
  expect(openEducationDetail.mock.calls).toEqual(
    inside ? [[{ linkUrl, redirectKey: 'Chat', bigPictureUrl, title: undefined, articleType }]] : [],
  );
  expect(analyticsRecord.events).toMatchObject([
    { name: 'EVENT_OPENED_AN_ENGAGE_ARTICLE', properties: { isOwnMessage: false, linkUrl, bigPictureUrl } },
  ]);
});

test('the article’s name stands in place of its link; one that no app opens is reported all the same', async () => {
  refuseAddress(ARTICLE);
  render(
    <Hyperlink linkDefault articleMetaData={{ name: 'Less salt' }} openEducationDetail={openEducationDetail}>
      <Text>{`New: ${ARTICLE}`}</Text>
    </Hyperlink>,
  );
  await tap('Less salt');
  expect(analyticsRecord.events).toMatchObject([{ properties: { linkUrl: ARTICLE, title: 'Less salt' } }]);
  expect(openEducationDetail).not.toHaveBeenCalled();
  expect(openedAddresses).toEqual([]);
});

test('a link is never its whole text: an iPhone would press it where it was before the page was scrolled', () => {
  render(
    <Hyperlink linkDefault>
      <Text testID="message">https://a.example</Text>
    </Hyperlink>,
  );
  expect(screen.getAllByTestId('message')[0].props.children).toMatchObject([{ type: Text }, ' ']);
});
