package expo.modules.clinicsplash

import android.content.Context
import android.graphics.Bitmap
import android.graphics.Canvas
import android.graphics.Color
import android.view.Gravity
import android.view.ViewGroup
import android.widget.ImageView
import android.widget.LinearLayout
import android.widget.TextView

private const val SHOWN_FOR = 1000L

internal class ClinicSplashView(context: Context, logo: Bitmap, name: String?) : LinearLayout(context) {
  private var isLeaving = false

  init {
    orientation = VERTICAL
    gravity = Gravity.CENTER
    setBackgroundColor(Color.WHITE)
    layoutParams = ViewGroup.LayoutParams(ViewGroup.LayoutParams.MATCH_PARENT, ViewGroup.LayoutParams.MATCH_PARENT)

    val side = (160 * resources.displayMetrics.density).toInt()
    val picture = ImageView(context)
    picture.setImageBitmap(logo)
    addView(picture, ViewGroup.LayoutParams(side, side))

    val label = TextView(context)
    label.text = name
    label.textSize = 18f
    label.gravity = Gravity.CENTER
    label.setTextColor(Color.DKGRAY)
    addView(label)
  }

  /** Its time begins once the system's own splash screen has gone. */
  override fun dispatchDraw(canvas: Canvas) {
    super.dispatchDraw(canvas)
    if (isLeaving) return
    isLeaving = true
    animate().alpha(0f).setStartDelay(SHOWN_FOR).withEndAction { (parent as? ViewGroup)?.removeView(this) }
  }
}
