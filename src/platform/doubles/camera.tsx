import { useEffect, useEffectEvent, useImperativeHandle } from 'react';
import { View } from 'react-native';
import type { CameraProblem, CodeCameraProps, PhotoCameraProps } from '../camera';
import { makePhoto } from './pictures';

const open = new Set<() => Partial<CodeCameraProps>>();

function useOpenCamera(props: Partial<CodeCameraProps>) {
  const latest = useEffectEvent(() => props);
  useEffect(() => {
    const camera = () => latest();
    open.add(camera);
    return () => {
      open.delete(camera);
    };
  }, []);
}

export function CodeCamera(props: CodeCameraProps) {
  useOpenCamera(props);
  return null;
}

let sideways = false;

/** How the patient holds the phone from now on. */
export const layPhoneOnItsSide = (now: boolean) => {
  sideways = now;
};

/** Its pictures are 3000 wide and 4000 high. That of a phone on its side is so small that a cut shows in its size. */
export function PhotoCamera({ facing, flash, onProblem, ref }: PhotoCameraProps) {
  useOpenCamera({ onProblem });
  const size = sideways ? { width: 1200, height: 900 } : { width: 3000, height: 4000 };
  useImperativeHandle(ref, () => ({ capture: async () => makePhoto(size) }));
  return <View testID={`${facing} camera, flash ${flash}`} />;
}

export const openCameras = () => open.size;

/** A code comes into sight of every open camera. */
export const showCode = (data: string) => {
  for (const camera of open) camera().onRead?.({ data });
};

export const setCameraProblem = (problem: CameraProblem | null) => {
  for (const camera of open) camera().onProblem?.(problem);
};
