import { useEffect, useEffectEvent } from 'react';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import { useScaleMemoryOffer } from '#/screens/readings/OfflineWeightUploadPanel';

/** Offers the scale's weights once in the life of the tab. The tab lives on under other pages, and is silent there. */
export function ScaleMemoryModal() {
  const { popup, remind } = useScaleMemoryOffer();
  const allow = useEffectEvent(remind);
  useEffect(() => {
    const timer = setTimeout(() => allow(), 350);
    return () => clearTimeout(timer);
  }, []);
  return (
    <DimmedModal waitsForPage visible={popup !== null}>
      {popup}
    </DimmedModal>
  );
}
