package expo.modules.phoneradios

import android.app.Activity
import android.app.AlarmManager
import android.bluetooth.BluetoothAdapter
import android.bluetooth.BluetoothManager
import android.content.Context
import android.content.Intent
import android.location.LocationManager
import android.net.ConnectivityManager
import android.net.Uri
import android.os.Build
import android.provider.Settings
import com.facebook.react.bridge.Arguments
import com.facebook.react.bridge.ReactContext
import com.google.android.gms.auth.api.phone.SmsRetriever
import expo.modules.kotlin.Promise
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import java.net.Inet4Address

private const val SWITCH_ON_REQUEST = 7203
private const val SMS_CODE_EVENT = "com.orlixlabs.util::smsCode"

class PhoneRadiosModule : Module() {
  /** Waits for the patient's answer to the system's question. */
  private var switchingOn: Promise? = null

  private val context: Context
    get() = appContext.reactContext ?: throw Exceptions.ReactContextLost()

  private val bluetooth: BluetoothAdapter?
    get() = (context.getSystemService(Context.BLUETOOTH_SERVICE) as BluetoothManager).adapter

  override fun definition() = ModuleDefinition {
    Name("PhoneRadios")

    AsyncFunction("bluetoothState") {
      val adapter = bluetooth
      when {
        adapter == null -> "unsupported"
        adapter.isEnabled -> "on"
        else -> "off"
      }
    }

    AsyncFunction("switchBluetoothOn") { promise: Promise ->
      if (bluetooth?.isEnabled == true) {
        promise.resolve(true)
      } else {
        switchingOn?.resolve(false)
        switchingOn = promise
        val question = Intent(BluetoothAdapter.ACTION_REQUEST_ENABLE)
        appContext.throwingActivity.startActivityForResult(question, SWITCH_ON_REQUEST)
      }
    }

    OnActivityResult { _, (requestCode, resultCode) ->
      if (requestCode == SWITCH_ON_REQUEST) {
        switchingOn?.resolve(resultCode == Activity.RESULT_OK)
        switchingOn = null
      }
    }

    AsyncFunction("locationProviders") {
      (context.getSystemService(Context.LOCATION_SERVICE) as LocationManager).getProviders(true)
    }

    AsyncFunction<String?>("mobileAddress") {
      val networks = context.getSystemService(Context.CONNECTIVITY_SERVICE) as ConnectivityManager
      val addresses = networks.getLinkProperties(networks.activeNetwork)?.linkAddresses.orEmpty()
        .map { it.address }
        .filterNot { it.isLinkLocalAddress }
      (addresses.firstOrNull { it is Inet4Address } ?: addresses.firstOrNull())?.hostAddress
    }

    AsyncFunction("canScheduleExactAlarms") {
      val alarms = context.getSystemService(Context.ALARM_SERVICE) as AlarmManager
      Build.VERSION.SDK_INT < Build.VERSION_CODES.S || alarms.canScheduleExactAlarms()
    }

    AsyncFunction("openAlarmsSettings") {
      val app = Uri.parse("package:${context.packageName}")
      appContext.throwingActivity.startActivity(Intent(Settings.ACTION_REQUEST_SCHEDULE_EXACT_ALARM, app))
    }

    AsyncFunction("startSmsRetriever") { promise: Promise ->
      CodeReceiver.onCode = { reportCode(it) }
      SmsRetriever.getClient(context).startSmsRetriever()
        .addOnSuccessListener { promise.resolve() }
        .addOnFailureListener { promise.reject("ERR_SMS_RETRIEVER", it.message, it) }
    }

    OnDestroy {
      CodeReceiver.onCode = null
    }
  }

  private fun reportCode(code: String) {
    val event = Arguments.createMap().apply { putString("code", code) }
    (appContext.reactContext as? ReactContext)?.emitDeviceEvent(SMS_CODE_EVENT, event)
  }
}
