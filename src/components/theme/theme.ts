import { Dimensions, Platform, StyleSheet, type ViewStyle } from 'react-native';

type SizeClass = 'small' | 'medium' | 'large';
type Dimension = 'width' | 'height';

/** Taken once: the styles of the whole run are made for this window. */
const window = Dimensions.get('window');

const REFERENCE: Record<SizeClass, Record<Dimension, number>> = {
  small: { width: 320, height: 568 },
  medium: { width: 414, height: 736 },
  large: { width: 768, height: 1024 },
};

function sizeClass(width: number): SizeClass {
  if (width <= REFERENCE.small.width) return 'small';
  return width <= REFERENCE.medium.width ? 'medium' : 'large';
}

const size = sizeClass(window.width);

export const Colors = {
  header: '#3177C9',
  mainColor: '#3177C9',
  background: '#EDF0F2',
  active: '#3177C9',
  inactive: '#BBBBBB',
  mainGrandient1: 'rgb(79,174,234)',
  mainGrandient2: 'rgb(88,193,217)',
  mainGrandient3: 'rgb(99,211,217)',
  hsColor: 'rgb(1,175,208)',
  disabledColor: 'rgba(0,0,0,0.2)',
  text: '#2D3238',
  title: '#363B3E',
  bodyText: '#555',
  /** Stands out by 4.5 to 1 on white and on `background`. */
  secondaryText: '#666C73',
  /** Blue words on `background` or `tint`, where `mainColor` is too pale. */
  mainText: '#2563AB',
  /** Behind what is chosen, and behind a blue picture. */
  tint: '#E3EEFA',
  divider: '#E5E5E5',
  /** Glyphs and frames that step back. Too pale for words. */
  faint: '#AAAAAA',
  danger: '#C62828',
  popupGrey: 'rgb(239,239,239)',
  backdrop: 'rgba(0,0,0,0.6)',
};

const fills: ViewStyle = { flex: 1 };
const row: ViewStyle = { flexDirection: 'row' };
const centredAcross: ViewStyle = { alignItems: 'center' };
const centredAlong: ViewStyle = { justifyContent: 'center' };
const centred: ViewStyle = { ...centredAcross, ...centredAlong };

export const DefaultStyles = StyleSheet.create({
  textPoints: { fontSize: 28, lineHeight: 36, color: '#3177C9', fontWeight: '700', textAlign: 'center' },
  textDark: { fontSize: 16, lineHeight: 19, color: '#333', fontWeight: '400' },
  text: { fontSize: 16, lineHeight: 19, color: Colors.bodyText, fontWeight: '400' },
  textLight: { fontSize: 16, lineHeight: 19, color: '#aaa', fontWeight: '400' },
  textWhite: { fontSize: 16, lineHeight: 19, color: '#fff', fontWeight: '400' },
  textBlack: { fontSize: 16, lineHeight: 19, color: '#000', fontWeight: 'bold' },
  textTitle: { fontSize: 16, lineHeight: 22, color: Colors.title, fontWeight: 'bold' },
  textHeader: { fontSize: 20, lineHeight: 28, color: Colors.title, fontWeight: 'bold', textAlign: 'center' },
  textContext: { fontSize: 16, lineHeight: 22, color: Colors.secondaryText, fontWeight: '400' },
  textDescription: { fontSize: 14, lineHeight: 17, color: '#000', fontWeight: '400' },
  textArticleAction: { fontSize: 14, lineHeight: 20, color: Colors.text, fontWeight: '500' },
  textHeader1: { fontSize: 20, lineHeight: 28, color: Colors.text, fontWeight: '700' },
  textHeader2: { fontSize: 20, lineHeight: 28, color: '#4E4C4E', fontWeight: '700' },
  textHeader3: { fontSize: 18, lineHeight: 24, color: '#FFFFFF', fontWeight: '700' },
  textHeader4: { fontSize: 16, lineHeight: 22, color: '#282828', fontWeight: '700' },
  textHeader5: { fontSize: 18, lineHeight: 24, color: '#FFFFFF', fontWeight: '400' },
  textHeader6: { fontSize: 16, lineHeight: 20, color: Colors.text, fontWeight: '700' },
  textContext1: { fontSize: 16, lineHeight: 22, color: Colors.secondaryText, fontWeight: '400' },
  textContext2: { fontSize: 16, lineHeight: 22, color: Colors.secondaryText, fontWeight: '400' },
  textContext3: { fontSize: 16, lineHeight: 22, color: '#FFFFFF', fontWeight: '600', textAlign: 'center' },
  textContext4: { fontSize: 12, lineHeight: 20, fontWeight: '500', textAlign: 'center' },
  textContext5: { fontSize: 16, lineHeight: 22, color: Colors.text, fontWeight: '400' },
  textContext6: { fontSize: 14, lineHeight: 22, color: Colors.text, fontWeight: '400' },
  textSettingDescription: { fontSize: 12, color: Colors.text, fontWeight: '400' },
  resultText: { fontSize: 50, lineHeight: 65, color: '#000000' },
  resultUnit: { fontSize: 18, lineHeight: 65, color: '#AAAAAA' },
  errorMessageTitleText: { fontSize: 20, lineHeight: 24, color: 'rgb(0,0,0)', fontWeight: 'bold', textAlign: 'center' },
  errorMessageDescription: {
    fontSize: 18,
    lineHeight: 24,
    color: Colors.bodyText,
    fontWeight: '400',
    textAlign: 'center',
  },
  orderButtonLabel: { fontSize: 18, lineHeight: 24, color: '#fff', fontWeight: '500', textAlign: 'center' },
  inactiveDateTime: { fontSize: 16, lineHeight: 22, color: '#B5B9BE', fontWeight: '400' },
  activeDateTime: { fontSize: 16, lineHeight: 22, color: Colors.text, fontWeight: '700' },
  walkThroughTitle: { fontSize: 20, lineHeight: 28, color: Colors.title, fontWeight: 'bold', textAlign: 'center' },
  walkThroughContext: { fontSize: 16, lineHeight: 22, color: Colors.title, textAlign: 'center' },

  center: centred,
  rowCenterV: { ...row, ...centredAcross },
  flexCenter: { ...fills, ...centred, backgroundColor: 'rgb(255, 255, 255)' },
  flexCenterV: { ...fills, ...centredAlong },
  flexCenterH: { ...fills, ...centredAcross },
  flexRowCenter: { ...fills, ...row, ...centred },
  flexRowCenterV: { ...fills, ...row, ...centredAcross },
  flexRowCenterH: { ...fills, ...row, ...centredAlong },
  flexRowSpaceBetween: { ...fills, ...row, ...centredAcross, justifyContent: 'space-between' },
  resultCard: {
    ...centredAcross,
    backgroundColor: 'white',
    borderRadius: 6,
    shadowColor: '#000',
    shadowOffset: { width: 0, height: 2 },
    shadowOpacity: 0.16,
    elevation: 2,
  },
  itemBorder: {
    borderWidth: 0.5,
    borderTopColor: 'rgb(223, 223, 223)',
    borderBottomColor: 'rgb(223, 223, 223)',
    borderLeftColor: 'white',
    borderRightColor: 'white',
  },
  errorMessageModalContainer: {
    ...centredAcross,
    width: 280,
    minHeight: 170,
    borderRadius: 20,
    backgroundColor: Colors.popupGrey,
  },
  progressContainer: {
    ...centred,
    width: window.width - 40,
    paddingVertical: 20,
    borderRadius: 8,
    backgroundColor: 'white',
    opacity: 0.9,
    shadowColor: 'rgba(0,0,0,0.16)',
    shadowOffset: { width: 0, height: 3 },
    shadowRadius: 12,
  },
  orderButtonOuterContainer: {
    ...centred,
    marginHorizontal: 20,
    marginBottom: 20,
    minHeight: 50,
    paddingHorizontal: 20,
    backgroundColor: '#3077C9',
    borderRadius: 100,
  },
  orderButtonInnerContainer: {},
  dateTimeSelectorContainer: {
    ...centredAcross,
    justifyContent: 'flex-end',
    width: '100%',
    height: 42,
    backgroundColor: 'white',
    borderRadius: 4,
    borderWidth: 1,
    borderColor: Colors.secondaryText,
    paddingBottom: 10,
  },
  arrhythmiaNormal: { ...centred, width: 25, height: 12, opacity: 0.6 },
  arrhythmiaMedium: { ...centred, width: 38, height: 17, opacity: 0.6, marginRight: 10 },
  arrhythmiaLarge: { ...centred, width: 78, height: 36, opacity: 0.6 },
});

/** Turns a length on the reference phone of the size class into one on this phone. */
export type Scaler = (value: number, options?: { dimension?: Dimension }) => number;

const scale: Scaler = (value, { dimension = 'width' } = {}) =>
  Math.floor((value * window[dimension]) / REFERENCE[size][dimension] + 0.5);

type Builder<T> = (scale: Scaler, colors: typeof Colors) => { [S in SizeClass]?: T };

function forThisPhone<T>(build: Builder<T>, kind: 'styles' | 'props', caller: string): T {
  const sets = build(scale, Colors);
  const chosen = sets[size] ?? sets.medium;
  if (!chosen) {
    throw new Error(`You must provide ${kind} for "medium" size breakpoint while using Theme.${caller}`);
  }
  return chosen;
}

export const createStyleSheet = <T extends StyleSheet.NamedStyles<T>>(build: Builder<T>): T =>
  StyleSheet.create(forThisPhone(build, 'styles', 'createStyleSheet'));

export const createProps = <T>(build: Builder<T>): T => forThisPhone(build, 'props', 'createProps');

export const Theme = {
  size,
  Colors,
  DefaultStyles,
  DefaultProps: { statusBarStyle: 'light-content' as const },
  createStyleSheet,
  createProps,
};

const NOTCHED_PHONES = [812, 844, 852, 896, 926, 932];

/** A phone with a notch. */
export const isIPhoneX =
  Platform.OS === 'ios' && (NOTCHED_PHONES.includes(window.width) || NOTCHED_PHONES.includes(window.height));

/** A small phone. */
export const isIphone8 = () => window.width < 736 && window.height < 736;
