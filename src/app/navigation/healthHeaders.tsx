/*
 * Builds the headers of the health pages that need more than a title and an arrow. Each one reads
 * the parameters of its route at every drawing, and these decide which buttons appear or what the
 * arrow does. Going back uses the `navigation` of the props, while buttons that open another
 * screen go through the app-wide navigation functions.
 */
import { View } from 'react-native';
import { track } from '#/analytics/client';
import * as events from '#/analytics/events';
import { HeaderArrow, HeaderIconButton, HeaderTextButton } from '#/components/bars/headerButtons';
import { ThemeableHeader } from '#/components/bars/ThemeableHeader';
import { t } from '#/i18n/translator';
import { navigate } from '#/navigation/navService';
import { openCamera } from '#/navigation/openCamera';
import { paramsOf } from '#/navigation/screenProps';
import type { HeaderBuilder } from './patientRoute';

/** The icon explains the reading's colour until the reading is stored. */
export const detailPage =
  (title: string): HeaderBuilder =>
  (props) => {
    // The type of the blood pressure route stands in for all five detail routes that share this
    // header. The icon appears only while the parameter holds a function, so a page without one
    // shows just the arrow.
    const { handleIndicator } = paramsOf<'BpMeasurementDetail'>(props.route);
    return (
      <ThemeableHeader
        {...props}
        title={t(title)}
        headerLeft={
          <View style={{ flexDirection: 'row' }}>
            <HeaderArrow onPress={props.navigation.goBack} />
            {typeof handleIndicator === 'function' && (
              <HeaderIconButton icon="information-outline" label="Information" onPress={handleIndicator} />
            )}
          </View>
        }
      />
    );
  };

/** Set on pages of a discharged patient, who only reads. */
const isReadOnly = (route: { params?: object }) => Boolean(paramsOf<'FoodDiary'>(route).isDischarge);

/**
 * Without the `isDischarge` parameter the page counts as editable and the button is shown.
 */
export const foodDiaryHeader: HeaderBuilder = (props) => {
  const add = () => {
    // The event is reported when the button is pressed, whether or not a photo follows.
    track(events.CLICK_ADD_BUTTON_ON_FOOD_DIARY_PAGE);
    void openCamera('TakeFoodPhoto');
  };
  return (
    <ThemeableHeader
      {...props}
      title={t('Food Diary')}
      headerLeft={<HeaderArrow onPress={props.navigation.goBack} />}
      headerRight={!isReadOnly(props.route) && <HeaderTextButton label="Add" size="f20" onPress={add} />}
    />
  );
};

export const foodEntryHeader: HeaderBuilder = (props) => {
  // Only an explicit `true` takes the button away. An entry whose parameter is missing can still
  // be edited.
  const { reviewed } = paramsOf<'ViewFoodEntry'>(props.route);
  const edit = () => {
    track(events.CLICK_EDIT_BUTTON_ON_FOOD_ENTRY_PAGE);
    // Only the route's name is given; the entry itself isn't passed along.
    navigate('EditFoodEntry');
  };
  return (
    <ThemeableHeader
      {...props}
      title={t('Food Entry')}
      headerLeft={<HeaderArrow onPress={props.navigation.goBack} />}
      headerRight={reviewed !== true && <HeaderTextButton label="Edit" size="f20" onPress={edit} />}
    />
  );
};

/**
 * The arrow goes to the home screen and not one page back, so whatever lies under the log in the
 * stack is skipped.
 */
export const symptomLogHeader: HeaderBuilder = (props) => (
  <ThemeableHeader
    {...props}
    title={t('Symptom')}
    headerLeft={<HeaderArrow onPress={() => navigate('Home')} />}
    headerRight={
      !isReadOnly(props.route) && <HeaderTextButton label="Add" size="f20" onPress={() => navigate('SymptomTracker')} />
    }
  />
);

export const exportHeader: HeaderBuilder = (props) => {
  // A handler from the page takes the place of going back: nothing is popped unless the handler
  // does so. The route also turns swiping off, so a swipe can't get round the handler.
  const { handleBackPress } = paramsOf<'ExportData'>(props.route);
  return (
    <ThemeableHeader
      {...props}
      title={t('Export Data')}
      headerLeft={<HeaderArrow onPress={() => (handleBackPress ? handleBackPress() : props.navigation.goBack())} />}
    />
  );
};
