import { Gradient } from '#/components/layout/Gradient';
import { Colors } from '#/components/theme/theme';

const { header, mainGrandient1, mainGrandient2, mainGrandient3 } = Colors;
const STEPS = [header, mainGrandient1, mainGrandient2, mainGrandient3];

export const HeaderGround = () => <Gradient colors={STEPS} to={[0, 1]} />;
