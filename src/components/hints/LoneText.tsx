import { use } from 'react';
import type { TextProps } from 'react-native';
import { IsDialogShown } from '../dialogs/dialogContexts';
import { Text } from '../Text';

/** What a bubble or a toast says. A dialogue that holds nothing else has it for its title. */
export const LoneText = (props: TextProps) => (
  <Text role={use(IsDialogShown) === null ? undefined : 'heading'} {...props} />
);
