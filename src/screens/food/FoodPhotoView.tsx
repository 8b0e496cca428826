import { type ReactNode, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { KeyboardSpacer } from '#/components/inputs/KeyboardSpacer';
import { ScrollView } from '#/components/ScrollView';
import { useAppState } from '#/store/useStore';
import { MealPicture } from './mealParts';

const HEIGHT = 250;

/** A meal's picture, and a form that slides over it. The form's end is in view at first, and over a keyboard. */
export function FoodPhotoView({ uri, children }: { uri?: string; children: ReactNode }) {
  const { bottom } = useSafeAreaInsets();
  const scroll = useRef<ScrollView>(null);
  const isKeyboardUp = useAppState(({ keyboard }) => keyboard.keyboardVisible && !keyboard.animating);
  useEffect(() => {
    const timer = setTimeout(() => scroll.current?.scrollToEnd({ animated: true }), isKeyboardUp ? 1 : 50);
    return () => clearTimeout(timer);
  }, [isKeyboardUp]);
  return (
    <View style={styles.page}>
      <MealPicture uri={uri} style={styles.picture} />
      <ScrollView ref={scroll} alwaysBounceVertical={false} contentContainerStyle={styles.content}>
        <View style={[styles.form, { paddingBottom: 20 + bottom }]}>{children}</View>
        <KeyboardSpacer />
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'white' },
  picture: { position: 'absolute', width: '100%', height: HEIGHT },
  content: { flexGrow: 1, paddingTop: HEIGHT },
  form: { flexGrow: 1, gap: 16, padding: 20, backgroundColor: 'white' },
});
