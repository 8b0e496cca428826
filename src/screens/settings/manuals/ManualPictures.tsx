/*
 * Lays out the pictures of one manual step in frames that wrap across the page, or in columns of a
 * fixed height for 'equipment'. The page's width is the window's less both margins, and from it
 * sizeOf works out each frame by the arrangement and the picture's index. Each picture is scaled
 * from its own 200 by 200 units to its frame.
 */
import type { ReactElement } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Svg from 'react-native-svg';
import { INK } from '#/components/illustrations/parts';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import type { Arrangement, Manual } from './manuals';

/**
 * Also the padding of the manual page. Frames are measured from it, so a page with another padding
 * would leave a gap or wrap too early.
 */
export const PAGE_MARGIN = 15;

const GAP = 6;
const BAND = 220;
const LANDSCAPE = 230 / 343;

/** Of the picture at this place in its step, on a page of this width. */
function sizeOf(arrangement: Arrangement, index: number, width: number): [width: number, height: number] {
  // Rounded down so that a row never exceeds the page: at 345 wide, two halves of 169 and a gap
  // take 344, and three thirds of 111 with two gaps take 345.
  const half = Math.floor((width - GAP) / 2);
  const third = Math.floor((width - 2 * GAP) / 3);
  switch (arrangement) {
    case 'equipment':
      // Two full columns, then two pictures stacked in a third: 107 + 6 + 107 = 220.
      return [third, index < 2 ? BAND : (BAND - GAP) / 2];
    case 'framed':
      // The picture is sliced to fill this: at 345 wide it's scaled by 1.725, so only about 128 of
      // its 200 units of height show, from 46 to 174.
      return [width, BAND];
    case 'grid':
      return [half, half];
    case 'threeAcross':
      return [third, third];
    case 'wideAndSquare':
      // Two thirds and the gap between them: at 345 wide, 228 + 6 + 111 fills the row.
      return [index === 0 ? 2 * third + GAP : third, third];
    case 'pair':
      return [half, half * LANDSCAPE];
    default:
      return [width, width * LANDSCAPE];
  }
}

interface ManualPicturesProps {
  arrangement: Arrangement;
  pictures: ReactElement[];
  /** The number on the first picture; without it none has one. */
  firstBadge?: number;
  look: Manual['look'];
}

export function ManualPictures({ arrangement, pictures, firstBadge, look }: ManualPicturesProps) {
  const pageWidth = useWindowDimensions().width - 2 * PAGE_MARGIN;
  return (
    <View aria-hidden style={[styles.pictures, arrangement === 'equipment' && styles.band]}>
      {pictures.map((picture, index) => {
        const [width, height] = sizeOf(arrangement, index, pageWidth);
        return (
          <View key={index} style={[styles.frame, { width, height }]}>
            {/* An arm that reaches over the edge must fill its frame. */}
            <Svg
              width={width}
              height={height}
              viewBox={arrangement === 'framed' ? '0 10 200 200' : '0 0 200 200'}
              preserveAspectRatio={arrangement === 'framed' ? 'xMidYMid slice' : 'xMidYMid meet'}
            >
              {picture}
            </Svg>
            {firstBadge !== undefined && (
              <Text style={[styles.badge, look === 'light' ? styles.left : styles.right]}>{firstBadge + index}</Text>
            )}
          </View>
        );
      })}
    </View>
  );
}

/**
 * A column wraps only within a set height, so without the band's the equipment would stand in one
 * column.
 */
const styles = StyleSheet.create({
  pictures: { flexDirection: 'row', flexWrap: 'wrap', gap: GAP },
  band: { flexDirection: 'column', height: BAND },
  frame: { overflow: 'hidden', borderRadius: 6, backgroundColor: INK.mist },
  badge: {
    position: 'absolute',
    top: 0,
    width: 24,
    color: 'white',
    fontSize: 14,
    lineHeight: 24,
    fontWeight: 'bold',
    textAlign: 'center',
  },
  left: { left: 0, backgroundColor: Colors.mainColor },
  right: { right: 0, backgroundColor: INK.navy },
});
