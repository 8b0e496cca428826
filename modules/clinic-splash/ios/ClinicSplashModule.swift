import ExpoModulesCore
import UIKit

private let nameKey = "clinicSplashName"
private let pathKey = "clinicSplashPath"

public final class ClinicSplashModule: Module {
  public func definition() -> ModuleDefinition {
    Name("HalvoraSplash")

    Function("setLogoName") { (name: String) in
      UserDefaults.standard.set(name, forKey: nameKey)
    }

    Function("setLogoPath") { (path: String) in
      // What stands before it changes at each update of the app.
      let folder = path.range(of: "/Documents/")
      UserDefaults.standard.set(folder.map { String(path[$0.lowerBound...]) }, forKey: pathKey)
    }
  }
}

/// The system's launch screen takes no picture from a file: the clinic's follows it, while the app loads.
public final class ClinicSplashSubscriber: ExpoAppDelegateSubscriber {
  public func customizeRootView(_ rootView: UIView) {
    guard let path = UserDefaults.standard.string(forKey: pathKey),
      let logo = UIImage(contentsOfFile: NSHomeDirectory() + path)
    else { return }
    let splash = clinicSplash(logo: logo, name: UserDefaults.standard.string(forKey: nameKey))
    splash.frame = rootView.bounds
    rootView.addSubview(splash)
    DispatchQueue.main.asyncAfter(deadline: .now() + 1.5) {
      UIView.animate(withDuration: 0.3, animations: { splash.alpha = 0 }) { _ in splash.removeFromSuperview() }
    }
  }
}

@MainActor
private func clinicSplash(logo: UIImage, name: String?) -> UIView {
  let picture = UIImageView(image: logo)
  picture.contentMode = .scaleAspectFit
  let label = UILabel()
  label.text = name
  label.textColor = .darkGray
  label.textAlignment = .center
  label.numberOfLines = 0
  let column = UIStackView(arrangedSubviews: [picture, label])
  column.axis = .vertical
  column.spacing = 16
  column.translatesAutoresizingMaskIntoConstraints = false

  let splash = UIView()
  splash.backgroundColor = .white
  splash.autoresizingMask = [.flexibleWidth, .flexibleHeight]
  // The copy of the launch screen lies in the same view.
  splash.layer.zPosition = 1
  splash.addSubview(column)
  NSLayoutConstraint.activate([
    picture.heightAnchor.constraint(equalToConstant: 160),
    column.widthAnchor.constraint(equalTo: splash.widthAnchor, constant: -80),
    column.centerXAnchor.constraint(equalTo: splash.centerXAnchor),
    column.centerYAnchor.constraint(equalTo: splash.centerYAnchor),
  ])
  return splash
}
