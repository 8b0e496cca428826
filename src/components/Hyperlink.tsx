import { Children, cloneElement, isValidElement, type ReactElement, type ReactNode } from 'react';
import {
  Text as PlatformText,
  type StyleProp,
  type TextProps,
  type TextStyle,
  View,
  type ViewProps,
} from 'react-native';
import { trackWithProperties } from '#/analytics/client';
import { EVENT_OPENED_AN_ENGAGE_ARTICLE } from '#/analytics/events';
import { ARTICLE_LINK_PREFIX } from '#/platform/environments';
import { canOpenAddress, openAddress } from '#/platform/openAddress';
import { findLinks } from './links';
import { Text } from './Text';

export interface ArticleMetaData {
  name?: string | null;
  thumbnailImageUrl?: string | null;
  articleType?: string | null;
}

export interface ArticleRequest {
  linkUrl: string;
  /** The route that the article page returns to. */
  redirectKey: 'Chat';
  bigPictureUrl?: string | null;
  title?: string | null;
  articleType?: string | null;
}

type LinkHandler = (url: string, text: string) => void;

interface HyperlinkProps extends ViewProps {
  /** Links are reported and opened by the rules of the app; `onPress` is ignored. */
  linkDefault?: boolean;
  linkStyle?: StyleProp<TextStyle>;
  onPress?: LinkHandler;
  onLongPress?: LinkHandler;
  /** What the handlers get as the link's text. */
  linkText?: string | ((url: string) => string);
  /** The article that the text shares: its name stands in place of every link. */
  articleMetaData?: ArticleMetaData | null;
  isOwnMessage?: boolean;
  openEducationDetail?: (request: ArticleRequest) => void;
}

type Look = Pick<HyperlinkProps, 'linkStyle' | 'onPress' | 'onLongPress' | 'linkText'> & { title?: string | null };

type Held = TextProps & { ref?: unknown };

const isText = (element: ReactElement) => element.type === Text || element.type === PlatformText;

/** The whole content, when it is nothing but text. */
function plainText(children: ReactNode): string | null {
  const parts = Children.toArray(children);
  const plain = parts.every((part) => typeof part === 'string' || typeof part === 'number');
  return plain && parts.length > 0 ? parts.join('') : null;
}

/** The text in plain segments and links, or null when it has no link. Links look like the element that held them. */
function split(text: string, { ref, children, ...props }: Held, look: Look): ReactNode[] | null {
  const links = findLinks(text);
  if (links.length === 0) return null;

  const { linkStyle, onPress, onLongPress, linkText, title } = look;
  const segments: ReactNode[] = [];
  let end = 0;
  for (const { start, end: next, text: written, url } of links) {
    if (start > end) segments.push(text.slice(end, start));
    end = next;
    const told = () => (typeof linkText === 'function' ? linkText(url) : (linkText ?? written));
    segments.push(
      <Text
        {...props}
        key={start}
        role="link"
        style={[props.style, linkStyle]}
        onPress={onPress && (() => onPress(url, told()))}
        onLongPress={onLongPress && (() => onLongPress(url, told()))}
      >
        {title || written}
      </Text>,
    );
  }
  // With an iPhone's screen reader, a link that is the whole text is pressed where it was before the page was scrolled.
  return [...segments, text.slice(end) || ' '];
}

function withLinks(node: ReactNode, look: Look): ReactNode {
  if (!isValidElement<Held>(node)) return node;
  if (node.props.children === undefined || typeof node.props.children === 'function') return node;
  const { ref, children, ...props } = node.props;
  const text = isText(node) ? plainText(children) : null;
  if (text !== null) {
    const segments = split(text, props, look);
    return segments ? cloneElement(node, undefined, ...segments) : node;
  }
  const parts = Children.toArray(children).map((child, index) => {
    const segments = typeof child === 'string' ? split(child, props, look) : null;
    return segments ? (
      <Text {...props} key={index}>
        {segments}
      </Text>
    ) : (
      withLinks(child, look)
    );
  });
  return cloneElement(node, undefined, ...parts);
}

/** Makes the web and mail addresses in its texts tappable. */
export function Hyperlink(properties: HyperlinkProps) {
  const { linkDefault, linkStyle, onPress, onLongPress, linkText, ...others } = properties;
  const { articleMetaData, isOwnMessage, openEducationDetail, children, ...container } = others;

  const openLink = async (url: string) => {
    const linkUrl = url.replace(/^[a-z]+:/i, (scheme) => scheme.toLowerCase());
    const canOpen = await canOpenAddress(linkUrl);
    const { thumbnailImageUrl: bigPictureUrl, name: title, articleType } = articleMetaData ?? {};
    trackWithProperties(EVENT_OPENED_AN_ENGAGE_ARTICLE, { isOwnMessage, linkUrl, bigPictureUrl, title });
    if (!canOpen) return;
    if (openEducationDetail && (linkUrl.startsWith(ARTICLE_LINK_PREFIX) || articleType === 'ONLINE_ACTIVITY')) {
      openEducationDetail({ linkUrl, redirectKey: 'Chat', bigPictureUrl, title, articleType });
    } else {
      openAddress(linkUrl).catch((error) => console.log('Hyperlink', error));
    }
  };

  const look = {
    linkStyle,
    onPress: linkDefault ? openLink : onPress,
    onLongPress,
    linkText,
    title: articleMetaData?.name,
  };
  const content = <View {...container}>{children}</View>;
  return look.onPress || onLongPress || linkStyle ? withLinks(content, look) : content;
}
