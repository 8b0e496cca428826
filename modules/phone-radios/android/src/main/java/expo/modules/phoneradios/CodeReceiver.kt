package expo.modules.phoneradios

import android.content.BroadcastReceiver
import android.content.Context
import android.content.Intent
import com.google.android.gms.auth.api.phone.SmsRetriever

private val CODE = Regex("\\b\\d{4}\\b")

/** Gets the one text message that the app waits for. All others stay unread. */
class CodeReceiver : BroadcastReceiver() {
  override fun onReceive(context: Context, intent: Intent) {
    val message = intent.getStringExtra(SmsRetriever.EXTRA_SMS_MESSAGE) ?: return
    CODE.find(message)?.let { onCode?.invoke(it.value) }
  }

  companion object {
    var onCode: ((String) -> Unit)? = null
  }
}
