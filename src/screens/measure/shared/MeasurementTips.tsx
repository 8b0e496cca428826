import type { ReactNode } from 'react';
import { t } from '#/i18n/translator';
import { AidCard, ClosingSlide, SlidePicture, SlideTexts } from './AidCard';

/** Title and text are keys for the translator. */
export interface Tip {
  picture: (size: number) => ReactNode;
  title?: string;
  text: string;
}

interface MeasurementTipsProps {
  tips: Tip[];
  autoScroll: boolean;
  onClose: () => void;
  onStartMeasurement: () => void;
}

/** How to get a good reading. */
export function MeasurementTips({ tips, autoScroll, onClose, onStartMeasurement }: MeasurementTipsProps) {
  const slides = tips.map(({ picture, title, text }) => ({
    render: () => (
      <>
        <SlidePicture picture={picture} />
        <SlideTexts title={title} text={text} />
      </>
    ),
  }));
  const closing = {
    render: () => (
      <ClosingSlide
        title="Excellent"
        text="You’ve learned more tips to help you get a more accurate reading"
        onStart={onStartMeasurement}
      />
    ),
  };
  return (
    <AidCard
      title={t('Tips')}
      left={{ icon: 'close', label: t('Close'), onPress: onClose }}
      data={[...slides, closing]}
      skipTitle={t('Skip Tips')}
      onClose={onClose}
      autoScroll={autoScroll}
    />
  );
}
