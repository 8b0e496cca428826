import { useEffect, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import type { ArticleMetaData, ArticleRequest } from '#/components/Hyperlink';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { useIsCramped } from '#/components/theme/useIsCramped';
import { getNormalizedURL, getPreview, type LinkPreview, webAddressOf } from '#/features/chat/linkPreview';
import { ARTICLE_LINK_PREFIX } from '#/platform/environments';
import { openAddress } from '#/platform/openAddress';
import { useAppDispatch } from '#/store/useStore';

interface ChatLinkPreviewProps {
  text: string;
  articleMetaData?: ArticleMetaData | null;
  openEducationDetail(article: ArticleRequest): void;
}

/** A card for the first link of a text, with what the linked page says of itself. */
export function ChatLinkPreview({ text, articleMetaData, openEducationDetail }: ChatLinkPreviewProps) {
  const dispatch = useAppDispatch();
  const { f16, f18 } = useFontStyle();
  const isCramped = useIsCramped();
  const [preview, setPreview] = useState<LinkPreview>();
  const link = getNormalizedURL(text);

  useEffect(() => {
    if (link) dispatch(getPreview(link)).then(setPreview, (error) => console.log('LinkPreview error : ', error));
  }, [link, dispatch]);
  if (!link || !preview) return null;

  const isInternalLink = link.startsWith(ARTICLE_LINK_PREFIX);
  const linkTitle = preview.title || link;
  const linkDesc = isInternalLink ? undefined : preview.description;
  const linkImg = preview.images.find((address) => /\.(png|jpe?g)/.test(address));
  const linkFavicon = preview.favicons.at(-1);

  const open = () => {
    const { thumbnailImageUrl: bigPictureUrl, name: title, articleType } = articleMetaData ?? {};
    const article = { linkUrl: link, redirectKey: 'Chat', bigPictureUrl, title } as const;
    if (isInternalLink) openEducationDetail(article);
    else if (articleType === 'ONLINE_ACTIVITY') openEducationDetail({ ...article, articleType });
    else openAddress(webAddressOf(link) ?? link).catch((error) => console.log('LinkPreview error : ', error));
  };

  const picture = linkImg ? (
    <Image
      source={{ uri: linkImg }}
      resizeMode={isInternalLink ? 'cover' : 'contain'}
      style={isInternalLink ? styles.cover : styles.picture}
    />
  ) : (
    linkFavicon && <Image source={{ uri: linkFavicon }} style={styles.favicon} />
  );
  return (
    <TouchableOpacity
      role="link"
      once
      activeOpacity={0.9}
      onPress={open}
      style={[styles.card, isInternalLink ? styles.article : styles.site]}
    >
      {isInternalLink ? <View style={styles.upper}>{picture}</View> : !isCramped && picture}
      <View style={[styles.words, !isInternalLink && styles.beside]}>
        <Text numberOfLines={2} style={[styles.title, f18]}>
          {linkTitle}
        </Text>
        {linkDesc ? (
          <Text numberOfLines={3} style={[styles.description, f16]}>
            {linkDesc}
          </Text>
        ) : null}
      </View>
    </TouchableOpacity>
  );
}

const styles = StyleSheet.create({
  card: { width: 320, maxWidth: '100%', borderRadius: 10, backgroundColor: 'white', overflow: 'hidden' },
  article: { minHeight: 180 },
  site: { flexDirection: 'row', alignItems: 'center', paddingLeft: 8 },
  upper: { alignItems: 'center', justifyContent: 'center', height: 120 },
  cover: { width: '100%', height: '100%' },
  picture: { width: '30%', maxWidth: 110, aspectRatio: 1 },
  favicon: { width: 40, height: 40 },
  words: { padding: 10 },
  beside: { flex: 1 },
  title: { color: Colors.text, fontWeight: 'bold' },
  description: { color: Colors.bodyText },
});
