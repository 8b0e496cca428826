package expo.modules.phoneradios

import com.google.firebase.messaging.RemoteMessage
import expo.modules.notifications.service.ExpoFirebaseMessagingService
import expo.modules.notifications.service.delegates.ExpoHandlingDelegate

private val RELOADS = setOf("notifyProgramChanged", "notifyVisitListChanged", "notifyConsentFormChanged")

/**
 * Behind other apps the package shows the patient whatever has a title, also what only has the app load something anew.
 * The app does that by itself when it comes back.
 */
class PushService : ExpoFirebaseMessagingService() {
  override fun onMessageReceived(remoteMessage: RemoteMessage) {
    if (remoteMessage.data["title"] in RELOADS && !ExpoHandlingDelegate(this).isAppInForeground()) return
    super.onMessageReceived(remoteMessage)
  }
}
