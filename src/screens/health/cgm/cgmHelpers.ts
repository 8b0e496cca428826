import { useEffect, useState } from 'react';
import type { CgmReading, CgmThresholds } from '#/api/cgmApi';
import { dayjs } from '#/i18n/dates';
import { fillMarkers } from '#/i18n/markers';
import { t } from '#/i18n/translator';
import { watchAppState } from '#/platform/foreground';
import { brandSuffix } from '#/screens/readings/readingTexts';
import { useAppState } from '#/store/useStore';

export const timeOfSample = ({ localTime }: Pick<CgmReading, 'localTime'>) => dayjs(localTime).valueOf();

/** The last one of the list that has a value. */
export const getLatestValidCgmReading = (readings: CgmReading[] = []) =>
  readings.filter(({ value }) => typeof value === 'number').at(-1);

/** The ends of the range that the patient is to stay in, in mg/dL. */
export const boundsOf = (thresholds: CgmThresholds = {}) => ({
  low: thresholds.TIR?.lowerBound ?? 70,
  high: thresholds.TAR_LEVEL_1?.lowerBound ?? 180,
});

/** How long ago that was. */
export function convertTimeToText(localTime: string | undefined, now: number) {
  if (!localTime) return '';
  const minutes = Math.floor((now - timeOfSample({ localTime })) / 60_000);
  const hours = Math.floor(minutes / 60);
  const days = Math.floor(hours / 24);
  if (minutes < 1) return t('a few seconds ago');
  if (minutes < 2) return t('1 min ago');
  if (hours < 1) return fillMarkers(t('xx mins ago'), { xx: minutes });
  if (hours < 2) return t('1 hour ago');
  if (days < 1) return fillMarkers(t('xx hours ago'), { xx: hours });
  return days === 1 ? t('1 day ago') : fillMarkers(t('xx days ago'), { xx: days });
}

const AGE_TICK = 15_000;

/** A value's age goes on counting whether or not newer ones can be loaded: an old one must not pass for the present. */
export function useAgeText(localTime: string | undefined) {
  const [now, setNow] = useState(Date.now);
  useEffect(() => {
    const tick = () => setNow(Date.now());
    const timer = setInterval(tick, AGE_TICK);
    const stopWatching = watchAppState(tick);
    return () => {
      clearInterval(timer);
      stopWatching();
    };
  }, []);
  return convertTimeToText(localTime, now);
}

/** Gives the header the sensor's brand, once that is known: "CGM (Dexcom)". */
export function useBrandTitle(navigation: { setParams(params: { title: string }): void }) {
  const brand = useAppState((state) => state.functionality.cgmStatus?.cgmBrand);
  useEffect(() => {
    if (brand) navigation.setParams({ title: `CGM${brandSuffix(brand)}` });
  }, [navigation, brand]);
}
