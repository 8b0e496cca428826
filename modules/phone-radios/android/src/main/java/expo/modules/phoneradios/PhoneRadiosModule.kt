package expo.modules.phoneradios

import android.app.Activity
import android.bluetooth.BluetoothAdapter
import android.bluetooth.BluetoothManager
import android.content.Context
import android.content.Intent
import android.location.LocationManager
import expo.modules.kotlin.Promise
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

private const val SWITCH_ON_REQUEST = 7203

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
  }
}
