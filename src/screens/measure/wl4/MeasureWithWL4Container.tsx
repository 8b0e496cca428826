/*
 * Runs a weighing session for as long as the page is mounted and shows the live weight, or the
 * request to step on the scale until there is one. The container reads the session, the model and
 * the units from the store and hands them to the page with two dispatching callbacks. The page
 * derives everything it shows from the session on each render and keeps no state of its own.
 * Whatever popup() returns is laid over either view.
 */
import { StyleSheet, View } from 'react-native';
import { track } from '#/analytics/client';
import { CLICK_CANCEL_ON_HS_MEASURE_PAGE, CLICK_TRY_AGAIN_HS_CONNECT_FAILED_POPUP } from '#/analytics/events';
import { Text } from '#/components/Text';
import { Colors } from '#/components/theme/theme';
import { useIsCramped } from '#/components/theme/useIsCramped';
import { pageStateOf } from '#/devices/sessions/sessionState';
import * as scale from '#/devices/sessions/wl4/measureWithWL4Slice';
import { t } from '#/i18n/translator';
import { useKeepAwake } from '#/platform/phone';
import { DevicePicture } from '#/screens/devices/knowledgeBasePictures';
import { useAppDispatch, useAppState } from '#/store/useStore';
import { convert, format, SCALE_MARGIN } from '#/vitals/units';
import { CardText, ConnectFailed, DeviceConnecting, PopupLayer } from '../shared/ConnectionPopups';
import { CancelArea, ConnectedLine, GuidePage, GuideTitle } from '../shared/guideParts';
import { useDeviceSession } from '../shared/useDeviceSession';

/** Serves both scales. */
export function MeasureWithWL4Container() {
  const dispatch = useAppDispatch();
  // The whole slice module is passed, since the hook takes its preparing and ending operations
  // from it. Both keep their identity between renders, so a render doesn't begin the session anew.
  const session = useDeviceSession((state) => state.measureWithWL4, scale);
  // An empty weight unit falls back to lbs for display. The server's unit is handed on as it is.
  const { weight: unit, serverUnits } = useAppState((state) => state.unitSelection);
  // Whatever isn't a WL4, a missing device included, is shown as WL6.
  const hasWL4 = useAppState((state) => state.measureForm.device?.model === 'WL4');
  return (
    <MeasureWithWL4Page
      session={session}
      model={hasWL4 ? 'WL4' : 'WL6'}
      unit={unit || 'lbs'}
      serverUnit={serverUnits.weight}
      dismissErrorMessage={() => dispatch(scale.dismissErrorMessage())}
      cancelConnectingProcess={() => dispatch(scale.cancelConnectingProcess())}
    />
  );
}

interface MeasureWithWL4PageProps {
  session: scale.MeasureWithWL4State;
  /** Whose picture is shown. */
  model: string;
  unit: string;
  /**
   * The unit that liveDataValue is converted from.
   */
  serverUnit: string;
  dismissErrorMessage: () => void;
  cancelConnectingProcess: () => void;
}

function MeasureWithWL4Page({ session, model, unit, serverUnit, ...operations }: MeasureWithWL4PageProps) {
  useKeepAwake('MeasureWithWL4');
  const pageState = pageStateOf(session);
  // A session can be measuring before there is a weight. At 0 the page still asks the user to step
  // on the scale.
  const isWeighing = pageState === 'measuring' && session.liveDataValue > 0;
  const isCramped = useIsCramped();
  const picture = <DevicePicture model={model} size={isCramped ? 140 : 200} />;

  // A failed connection wins over the connecting popup. In any other case the result is false
  // unless the session is connecting, and React renders nothing for false.
  const popup = () => {
    if (session.errorMessage?.connectFailed) {
      // Trying again only dismisses the error here. What follows comes back through the session.
      const retry = () => {
        track(CLICK_TRY_AGAIN_HS_CONNECT_FAILED_POPUP);
        operations.dismissErrorMessage();
      };
      return <ConnectFailed advice="Please make sure the device is waked up and try again" onRetry={retry} />;
    }
    const cancel = () => {
      track(CLICK_CANCEL_ON_HS_MEASURE_PAGE);
      operations.cancelConnectingProcess();
    };
    return pageState === 'connecting' && <DeviceConnecting model={model} onCancel={cancel} />;
  };
  // The margin is added to the raw value before the conversion, so it counts in the server's unit
  // and is converted along with the weight. Rounding comes last, in the unit shown.
  const liveWeight = () => {
    const weight = convert(session.liveDataValue + SCALE_MARGIN)
      .from(serverUnit)
      .to(unit);
    return format(weight).autoUnit(unit).round();
  };

  return (
    <View style={styles.page}>
      {isWeighing ? (
        <GuidePage>
          <GuideTitle text="Measuring" />
          <View>
            <Text style={styles.weight}>{liveWeight()}</Text>
            <CardText>{unit}</CardText>
          </View>
          {picture}
          <CancelArea onPress={operations.cancelConnectingProcess} />
        </GuidePage>
      ) : (
        <GuidePage>
          <ConnectedLine connected={session.connected} />
          <GuideTitle text="Please step on the scale" />
          {picture}
          <CardText>{t('Place the scale on a flat, hard surface')}</CardText>
        </GuidePage>
      )}
      <PopupLayer>{popup()}</PopupLayer>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  weight: { color: Colors.mainColor, fontSize: 64, lineHeight: 76, fontWeight: 'bold', textAlign: 'center' },
});
