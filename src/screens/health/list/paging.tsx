import { useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { Spinner } from '#/components/loading/Spinner';
import { Text, TouchableOpacity } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useFontStyle } from '#/components/theme/useFontStyle';
import { t } from '#/i18n/translator';

/** Lists tell many times that their end is near. */
const END_PAUSE = 500;

interface Paging {
  /** Of what the list shows. */
  count: number;
  /** A page is on its way, the first or a further one: no other is asked for meanwhile. */
  loading: boolean;
  loadMoreError: unknown;
  loadMore: () => void;
}

/** Asks for further readings at the end of the list. */
export function usePaging({ count, loading, loadMoreError, loadMore }: Paging) {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  const countBefore = useRef<number>(undefined);
  const ask = () => {
    countBefore.current = count;
    loadMore();
  };
  const askAgain = useEffectEvent(() => {
    if (!loadMoreError && countBefore.current === count) ask();
    else countBefore.current = undefined;
  });
  // A page may hold nothing for this list; the list then doesn't tell its end anew.
  useEffect(() => {
    if (!loading) askAgain();
  }, [loading]);

  const onEndReached = () => {
    if (loadMoreError) return;
    clearTimeout(timer.current);
    timer.current = setTimeout(ask, END_PAUSE);
  };
  return { onEndReached, ask };
}

interface ListEndProps {
  loadingMore: boolean;
  failed: boolean;
  onRetry: () => void;
}

export const ListEnd = ({ loadingMore, failed, onRetry }: ListEndProps) => {
  const { f16 } = useFontStyle();
  return (
    <View style={styles.end}>
      {loadingMore && <Spinner />}
      {failed && (
        <TouchableOpacity role="button" onPress={onRetry}>
          <Text style={[styles.retry, f16]}>{t('Load more failed')}</Text>
        </TouchableOpacity>
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  end: { height: 100, alignItems: 'center', paddingTop: 20 },
  retry: { color: Colors.mainColor, fontWeight: 'bold' },
});
