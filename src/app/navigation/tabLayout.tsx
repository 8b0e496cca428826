import { useIsFocused } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { View, type ViewProps } from 'react-native';
import { outOfReach } from '#/components/outOfReach';

/** A tab's page or header. Those of the other tabs stay drawn behind the open one. */
export const TabPart = (props: ViewProps) => <View {...props} {...outOfReach(!useIsFocused())} />;

export const tabLayout = ({ children }: { children: ReactNode }) => <TabPart style={{ flex: 1 }}>{children}</TabPart>;
