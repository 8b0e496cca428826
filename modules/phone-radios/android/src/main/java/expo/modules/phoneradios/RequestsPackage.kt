package expo.modules.phoneradios

import android.app.Application
import android.content.Context
import com.facebook.react.modules.network.OkHttpClientProvider
import expo.modules.core.interfaces.ApplicationLifecycleListener
import expo.modules.core.interfaces.Package
import java.io.IOException
import java.util.concurrent.TimeUnit
import okhttp3.ConnectionPool
import okhttp3.Interceptor
import okhttp3.RequestBody
import okhttp3.Response
import okio.BufferedSink

class RequestsPackage : Package {
  override fun createApplicationLifecycleListeners(context: Context): List<ApplicationLifecycleListener> =
    listOf(RequestsListener())
}

private class RequestsListener : ApplicationLifecycleListener {
  override fun onCreate(application: Application) =
    OkHttpClientProvider.setOkHttpClientFactory {
      OkHttpClientProvider.createClientBuilder()
        .addInterceptor(NamedLoss)
        .addInterceptor(SentOnce)
        // Else a connection that has died in the phone's sleep is used on and on. The app waits as long for an answer.
        .pingInterval(15, TimeUnit.SECONDS)
        // Many servers close one that has rested for 5 s. What is sent once would be lost on it.
        .connectionPool(ConnectionPool(5, 4, TimeUnit.SECONDS))
        .build()
    }
}

/**
 * When its network goes, Android speaks of a "connection abort". The chat's client takes that for a request that it has
 * cancelled itself, and would listen no more.
 */
private object NamedLoss : Interceptor {
  override fun intercept(chain: Interceptor.Chain): Response =
    try {
      chain.proceed(chain.request())
    } catch (error: IOException) {
      throw if ("abort" in error.message.orEmpty()) IOException("Network lost") else error
    }
}

/**
 * When a connection breaks before the answer, Android's client would send the request again by itself, and the clinic
 * would have a reading twice. The app looks first whether it has arrived.
 */
private object SentOnce : Interceptor {
  override fun intercept(chain: Interceptor.Chain): Response {
    val request = chain.request()
    val body = request.body ?: return chain.proceed(request)
    return chain.proceed(request.newBuilder().method(request.method, OneShotBody(body)).build())
  }
}

private class OneShotBody(private val body: RequestBody) : RequestBody() {
  override fun contentType() = body.contentType()

  override fun contentLength() = body.contentLength()

  override fun writeTo(sink: BufferedSink) = body.writeTo(sink)

  override fun isOneShot() = true
}
