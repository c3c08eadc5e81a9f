/*
 * Passes advertisement events from the analytics helper on to the Firebase client. Register puts
 * one listener into two lists, one for single impressions and one for the counts by day. An
 * impression is sent as a plain count and, if revenue data came with it, also as an
 * "ad_impression" event, whose currency first goes through GetFirebaseCurrency.
 */
#include "services/ads_analytics/analytics/FirebaseAdTrackingListener.h"

#include "engine/text/TextTools.h"
#include "framework/SplitText.h"
#include "framework/analytics/FirebaseWrapper.h"
#include "framework/analytics/ImpressionData.h"

namespace nibbets {
namespace {

// Codes must be in capitals and separated by exactly one space, also where one line of the literal
// joins the next; without that space two codes would merge and neither would be found.
constexpr const char* kCurrencies =
    "AED ANG ARS AUD AZN BAM BBD BDT BGN BHD BND BOB BRL BWP CAD CHF CLP CNY COP CZK DKK DOP DZD EGP EUR FJD GBP GHS GTQ HKD HNL HRK HUF IDR ILS INR "
    "ISK JMD JOD JPY KES KRW KWD KYD KZT LBP LKR LTL MAD MDL MKD MMK MRO MUR MVR MXN MYR NAD NGN NIO NOK NPR NZD OMR PEN PGK PHP PKR PLN PYG QAR RON "
    "RSD RUB SAR SCR SEK SGD SLL SRD THB TND TRY TTD TWD TZS UAH UGX USD UYU UZS VEF VND XAF XOF YER ZAR ZMW";

}  // namespace

void FirebaseAdTrackingListener::Register() {
  const auto listener = std::make_shared<FirebaseAdTrackingListener>();
  // Both lists share ownership of the listener, so it lives on after this method returns.
  AnalyticsHelper::onTrackAdDayImpressionEvents->push_back(listener);
  AnalyticsHelper::onTrackAdImpressionEvents->push_back(listener);
}

std::string FirebaseAdTrackingListener::GetFirebaseCurrency(const std::string& currency) {
  // The list is split once, at the first call, and kept for all later ones.
  static const auto known = Split(kCurrencies, ' ');
  // Capitals make the comparison independent of the caller's spelling: "eur" is found and returned
  // as "EUR", while "xyz" is not found and gives "USD".
  const auto code = TextTools::upper(currency);
  return std::find(known.begin(), known.end(), code) == known.end() ? "USD" : code;
}

void FirebaseAdTrackingListener::TrackAdImpressionEvent(const std::string& network, const std::string& adType, const std::string& count,
                                                        const std::string&, const ImpressionData* data) {
  FirebaseWrapper::TrackAdImpressionEvent(network, adType, count, data);
  // Data may be null. The impression has been counted by then, and only the event with the
  // earnings is left out.
  if (!data) return;
  FirebaseWrapper::LogEvent("ad_impression", Json::object()
                                                 .set("ad_platform", data->ad_platform)
                                                 .set("ad_source", data->ad_source)
                                                 .set("ad_unit_name", data->ad_unit_name)
                                                 .set("ad_format", data->ad_format)
                                                 .set("currency", GetFirebaseCurrency(data->currency))
                                                 .set("value", data->value));
}

void FirebaseAdTrackingListener::TrackAdDayImpressionEvents(int days, const std::string&, const std::string&, const std::string& count) {
  FirebaseWrapper::TrackAdImpressionDay(std::to_string(days));
  FirebaseWrapper::TrackAdFirst24hImpressions(days, count);
}

void FirebaseAnalyticsPackageVersions::OnPackageVersionAdd() {
  Add({{"Zelkaro FirebaseAnalytics", "2.0.4", DateTime(2023, 10, 23)}, {"Firebase Analytics SDK", "11.5.0"}});
}

}  // namespace nibbets
