/*
 * Builds the drawings for faces, hands and figures and gathers them in one table keyed by icon
 * name. Most faces come from face, which joins a mouth to the shared ring, and the hands come from
 * one path builder that takes a position and a finger length. Pieces can be joined as plain
 * strings because each one starts with an absolute move.
 */
import { box, circle, type Drawing, RING } from './shapes';

const EYES = circle(8.8, 10, 1.25) + circle(15.2, 10, 1.25);
/**
 * The mouth is stroked together with the ring, while the eyes are filled. The default replaces
 * only a missing argument, so a face that strokes its eyes passes its own value, as iconFace_Laugh
 * does.
 */
const face = (mouth: string, eyes = EYES): Drawing => ({ line: RING + mouth, fill: eyes });

const SMILE = 'M8 14.3c1 1.5 2.3 2.2 4 2.2s3-.7 4-2.2';
const OPEN_MOUTH = 'M7.7 13.5h8.6a4.3 4.3 0 0 1-8.6 0z';
const SHUT_EYES = 'M7.3 10.3l1.6-1.5 1.6 1.5M13.5 10.3l1.6-1.5 1.6 1.5';

const sad = face('M8.3 16.7c.9-1.3 2.1-2 3.7-2s2.8.7 3.7 2');

/** A hand whose raised finger ends at the given point. */
const hand = (x: number, y: number, finger: number) =>
  `M${x} ${y}a1.9 1.9 0 0 1 1.9 1.9v${finger}l5 .9a3 3 0 0 1 2.4 3.3l-.6 4.4a3.2 3.2 0 0 1-3.2 2.8h-4.6a3.2 3.2 0 0 1-2.4-1.1` +
  `l-3.7-4.3a1.5 1.5 0 0 1 2-2.2l1.3.9v${-finger - 4.7}a1.9 1.9 0 0 1 1.9-1.9z`;

/**
 * The head ends at y 12.3 and the shoulders peak at 15, so strokes two units wide leave 0.7 clear.
 */
const person: Drawing = { line: `${circle(12, 8, 4.3)}M3.8 20.5c.7-3.7 3.9-5.5 8.2-5.5s7.5 1.8 8.2 5.5` };

/** Faces, hands and figures. */
export const PEOPLE: Record<string, Drawing> = {
  iconFace_Party: {
    line: `${circle(12, 14.5, 7)}M8.8 16h6.4a3.2 3.2 0 0 1-6.4 0zM8 8.3L13.5 2l2.8 6.6M18.5 4.5h.01M5.5 5.5h.01M21 8.5h.01`,
    fill: circle(9.5, 12.8, 1.1) + circle(14.5, 12.8, 1.1),
  },
  iconFace_Laugh: face(SHUT_EYES + OPEN_MOUTH, ''),
  iconFace_BigSmile: face(OPEN_MOUTH),
  iconFace_Smile: face(SMILE),
  iconFace_Neutral: face('M8.5 15.5h7'),
  iconFace_Curious: face('M9.5 15.8c1.5-.9 3.3-1 5-.3M13.8 6.8l2.7.5'),
  'emoticon-sad-outline': sad,
  iconFace_Sad: sad,

  point_up: { fill: hand(9.8, 2.8, 5) },
  point_down: { fill: hand(9.8, 2.8, 5), turn: 180 },
  icontap: { fill: hand(10.8, 6.2, 3), line: 'M5.7 10a5.4 5.4 0 1 1 10.2 0' },
  swipe_left: { fill: hand(10.8, 7.5, 2), line: 'M20 3.8H4.5M7.2 1.2L4.5 3.8l2.7 2.6' },

  iconProfile: person,
  account: person,
  'account-plus': { line: `${circle(9.5, 8, 4)}M2.5 20.5c.6-3.6 3.3-5.3 7-5.3s6.4 1.7 7 5.3M19 7v6M16 10h6` },
  iconvirtual: { line: `${box(2.5, 6, 12.5, 12, 2.5)}M15 10.8l6.5-3.5v9.4L15 13.2` },
  iconclinic: { line: `${box(4, 3.5, 16, 17, 2)}M12 7v5M9.5 9.5h5M9.8 20.5v-4.5h4.4v4.5` },
};
