/*
 * Draws two pictures as vectors: the underside of a device with its QR code marked, and a device
 * on its charging cable. Both fill their parent, and the viewBox keeps the proportions, so the
 * parent must give them a size. Later shapes cover earlier ones, so the order of the elements
 * matters.
 */
import Svg, { Circle, G, Path, Rect } from 'react-native-svg';
import { Colors } from '#/components/theme/theme';

/**
 * Shared by both pictures. The mark colour frames the QR code, so that it stands out from the
 * greys.
 */
const INK = { edge: '#C5CAD1', body: '#F8FAFC', shade: '#D5DBE2', foot: '#8A929B', dark: Colors.text, mark: '#F0A81E' };

/** The three corners of a QR code, and enough dots to be taken for one. */
const QrCode = () => (
  <G fill={INK.dark}>
    <Path
      fillRule="evenodd"
      d="M0 0h7v7H0zM1 1v5h5V1zM10 0h7v7h-7zM11 1v5h5V1zM0 10h7v7H0zM1 11v5h5v-5zM2 2h3v3H2zM12 2h3v3h-3zM2 12h3v3H2z"
    />
    <Path d="M8 0h1v2H8zM8 4h1v4H8zM0 8h3v1H0zM4 8h2v1H4zM9 8h3v2H9zM13 8h2v1h-2zM16 8h1v3h-1zM8 11h2v2H8zM11 12h3v1h-3zM15 12h1v3h-1zM8 15h3v2H8zM12 15h2v2h-2z" />
  </G>
);

/** The bottom of a monitor or a scale, with an arrow to its QR code. */
export const QrCodePlace = ({ model }: { model: string }) => {
  // Both bodies are centred on x = 60 of the 120 wide view: 14 + 92 / 2 and 6 + 108 / 2. The feet
  // follow the body, at x = 25 and 95 for RD6 and at 17 and 103 for the others. The label and its
  // code stay put: 17 units scaled by 1.41 make about 24, which leaves 3 on each side within the
  // frame of 30.
  const [x, width] = model === 'RD6' ? [14, 92] : [6, 108];
  return (
    <Svg width="100%" height="100%" viewBox="0 0 120 90">
      <Rect x={x} y={2} width={width} height={82} rx={12} fill={INK.shade} />
      <Rect x={x + 2} y={3} width={width - 4} height={78} rx={11} fill={INK.body} stroke={INK.edge} />
      {[x + 11, x + width - 11].flatMap((cx) =>
        [13, 71].map((cy) => <Circle key={`${cx} ${cy}`} cx={cx} cy={cy} r={4} fill={INK.foot} />),
      )}
      <Rect x={42} y={8} width={36} height={12} rx={3} fill="#E8ECEF" stroke={INK.edge} />
      <Rect x={26} y={25} width={68} height={34} rx={3} fill="white" stroke={INK.edge} />
      <Path d="M62 32h26M62 38h18M62 44h24" stroke={INK.edge} strokeWidth={2.5} strokeLinecap="round" />
      <Rect x={28} y={27} width={30} height={30} rx={3} fill="#FFF3D6" stroke={INK.mark} strokeWidth={1.6} />
      <G transform="translate(31 30) scale(1.41)">
        <QrCode />
      </G>
      <Path
        d="M43 78V64M37 69l6-6 6 6"
        stroke={Colors.mainColor}
        strokeWidth={3}
        strokeLinecap="round"
        strokeLinejoin="round"
        fill="none"
      />
    </Svg>
  );
};

/** A charging head, its cable and a monitor. */
export const ChargingDevice = () => (
  <Svg width="100%" height="100%" viewBox="0 0 160 90">
    <Rect x={92} y={14} width={60} height={62} rx={14} fill={INK.shade} />
    <Rect x={94} y={15} width={56} height={58} rx={13} fill={INK.body} stroke={INK.edge} />
    <Rect x={102} y={23} width={40} height={28} rx={4} fill={INK.dark} />
    <Path d="M124 26l-8 12h6l-2 9 9-13h-6z" fill="#2BBFB3" />
    <Circle cx={122} cy={62} r={5} fill={Colors.mainColor} />
    <Path d="M40 44c16 0 12 30 30 30s10-26 20-26" fill="none" stroke={INK.dark} strokeWidth={3} strokeLinecap="round" />
    <Rect x={84} y={44} width={10} height={8} rx={2} fill={INK.foot} />
    <Path d="M4 38h8M4 50h8" stroke={INK.foot} strokeWidth={3} strokeLinecap="round" />
    <Rect x={11} y={28} width={30} height={32} rx={6} fill="white" stroke={INK.edge} strokeWidth={1.5} />
  </Svg>
);
