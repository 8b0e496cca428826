import { Gradient } from '#/components/layout/Gradient';

/** Fills its parent with the chat's colours, from the top left corner. */
export const CareGradient = ({ colors = ['#00C4BB', '#337CCC'] }: { colors?: [string, string] }) => (
  <Gradient colors={colors} to={[1, 1]} />
);
