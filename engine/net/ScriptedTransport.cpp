/*
 * Plays the server without a network. `start` records the request, picks a rule and queues the
 * finished answer with the time at which it is due; `takeFinished` hands out what is due by
 * `Time::real`, and `abort` removes an entry before that.
 */
#include "engine/net/ScriptedTransport.h"

#include <algorithm>
#include <limits>

#include "engine/core/Time.h"

namespace engine {

bool ScriptedTransport::Rule::fits(const HttpRequest& request) const {
  if (method != request.method) return false;
  // "abc*" fits "abc" and "abcd"; without the star the whole address must be equal.
  return address.ends_with('*') ? request.address.starts_with(address.substr(0, address.size() - 1)) : request.address == address;
}

void ScriptedTransport::answer(const std::string& method, const std::string& address, Script script) {
  // Put in front, so that the search in `start` meets the newest rule first.
  rules_.insert(rules_.begin(), {method, address, std::move(script)});
}

void ScriptedTransport::start(int id, const HttpRequest& request) {
  requests.push_back(request);
  const auto rule = std::find_if(rules_.begin(), rules_.end(), [&](auto& each) { return each.fits(request); });
  if (rule == rules_.end()) {
    waiting_.push_back({id, Time::real(), HttpAnswer::connectionError("no answer is scripted for " + request.address)});
    return;
  }
  const auto& script = rule->script;
  // An infinite time is never due, so a silent request stays queued until it is aborted.
  const double time = script.isSilent ? std::numeric_limits<double>::infinity() : Time::real() + script.delay;
  auto answer = script.connectionError.empty() ? HttpAnswer{HttpResult::Success, "", script.status, script.headers, script.body}
                                               : HttpAnswer::connectionError(script.connectionError);
  waiting_.push_back({id, time, std::move(answer)});
}

void ScriptedTransport::abort(int id) {
  std::erase_if(waiting_, [&](auto& each) { return each.id == id; });
}

std::vector<HttpTransport::Finished> ScriptedTransport::takeFinished() {
  std::vector<Finished> finished;
  std::erase_if(waiting_, [&](auto& each) {
    // The small margin lets an answer count as due when rounding leaves the clock a hair short.
    const bool due = each.time <= Time::real() + 1e-9;
    if (due) finished.push_back({each.id, std::move(each.answer)});
    return due;
  });
  return finished;
}

}  // namespace engine
