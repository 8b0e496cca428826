import type { StackHeaderProps } from '@react-navigation/stack';
import type { ComponentType } from 'react';
import { track } from '#/analytics/client';
import { HeaderArrow, HeaderTextButton } from '#/components/bars/headerButtons';
import { ThemeableHeader } from '#/components/bars/ThemeableHeader';
import { t } from '#/i18n/translator';
import type { HeaderBuilder } from './patientRoute';

interface HeaderOptions {
  /** False leaves the patient no way back but the screen's own buttons. */
  back?: false;
  /** Loads what is drawn under the title: `areas.health.part((pages) => pages.ExerciseTopMenu)`. */
  extension?: () => ComponentType<StackHeaderProps>;
}

function draw(title: string, props: StackHeaderProps, { back, extension }: HeaderOptions) {
  if (back === false) return <ThemeableHeader title={title} />;
  const Extension = extension?.();
  return <ThemeableHeader {...props} title={title} extension={Extension && <Extension {...props} />} />;
}

export const plain =
  (title: string, options: HeaderOptions = {}): HeaderBuilder =>
  (props) =>
    draw(t(title), props, options);

const ownTitle = ({ route }: StackHeaderProps) => (route.params as { title?: string } | undefined)?.title;

/** The title is the screen's own: its `title` parameter. */
export const titledByScreen =
  (otherwise = '', options: HeaderOptions = {}): HeaderBuilder =>
  (props) =>
    draw(t(ownTitle(props) || otherwise), props, options);

/** For titles with a maker's name, which no language changes. */
export const titledByScreenAsIs =
  (otherwise: string, options: HeaderOptions = {}): HeaderBuilder =>
  (props) =>
    draw(ownTitle(props) || otherwise, props, options);

interface ArrowOptions {
  event?: string;
  /** In place of going back one screen. */
  onPress?: (navigation: StackHeaderProps['navigation']) => void;
}

/** An arrow that reports nothing, or an event of its own. */
export const withArrow =
  (title: string, { event, onPress }: ArrowOptions = {}): HeaderBuilder =>
  (props) => {
    const pressArrow = () => {
      if (event) track(event);
      if (onPress) onPress(props.navigation);
      else props.navigation.goBack();
    };
    return <ThemeableHeader {...props} title={t(title)} headerLeft={<HeaderArrow onPress={pressArrow} />} />;
  };

interface CancelOptions {
  size?: 'f16' | 'f18';
  /** In place of going back one screen. */
  leave?: () => void;
}

export const withCancel =
  (title: string, { size = 'f18', leave }: CancelOptions = {}): HeaderBuilder =>
  (props) => (
    <ThemeableHeader
      {...props}
      title={t(title)}
      headerLeft={<HeaderTextButton label="Cancel" size={size} onPress={leave ?? props.navigation.goBack} />}
    />
  );
