import { renderWithStore } from '#/testing/componentsTesting';
import { DEFAULT_THRESHOLDS } from '#/vitals/thresholds';
import { BpStageBar } from './BpStageBar';

test.each([
  [85, 125, 0, 'Low', '#3177C9'],
  [119, 79, 1, 'Normal', '#69D376'],
  [125, 79, 2, 'Elevated', '#FDB543'],
  [120, 80, 3, 'Hypertension Stage 1', '#FF862E'],
  [140, 70, 4, 'Hypertension Stage 2', '#EF4545'],
  [180, 70, 5, 'Hypertensive Crisis', '#D91515'],
])('%d/%d stands over box %d: %s', (systolic, diastolic, box, name, color) => {
  const bar = renderWithStore(
    <BpStageBar measurement={{ vitals: { systolic, diastolic } }} thresholds={DEFAULT_THRESHOLDS} />,
  );
  bar.getByText(name);
  const marker = expect.arrayContaining([{ left: `${((box + 0.5) / 6) * 100}%`, borderTopColor: color }]);
  expect(bar.UNSAFE_root.findAll(({ props }) => marker.asymmetricMatch(props.style))).not.toHaveLength(0);
});
