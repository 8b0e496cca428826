import { cancelHSIntroduction } from '#/features/onboarding/appOnboardingSlice';
import { backToHomePage } from '#/measurement/form/measureFormSlice';
import { useScaleMemoryOffer } from '#/screens/readings/OfflineWeightUploadPanel';
import { WeightCards } from '#/screens/readings/weight';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { convert } from '#/vitals/units';
import { FirstResultBubble } from './FirstResultBubble';
import { ResultPageFrame } from './ResultPageFrame';
import type { ResultPageProps } from './resultProps';

/** Before the way home it offers what the scale has kept in its memory. */
export function WeightResultPage(result: ResultPageProps) {
  const { vitals, units, meta, measurement } = result;
  const dispatch = useAppDispatch();
  const serverUnit = useAppState((state) => state.unitSelection.serverUnits.weight);
  const showHSIntroduction = useAppState((state) => state.appOnboarding.showHSIntroduction);
  const offer = useScaleMemoryOffer(() => dispatch(backToHomePage('HS')));
  const change = convert(meta.weight_change ?? 0)
    .from(serverUnit)
    .to(units.weight);

  return (
    <ResultPageFrame
      result={result}
      insteadOfLeaving={offer.hasWeights ? offer.remind : undefined}
      popup={offer.popup}
      introduction={
        showHSIntroduction &&
        measurement.resultId && (
          <FirstResultBubble text="HS_tutorial_9" onEnd={() => dispatch(cancelHSIntroduction())} />
        )
      }
    >
      <WeightCards unit={units.weight} weight={vitals.weight ?? 0} change={change} BMI={meta.BMI} />
    </ResultPageFrame>
  );
}
