#include "framework/saving/SavedDataErrors.h"

#include <atomic>

#include "engine/core/Log.h"
#include "engine/core/Post.h"
#include "engine/net/Http.h"
#include "engine/platform/Settings.h"
#include "engine/text/TextTools.h"
#include "framework/device/SystemUtils.h"

namespace nibbets {
namespace {
std::atomic<int> error_counter{0};  // atomic, because the threads that write files report errors too
}

void SavedDataErrors::Reset() { error_counter = 0; }

void SavedDataErrors::SendError(const std::string& message) {
  engine::Log::info(message);
  if (error_counter.fetch_add(1) >= ERROR_LIMIT) return;
  engine::post([message] {
    const auto& address = engine::settings().errorReports;
    if (address.empty()) return;
    engine::Http::send(engine::HttpRequest::get(address + "/v3/insert/temp_event?title=test&bundle_id=" + SystemUtils::GetBundleID() +
                                                "&param1=saved_data_error_v2&param2=error_message" +
                                                "&event_data=" + engine::TextTools::escapeUri(message)));
  });
}

}  // namespace nibbets
