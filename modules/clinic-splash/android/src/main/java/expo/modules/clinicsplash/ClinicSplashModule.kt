package expo.modules.clinicsplash

import android.content.Context
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

internal const val NAME = "name"
internal const val PATH = "path"

internal fun keptClinic(context: Context) = context.getSharedPreferences("clinic_splash", Context.MODE_PRIVATE)

class ClinicSplashModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("HalvoraSplash")

    Function("setLogoName") { name: String ->
      keep(NAME, name)
    }

    Function("setLogoPath") { path: String ->
      keep(PATH, path.removePrefix("file:"))
    }
  }

  private fun keep(key: String, text: String) {
    appContext.reactContext?.let { keptClinic(it).edit().putString(key, text).apply() }
  }
}
