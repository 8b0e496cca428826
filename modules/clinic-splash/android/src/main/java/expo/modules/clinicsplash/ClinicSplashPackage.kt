package expo.modules.clinicsplash

import android.app.Activity
import android.content.Context
import android.graphics.Bitmap
import android.graphics.BitmapFactory
import android.os.Bundle
import android.view.ViewGroup
import expo.modules.core.interfaces.Package
import expo.modules.core.interfaces.ReactActivityLifecycleListener

private const val LARGEST_SIDE = 1024

class ClinicSplashPackage : Package {
  override fun createReactActivityLifecycleListeners(activityContext: Context): List<ReactActivityLifecycleListener> =
    listOf(ClinicSplashListener())
}

/** Android's splash screen takes no picture from a file: the clinic's follows it, while the app loads. */
private class ClinicSplashListener : ReactActivityLifecycleListener {
  override fun onCreate(activity: Activity, savedInstanceState: Bundle?) {
    val clinic = keptClinic(activity)
    val logo = readLogo(clinic.getString(PATH, null) ?: return) ?: return
    val window = activity.window.decorView as ViewGroup
    window.addView(ClinicSplashView(activity, logo, clinic.getString(NAME, null)))
  }

  /** A picture far too large would end the app at every start. */
  private fun readLogo(path: String): Bitmap? {
    val size = BitmapFactory.Options().apply { inJustDecodeBounds = true }
    BitmapFactory.decodeFile(path, size)
    val smaller = BitmapFactory.Options().apply { inSampleSize = maxOf(size.outWidth, size.outHeight) / LARGEST_SIDE + 1 }
    return BitmapFactory.decodeFile(path, smaller)
  }
}
