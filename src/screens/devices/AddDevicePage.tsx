import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { track, trackWithProperties } from '#/analytics/client';
import {
  CLICK_ADD_DEVICE_ON_MULTIPLE_DEVICE_PAGE,
  CLICK_ADD_DEVICE_ON_SINGLE_DEVICE_PAGE,
  CLICK_CHARGE_ON_ADD_DEVICE_PAGE,
  CLICK_GOT_IT_ON_MULTIPLE_DEVICE_POPUP,
  CLICK_GOT_IT_ON_SCAN_QR_POPUP,
  CLICK_SCAN_QR_ON_ADD_DEVICE_PAGE,
  CLICK_TRY_AGAIN_ON_CHARGE_POPUP,
  PROPERTIES_DEVICE,
  PROPERTIES_DEVICE_MAC,
  PROPERTIES_DEVICE_TYPE,
  SELECT_DEVICE_ON_MULTIPLE_DEVICE_PAGE,
} from '#/analytics/events';
import { useLeadingEdge } from '#/components/buttons/useLeadingEdge';
import { DimmedModal } from '#/components/dialogs/DimmedModal';
import type { AddDeviceState } from '#/devices/addDeviceSlice';
import { vitalGroupOfModel } from '#/devices/userDevicesRegistry';
import { nextTurn } from '#/lib/nextTurn';
import { useKeepAwake } from '#/platform/phone';
import { ChargeHelp, QrCodeHelp, SeveralDevicesHelp } from './AddDevicePopups';
import { DeviceList, NoDeviceView, OneDeviceView, SearchingView } from './AddDeviceViews';
import { ifCameraAllowed } from './cameraGate';
import { ScaleIntroduction } from './ScaleIntroduction';

interface AddDevicePageProps extends AddDeviceState {
  showHSIntroduction: boolean;
  startDiscovery: () => void;
  stopDiscovery: () => void;
  addSelectedDevice: (bluetoothMac: string) => void;
  onDeviceSelected: (bluetoothMac: string) => void;
  cancelHSIntroduction: () => void;
  /** Tells the header whether a device was found. */
  markFound: (found: boolean) => void;
  openScanner: () => void;
}

export function AddDevicePage(props: AddDevicePageProps) {
  const { candidateList, firstTimeUp, deviceModel, showHSIntroduction } = props;
  const isScale = vitalGroupOfModel(deviceModel) === 'HS';
  const [viewChargeTips, setViewChargeTips] = useState(false);
  const [viewMultipleDeviceTips, setViewMultipleDeviceTips] = useState(true);
  const [viewScanTips, setViewScanTips] = useState(false);
  const [hsIntroductionStatus, setHsIntroductionStatus] = useState(0);
  const mayAdd = useLeadingEdge(100);
  const maySelect = useLeadingEdge(10);
  const mayRestart = useLeadingEdge(100);
  const mayScan = useLeadingEdge(100);
  const hasStopped = useRef(false);
  useKeepAwake();

  const found = candidateList.length > 0;
  const shownAsFound = useRef(false);
  const tellHeader = useEffectEvent(() => {
    if (shownAsFound.current === found) return;
    shownAsFound.current = found;
    nextTurn(() => props.markFound(found));
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: the header follows each change
  useEffect(() => tellHeader(), [found]);

  const close = useEffectEvent(() => {
    if (!hasStopped.current) props.stopDiscovery();
  });
  useEffect(() => () => close(), []);

  const endSearch = () => {
    hasStopped.current = true;
    props.stopDiscovery();
  };

  const trackDevice = (event: string, bluetoothMac: string) =>
    trackWithProperties(event, {
      [PROPERTIES_DEVICE]: { [PROPERTIES_DEVICE_TYPE]: deviceModel, [PROPERTIES_DEVICE_MAC]: bluetoothMac },
    });

  const add = (event: string) => (bluetoothMac: string) => {
    trackDevice(event, bluetoothMac);
    if (!mayAdd()) return;
    endSearch();
    props.addSelectedDevice(bluetoothMac);
  };

  const select = (bluetoothMac: string) => {
    trackDevice(SELECT_DEVICE_ON_MULTIPLE_DEVICE_PAGE, bluetoothMac);
    if (maySelect()) props.onDeviceSelected(bluetoothMac);
  };

  const showQrCodeHelp = () => {
    track(CLICK_SCAN_QR_ON_ADD_DEVICE_PAGE);
    setViewScanTips(true);
  };

  const scanCode = () => {
    track(CLICK_GOT_IT_ON_SCAN_QR_POPUP);
    setViewScanTips(false);
    if (!mayScan()) return;
    void ifCameraAllowed(() => {
      endSearch();
      props.openScanner();
    });
  };

  const searchAgain = () => {
    track(CLICK_TRY_AGAIN_ON_CHARGE_POPUP);
    setViewChargeTips(false);
    if (mayRestart()) props.startDiscovery();
  };

  const showChargeHelp = () => {
    track(CLICK_CHARGE_ON_ADD_DEVICE_PAGE);
    setViewChargeTips(true);
  };

  const closeDeviceHelp = () => {
    track(CLICK_GOT_IT_ON_MULTIPLE_DEVICE_POPUP);
    setViewMultipleDeviceTips(false);
  };

  const drawView = () => {
    if (candidateList.length > 1) {
      return (
        <DeviceList
          candidates={candidateList}
          onSelect={select}
          onAdd={add(CLICK_ADD_DEVICE_ON_MULTIPLE_DEVICE_PAGE)}
        />
      );
    }
    if (found) {
      const addOnly = (bluetoothMac: string) => {
        setHsIntroductionStatus(3);
        add(CLICK_ADD_DEVICE_ON_SINGLE_DEVICE_PAGE)(bluetoothMac);
      };
      return <OneDeviceView candidate={candidateList[0]} onAdd={addOnly} />;
    }
    // Scales and trackers show themselves only while they are in use.
    if (firstTimeUp && !isScale && deviceModel !== 'ZA8') {
      return <NoDeviceView onCharge={showChargeHelp} onScan={showQrCodeHelp} />;
    }
    return <SearchingView forScale={isScale} onScan={showQrCodeHelp} />;
  };

  const drawPopup = () => {
    if (viewMultipleDeviceTips && candidateList.length > 1) {
      return <SeveralDevicesHelp model={deviceModel} onClose={closeDeviceHelp} />;
    }
    if (viewChargeTips) return <ChargeHelp onTryAgain={searchAgain} />;
    return viewScanTips ? <QrCodeHelp model={deviceModel} onClose={scanCode} /> : null;
  };

  const popup = drawPopup();
  return (
    <SafeAreaView edges={['bottom']} style={styles.page}>
      {drawView()}
      {showHSIntroduction && isScale && candidateList.length < 2 && (
        <ScaleIntroduction
          status={hsIntroductionStatus}
          setStatus={setHsIntroductionStatus}
          deviceFound={found}
          onSkip={props.cancelHSIntroduction}
        />
      )}
      <DimmedModal visible={popup !== null}>{popup}</DimmedModal>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: 'white' } });
