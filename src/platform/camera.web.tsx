import type jsQR from 'jsqr';
import { type RefObject, useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';
import { fetchCodeReader } from './browserWindow.web';
import type { CameraProblem, CodeCameraProps, PhotoCameraProps } from './camera';

const PAUSE_BETWEEN_LOOKS = 150;
const PAUSE_BETWEEN_FETCHES = 2000;
/** Enough to tell the squares of a code that fills a good part of the picture, and read in a few milliseconds. */
const LONGEST_SIDE = 800;

const FOR_CODES = { facingMode: 'environment' };
const FOR_PHOTOS = {
  back: { facingMode: 'environment', width: 1920 },
  front: { facingMode: 'user', width: 1920 },
};

/** What the camera sees now; null before its first picture. */
function snapshot(video: HTMLVideoElement | null, canvas: HTMLCanvasElement, longestSide = Number.POSITIVE_INFINITY) {
  if (!video?.videoWidth || video.readyState < video.HAVE_CURRENT_DATA) return null;
  const scale = Math.min(1, longestSide / Math.max(video.videoWidth, video.videoHeight));
  canvas.width = Math.round(video.videoWidth * scale);
  canvas.height = Math.round(video.videoHeight * scale);
  const context = canvas.getContext('2d', { willReadFrequently: true })!;
  context.drawImage(video, 0, 0, canvas.width, canvas.height);
  return context;
}

/** Shows the camera in the element. Returns the function that releases the camera. */
function startCamera(
  video: HTMLVideoElement,
  wish: MediaTrackConstraints,
  tell: (problem: CameraProblem | null) => void,
) {
  let stream: MediaStream | null = null;
  let stopped = false;

  const release = () => {
    stopped = true;
    for (const track of stream?.getTracks() ?? []) track.stop();
  };

  const open = async () => {
    stream = await navigator.mediaDevices.getUserMedia({ video: wish });
    // The screen may have closed while the patient was asked.
    if (stopped) return release();
    video.srcObject = stream;
    tell(null);
  };
  open().catch((error: Error) => {
    console.log('camera', error);
    if (!stopped) tell(error.name === 'NotAllowedError' ? 'refused' : 'missing');
  });
  return release;
}

interface LivePictureProps extends Pick<CodeCameraProps, 'onProblem'> {
  wish: MediaTrackConstraints;
  video: RefObject<HTMLVideoElement | null>;
}

function LivePicture({ wish, video, onProblem }: LivePictureProps) {
  const tell = useEffectEvent((problem: CameraProblem | null) => onProblem?.(problem));
  useEffect(() => startCamera(video.current!, wish, (problem) => tell(problem)), [video, wish]);
  const transform = wish.facingMode === 'user' ? 'scaleX(-1)' : undefined;
  return (
    <video
      ref={video}
      autoPlay
      muted
      playsInline
      style={{ position: 'absolute', width: '100%', height: '100%', objectFit: 'cover', transform }}
    />
  );
}

/** Reports each code in sight until the returned function is called. */
function watchForCodes(video: HTMLVideoElement, onRead: CodeCameraProps['onRead']) {
  const canvas = document.createElement('canvas');
  let nextLook: ReturnType<typeof setTimeout>;
  let stopped = false;

  const look = (decode: typeof jsQR) => {
    if (stopped) return;
    const pixels = snapshot(video, canvas, LONGEST_SIDE)?.getImageData(0, 0, canvas.width, canvas.height);
    const result = pixels && decode(pixels.data, pixels.width, pixels.height);
    if (result?.data) onRead(result);
    nextLook = setTimeout(look, PAUSE_BETWEEN_LOOKS, decode);
  };
  const begin = () =>
    fetchCodeReader().then(
      (decoder) => look(decoder.default),
      (error) => {
        console.log('camera', error);
        if (!stopped) nextLook = setTimeout(begin, PAUSE_BETWEEN_FETCHES);
      },
    );
  void begin();

  return () => {
    stopped = true;
    clearTimeout(nextLook);
  };
}

export function CodeCamera({ onRead, onProblem }: CodeCameraProps) {
  const video = useRef<HTMLVideoElement>(null);
  const report = useEffectEvent(onRead);
  useEffect(() => watchForCodes(video.current!, (result) => report(result)), []);
  return <LivePicture wish={FOR_CODES} video={video} onProblem={onProblem} />;
}

/** A browser has no flash. */
export function PhotoCamera({ facing, onProblem, ref }: PhotoCameraProps) {
  const video = useRef<HTMLVideoElement>(null);
  useImperativeHandle(ref, () => ({
    capture: async () => {
      const canvas = document.createElement('canvas');
      if (!snapshot(video.current, canvas)) return null;
      // The quality is lowered once, when the picture gets its size.
      const picture = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg'));
      return picture && { uri: URL.createObjectURL(picture), width: canvas.width, height: canvas.height };
    },
  }));
  return <LivePicture wish={FOR_PHOTOS[facing]} video={video} onProblem={onProblem} />;
}
