import CoreBluetooth
import ExpoModulesCore
import UIKit

public final class PhoneRadiosModule: Module {
  private let bluetooth = BluetoothWatcher()
  private var timeToSend = UIBackgroundTaskIdentifier.invalid

  public func definition() -> ModuleDefinition {
    Name("PhoneRadios")

    AsyncFunction("bluetoothState") { (promise: Promise) in
      self.bluetooth.state { promise.resolve($0) }
    }

    AsyncFunction("mobileAddress") { () -> String? in
      mobileAddress(family: AF_INET) ?? mobileAddress(family: AF_INET6)
    }

    // Unless it asks for time, iOS stops an app within seconds of its leaving the screen: a reading that is on its way
    // would reach the clinic when the app is next opened.
    OnAppEntersBackground {
      self.timeToSend = UIApplication.shared.beginBackgroundTask { self.endTimeToSend() }
    }

    OnAppEntersForeground {
      self.endTimeToSend()
    }
  }

  private func endTimeToSend() {
    guard timeToSend != .invalid else { return }
    UIApplication.shared.endBackgroundTask(timeToSend)
    timeToSend = .invalid
  }
}

/// The phone's address on the interface that carries mobile data.
private func mobileAddress(family: Int32) -> String? {
  var list: UnsafeMutablePointer<ifaddrs>?
  guard getifaddrs(&list) == 0, let first = list else { return nil }
  defer { freeifaddrs(list) }
  for entry in sequence(first: first, next: { $0.pointee.ifa_next }) {
    guard String(cString: entry.pointee.ifa_name) == "pdp_ip0",
      let address = entry.pointee.ifa_addr, Int32(address.pointee.sa_family) == family
    else { continue }
    var host = [CChar](repeating: 0, count: Int(NI_MAXHOST))
    let failure = getnameinfo(
      address, socklen_t(address.pointee.sa_len), &host, socklen_t(host.count), nil, 0, NI_NUMERICHOST)
    let text = String(cString: host)
    if failure == 0 && !text.hasPrefix("fe80") { return text }
  }
  return nil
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
