import type jsQR from 'jsqr';
import { useEffect, useEffectEvent, useRef } from 'react';
import type { ReadResult } from './camera';

const PAUSE_BETWEEN_LOOKS = 150;
/** Enough to tell the squares of a code that fills a good part of the picture, and read in a few milliseconds. */
const LONGEST_SIDE = 800;

function readCode(decode: typeof jsQR, video: HTMLVideoElement, canvas: HTMLCanvasElement): ReadResult | null {
  const { videoWidth, videoHeight } = video;
  if (!videoWidth || !videoHeight) return null;
  const scale = Math.min(1, LONGEST_SIDE / Math.max(videoWidth, videoHeight));
  canvas.width = Math.round(videoWidth * scale);
  canvas.height = Math.round(videoHeight * scale);
  const context = canvas.getContext('2d', { willReadFrequently: true })!;
  context.drawImage(video, 0, 0, canvas.width, canvas.height);
  return decode(context.getImageData(0, 0, canvas.width, canvas.height).data, canvas.width, canvas.height);
}

/** Shows the camera in the element and reports each code in sight. Returns the function that releases the camera. */
function startCamera(video: HTMLVideoElement, onRead: (result: ReadResult) => void) {
  const canvas = document.createElement('canvas');
  let stream: MediaStream | null = null;
  let nextLook: ReturnType<typeof setTimeout>;
  let stopped = false;

  const release = () => {
    stopped = true;
    clearTimeout(nextLook);
    for (const track of stream?.getTracks() ?? []) track.stop();
  };

  const look = (decode: typeof jsQR) => {
    const result = readCode(decode, video, canvas);
    if (result?.data) onRead(result);
    nextLook = setTimeout(look, PAUSE_BETWEEN_LOOKS, decode);
  };

  const open = async () => {
    const decoder = import('jsqr');
    stream = await navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment' } });
    const decode = (await decoder).default;
    // The screen may have closed while the patient was asked.
    if (stopped) return release();
    video.srcObject = stream;
    look(decode);
  };
  open().catch((error) => console.log('camera', error));
  return release;
}

export function CodeCamera({ onRead }: { onRead(result: ReadResult): void }) {
  const video = useRef<HTMLVideoElement>(null);
  const report = useEffectEvent(onRead);
  useEffect(() => startCamera(video.current!, (result) => report(result)), []);
  return (
    <video
      ref={video}
      autoPlay
      muted
      playsInline
      style={{ position: 'absolute', width: '100%', height: '100%', objectFit: 'cover' }}
    />
  );
}
