import ExpoModulesCore

public final class BackupExclusionModule: Module {
  public func definition() -> ModuleDefinition {
    Name("BackupExclusion")

    AsyncFunction("excludeFromBackup") { (folder: URL) in
      var marked = folder
      var values = URLResourceValues()
      values.isExcludedFromBackup = true
      try marked.setResourceValues(values)
    }
  }
}
