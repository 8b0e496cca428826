import { Text } from 'react-native';

/** The address in place of its page. */
export const WebPage = ({ address }: { address: string }) => <Text>{address}</Text>;
