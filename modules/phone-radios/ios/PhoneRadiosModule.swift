import CoreBluetooth
import ExpoModulesCore

public final class PhoneRadiosModule: Module {
  private let bluetooth = BluetoothWatcher()

  public func definition() -> ModuleDefinition {
    Name("PhoneRadios")

    AsyncFunction("bluetoothState") { (promise: Promise) in
      self.bluetooth.state { promise.resolve($0) }
    }
  }
}

/// iOS tells the state only to a manager, and a little after that was made.
private final class BluetoothWatcher: NSObject, CBCentralManagerDelegate {
  private var manager: CBCentralManager?
  private var waiting: [(String) -> Void] = []

  func state(_ answer: @escaping (String) -> Void) {
    DispatchQueue.main.async {
      if let state = self.manager?.state, state != .unknown {
        answer(Self.word(for: state))
        return
      }
      self.waiting.append(answer)
      guard self.manager == nil else { return }
      // The app has its own pop-up for a radio that is off.
      let options = [CBCentralManagerOptionShowPowerAlertKey: false]
      self.manager = CBCentralManager(delegate: self, queue: .main, options: options)
    }
  }

  func centralManagerDidUpdateState(_ central: CBCentralManager) {
    guard central.state != .unknown else { return }
    let answers = waiting
    waiting = []
    for answer in answers { answer(Self.word(for: central.state)) }
  }

  private static func word(for state: CBManagerState) -> String {
    switch state {
    case .poweredOn: return "on"
    case .poweredOff: return "off"
    case .unauthorized: return "unauthorized"
    case .unsupported: return "unsupported"
    case .resetting: return "resetting"
    default: return "unknown"
    }
  }
}
