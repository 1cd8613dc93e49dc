package app.tarvik.paypal

import android.content.Intent
import android.net.Uri
import androidx.activity.ComponentActivity
import com.braintreepayments.api.paypal.PayPalAccountNonce
import com.braintreepayments.api.paypal.PayPalClient
import com.braintreepayments.api.paypal.PayPalLauncher
import com.braintreepayments.api.paypal.PayPalPaymentAuthRequest
import com.braintreepayments.api.paypal.PayPalPaymentAuthResult
import com.braintreepayments.api.paypal.PayPalPendingRequest
import com.braintreepayments.api.paypal.PayPalResult
import com.braintreepayments.api.paypal.PayPalVaultRequest
import expo.modules.kotlin.Promise
import expo.modules.kotlin.functions.Queues
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import expo.modules.kotlin.records.Field
import expo.modules.kotlin.records.Record

class BillingAgreementOptions : Record {
  @Field val clientToken: String = ""
  @Field val displayName: String = ""
  @Field val billingAgreementDescription: String = ""
  @Field val shippingAddressRequired: Boolean = false

  /** Where PayPal's page leads back to: a link into the app, and a scheme where links are off. */
  @Field val returnUrl: String = ""
  @Field val returnScheme: String = ""
}

/** Asks for PayPal's approval. Every request is answered, a failed or closed one with an `error`. */
class PaypalModule : Module() {
  private val launcher = PayPalLauncher()
  private var client: PayPalClient? = null
  private var answer: Promise? = null
  private var started: PayPalPendingRequest.Started? = null

  override fun definition() = ModuleDefinition {
    Name("Paypal")

    AsyncFunction("requestBillingAgreement") { options: BillingAgreementOptions, promise: Promise ->
      cancel()
      answer = promise
      try {
        open(options, promise)
      } catch (error: Exception) {
        fail(error)
      }
    }.runOnQueue(Queues.MAIN)

    // The app's only activity stays alive under PayPal's page and gets its result here.
    OnNewIntent { intent -> comeBack(intent) }

    // PayPal's page can be left open for ever: coming back without a result ends the request.
    OnActivityEntersForeground { comeBack(Intent()) }
  }

  private fun open(options: BillingAgreementOptions, promise: Promise) {
    val activity = appContext.currentActivity as? ComponentActivity
      ?: return fail(IllegalStateException("The app is not on screen"))
    val client = PayPalClient(
      activity,
      options.clientToken,
      Uri.parse(options.returnUrl),
      options.returnScheme
    )
    this.client = client
    val request = PayPalVaultRequest(hasUserLocationConsent = false).apply {
      displayName = options.displayName
      billingAgreementDescription = options.billingAgreementDescription
      isShippingAddressRequired = options.shippingAddressRequired
    }
    client.createPaymentAuthRequest(activity, request) { ready ->
      // Another request may have taken this one's place meanwhile.
      if (answer !== promise) return@createPaymentAuthRequest
      when (ready) {
        is PayPalPaymentAuthRequest.Failure -> fail(ready.error)
        is PayPalPaymentAuthRequest.ReadyToLaunch ->
          when (val pending = launcher.launch(activity, ready)) {
            is PayPalPendingRequest.Failure -> fail(pending.error)
            is PayPalPendingRequest.Started -> started = pending
          }
      }
    }
  }

  private fun comeBack(intent: Intent) {
    val pending = started ?: return
    val promise = answer
    started = null
    when (val result = launcher.handleReturnToApp(pending, intent)) {
      is PayPalPaymentAuthResult.NoResult -> cancel()
      is PayPalPaymentAuthResult.Failure -> fail(result.error)
      is PayPalPaymentAuthResult.Success -> client?.tokenize(result) { outcome ->
        // This takes a moment, in which a new request may have begun.
        if (answer !== promise) return@tokenize
        when (outcome) {
          is PayPalResult.Cancel -> cancel()
          is PayPalResult.Failure -> fail(outcome.error)
          is PayPalResult.Success -> approve(outcome.nonce)
        }
      }
    }
  }

  private fun approve(account: PayPalAccountNonce) = settle(
    mapOf(
      "payload" to mapOf(
        "nonce" to account.string,
        "details" to mapOf(
          "firstName" to account.firstName,
          "lastName" to account.lastName,
          "email" to account.email,
          "phone" to account.phone
        )
      )
    )
  )

  private fun cancel() = refuse("Canceled", "The customer has closed PayPal")

  private fun fail(error: Exception) = refuse("Failed", error.message ?: "")

  private fun refuse(code: String, message: String) =
    settle(mapOf("error" to mapOf("code" to code, "message" to message)))

  private fun settle(result: Map<String, Any?>) {
    val promise = answer ?: return
    answer = null
    started = null
    promise.resolve(result)
  }
}
