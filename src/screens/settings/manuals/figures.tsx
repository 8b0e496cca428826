// The manuals' pictures, 200 by 200 units on the same ground as the tutorials', whose figures they are made of.
import type { ReactNode } from 'react';
import { Circle, G, Path, Rect, Text as SvgText } from 'react-native-svg';
import { INK, Limb, Phone, Placed, Sign } from '#/components/illustrations/parts';
import type { DescribedModel } from '#/devices/knowledgeBase';
import { DEVICE_ICONS } from '../../devices/knowledgeBasePictures';
import { JackMeter } from '../../measure/qa7/jackPictures';
import { GreyCap, Lancet, LancetCap, Meter, Pen, PenEnd, Strip, Turn } from '../../measure/qc6/sugarPictures';
import type { MovingScene } from '../../measure/shared/MovingPicture';

interface ArrowProps {
  to: 'left' | 'right' | 'up' | 'down';
  x: number;
  y: number;
}

/**
 * The direction becomes part of the sign's name, so a new direction needs a sign called arrow- and
 * that word.
 */
export const Arrow = ({ to, x, y }: ArrowProps) => <Sign name={`arrow-${to}`} x={x} y={y} size={34} color={INK.teal} />;

/** A tutorial's scene, held still at the end of its movement. */
export const Held = ({ scene: { Ground, Moving, Cover }, children }: { scene: MovingScene; children?: ReactNode }) => (
  <>
    <Ground />
    <Moving />
    {Cover && <Cover />}
    {children}
  </>
);

/**
 * At 1.8 times its size, 100 units of an icon become 180, which with the offset of 10 leaves an
 * equal edge on both sides of the 200.
 */
export const Device = ({ model }: { model: DescribedModel }) => (
  <Placed x={10} y={10} scale={1.8}>
    {DEVICE_ICONS[model]}
  </Placed>
);

/**
 * Both parts take the same point, or they would come apart. The cap is left to the caller, who
 * draws it on the pen or away from it.
 */
const OpenPen = ({ x, y }: { x: number; y: number }) => (
  <>
    <Pen x={x} y={y} />
    <PenEnd x={x} y={y} />
  </>
);

/**
 * The cap has the pen's own x, so it sits on it; removeCap draws it 38 units to the left instead.
 * The turn is in degrees about the middle of the picture, and a negative one goes anticlockwise.
 */
const ClosedPen = ({ turn }: { turn: number }) => (
  <G transform={`rotate(${turn} 100 100)`}>
    <OpenPen x={58} y={100} />
    <GreyCap x={58} y={100} />
  </G>
);

export const lancingDevice = <ClosedPen turn={-55} />;

/**
 * The transforms work from right to left: the lancet is enlarged at its own origin, then turned,
 * then moved to 116, 116. Hence the zeros: an x of 10 would be tripled and turned too, and shift
 * it by about 21 both across and down.
 */
export const lancet = (
  <G transform="translate(116 116) rotate(45) scale(3)">
    <Lancet x={0} y={0} />
    <LancetCap x={0} y={0} />
  </G>
);

/**
 * Drawn at the origin for the same reason as the lancet, then enlarged, turned and moved.
 */
export const testStrip = (
  <G transform="translate(152 48) rotate(45) scale(2.7)">
    <Strip x={0} y={0} />
  </G>
);

/**
 * The pen is at 80 and its cap at 42, so the gap shows the cap pulled off; the arrow above gives
 * the way it went.
 */
export const removeCap = (
  <>
    <OpenPen x={80} y={108} />
    <GreyCap x={42} y={108} />
    <Arrow to="left" x={44} y={66} />
  </>
);

/**
 * What comes later is painted on top, so the lancet stands first and the pen hides the part that
 * is inside it. The cap is 26 units to the left of its lancet, where an equal x would put it on.
 */
export const twistLancetCap = (
  <>
    <Lancet x={72} y={108} />
    <OpenPen x={76} y={108} />
    <LancetCap x={46} y={108} />
    <Turn x={30} y={70} />
  </>
);

/**
 * The finger begins at 220, below the picture's edge at 200, so that its lower end doesn't show.
 * The pale patch runs from 44 to 68, which centres it on the finger's 56.
 */
export const prickFinger = (
  <>
    <Limb d="M56 220V62" color={INK.skin} width={44} />
    <Rect x={44} y={48} width={24} height={26} rx={11} fill="#F6DCC6" />
    <Placed x={100} y={74} scale={0.82}>
      <OpenPen x={0} y={0} />
      <GreyCap x={0} y={0} />
    </Placed>
    <Arrow to="down" x={140} y={36} />
  </>
);

/**
 * The strip comes first, so that the meter covers the part where they overlap.
 */
export const analysingMeter = (
  <Placed x={100} y={130} scale={1.2}>
    <Strip x={0} y={-6} />
    <Meter x={0} y={0} sign="timer-sand" />
  </Placed>
);

/**
 * The height of 108 is that of the battery well, and the radius of 24 leaves a rim of 4 within the
 * well's 28. At x 64 the cell is in the well; at 156 it lies beside it.
 */
const Cell = ({ x, color }: { x: number; color: string }) => (
  <>
    <Circle cx={x} cy={108} r={24} fill={color} />
    <Sign name="plus" x={x} y={108} size={26} color={INK.white} />
  </>
);

/**
 * Here x is the middle. At 64 the cover runs from 34 to 94 and from 76 to 140, and so hides the
 * whole well, which takes 36 to 92 and 80 to 136.
 */
const Cover = ({ x }: { x: number }) => (
  <Rect x={x - 30} y={76} width={60} height={64} rx={16} fill={INK.pale} stroke={INK.grey} strokeWidth={3} />
);

/** The audio-jack meter from behind, with its battery well. */
const MeterBack = ({ children }: { children: ReactNode }) => (
  <>
    <Placed x={-136} y={66} scale={2}>
      <JackMeter y={0} />
    </Placed>
    <Circle cx={64} cy={108} r={28} fill={INK.navy} />
    {children}
  </>
);

/**
 * The cell in the well is coral here and the one that goes in is teal in the next picture, so the
 * colour tells the two apart.
 */
export const openCover = (
  <MeterBack>
    <Cell x={64} color={INK.coral} />
    <Cover x={156} />
    <Arrow to="right" x={156} y={50} />
  </MeterBack>
);

/**
 * The well is left empty for the cell that the arrow sends into it.
 */
export const changeBattery = (
  <MeterBack>
    <Cell x={156} color={INK.teal} />
    <Arrow to="left" x={156} y={56} />
  </MeterBack>
);

/**
 * No cell is drawn, as the cover would hide it.
 */
export const closeCover = (
  <MeterBack>
    <Cover x={64} />
    <Arrow to="left" x={146} y={108} />
  </MeterBack>
);

/**
 * The toes' height follows from their distance to the middle: at -10, -3, 4 and 11 they lie at
 * about 101.3, 99, 99.3 and 101.7, a slight arch.
 */
const Foot = ({ x }: { x: number }) => (
  <>
    <Limb d={`M${x} 116v42`} color={INK.skin} width={26} />
    {[-10, -3, 4, 11].map((offset) => (
      <Circle key={offset} cx={x + offset} cy={98 + Math.abs(offset) / 3} r={4.5} fill={INK.skin} />
    ))}
  </>
);

/** Bare feet on the scale; the sign tells what it is doing. */
export const OnScale = ({ sign }: { sign?: string }) => (
  <>
    <Device model="WL4" />
    <Foot x={64} />
    <Foot x={136} />
    {sign && (
      <>
        <Circle cx={32} cy={34} r={22} fill={INK.blue} />
        <Sign name={sign} x={32} y={34} size={28} color={INK.white} />
      </>
    )}
  </>
);

/** What lies on the phone's screen has 96 by 170 units. It holds no words, so it serves every language. */
const OnPhone = ({ children }: { children: ReactNode }) => (
  <>
    <Phone x={46} y={8} width={108} height={184} />
    <Placed x={52} y={15}>
      <Path d="M0 18V8a9 9 0 0 1 9-9h78a9 9 0 0 1 9 9v10z" fill={INK.blue} />
      {children}
    </Placed>
  </>
);

/**
 * Lines that stand for text. Each M in the path starts another: M12 96h60 is one from 12 to 72 at
 * height 96.
 */
const Words = ({ d }: { d: string }) => <Limb d={d} color={INK.grey} width={4} />;

/**
 * The fingertip starts 3 to the right of the point and 6 below it, and the hand follows down to
 * the right. It must be drawn after whatever it touches, or that would cover it.
 */
const Tap = ({ x, y }: { x: number; y: number }) => (
  <>
    <Limb d={`M${x + 3} ${y + 6}l14 26`} color={INK.skin} width={13} />
    <Limb d={`M${x + 24} ${y + 34}l22 40`} color={INK.skin} width={32} />
  </>
);

/**
 * Takes the heights 132 to 156 of the screen, so what lies above must end before that. A list's
 * rows are at 42, 74 and 106; a fourth, at 138, would run into the button.
 */
const Button = ({ sign, tapped }: { sign: string; tapped?: boolean }) => (
  <>
    <Rect x={10} y={132} width={76} height={24} rx={12} fill={INK.blue} />
    <Sign name={sign} x={44} y={144} size={18} color={INK.white} />
    {tapped && <Tap x={68} y={142} />}
  </>
);

/**
 * The finger comes last and points close to the play sign: 72, 56 against 68, 52.
 */
export const HomeScreen = ({ vital }: { vital: string }) => (
  <OnPhone>
    <Rect x={7} y={30} width={82} height={44} rx={8} fill={INK.mist} />
    <Sign name={vital} x={27} y={52} size={30} color={INK.blue} />
    <Sign name="play-circle" x={68} y={52} size={28} color={INK.teal} />
    <Words d="M12 96h60M12 110h40M12 134h60M12 148h40" />
    <Tap x={72} y={56} />
  </OnPhone>
);

/** A large sign, and the button that goes on from there. */
export const StatusScreen = ({ sign, button }: { sign: string; button?: string }) => (
  <OnPhone>
    <Circle cx={48} cy={66} r={32} fill={INK.mist} stroke={INK.teal} strokeWidth={4} />
    <Sign name={sign} x={48} y={66} size={38} color={INK.blue} />
    <Words d="M24 114h48" />
    {button && <Button sign={button} tapped />}
  </OnPhone>
);

/**
 * Centred on 48, half of the screen's 96 units. In SVG the y of a text is its baseline, not its
 * middle, which is why the pulse gets 141 and the heart beside it 134.
 */
const Figure = ({ y, size, text }: { y: number; size: number; text: string }) => (
  <SvgText x={48} y={y} fontSize={size} fontFamily="sans-serif" fontWeight="bold" fill={INK.navy} textAnchor="middle">
    {text}
  </SvgText>
);

/**
 * The bars begin at 11, 36 and 61, and the last ends at 85, so 11 units stay free on either side.
 * The colours serve as keys and must differ.
 */
const Ranges = ({ y }: { y: number }) =>
  [INK.sun, INK.teal, INK.coral].map((color, index) => (
    <Rect key={color} x={11 + 25 * index} y={y} width={24} height={7} rx={3} fill={color} />
  ));

/**
 * A value of more than four characters gets smaller figures to fit the width: '118/76' has size
 * 23, '78.4' and '104' have 32. Without a pulse, lines of text fill its place.
 */
export const ResultScreen = ({ vital, value, pulse }: { vital: string; value: string; pulse?: string }) => (
  <OnPhone>
    <Sign name={vital} x={48} y={42} size={28} color={INK.blue} />
    <Figure y={88} size={value.length > 4 ? 23 : 32} text={value} />
    <Ranges y={102} />
    {pulse ? (
      <>
        <Sign name="heart" x={24} y={134} size={18} color={INK.coral} />
        <Figure y={141} size={20} text={pulse} />
      </>
    ) : (
      <Words d="M16 130h64M28 144h40" />
    )}
  </OnPhone>
);

/**
 * The negative x puts the arrow outside the screen, to the left of the phone, where it shows the
 * way to scroll without covering a row.
 */
export const detailsScreen = (
  <OnPhone>
    {[34, 76, 118].map((y) => (
      <G key={y}>
        <Words d={`M13 ${y}h36`} />
        <Ranges y={y + 10} />
      </G>
    ))}
    <Arrow to="down" x={-24} y={86} />
  </OnPhone>
);

/**
 * The sheet ends at 118, which leaves 14 units above the button.
 */
export const notesScreen = (
  <OnPhone>
    <Rect x={8} y={30} width={80} height={88} rx={6} fill={INK.pale} />
    <Words d="M18 46h58M18 60h58M18 74h30" />
    <Sign name="pencil" x={66} y={92} size={30} color={INK.blue} />
    <Button sign="iconcheck" tapped />
  </OnPhone>
);

/** Rows to tick, each with its sign. */
export const ListScreen = ({ rows, button }: { rows: [sign: string, ticked: boolean][]; button: string }) => (
  <OnPhone>
    {rows.map(([sign, ticked], index) => (
      <Placed key={index} x={0} y={42 + 32 * index}>
        <Sign name={sign} x={17} y={0} size={20} color={INK.blue} />
        <Words d="M34 0h26" />
        <Sign
          name={ticked ? 'checkbox-marked' : 'checkbox-blank-outline'}
          x={78}
          y={0}
          size={20}
          color={ticked ? INK.teal : INK.grey}
        />
      </Placed>
    ))}
    <Button sign={button} />
  </OnPhone>
);
