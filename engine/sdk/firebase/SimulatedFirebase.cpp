/*
 * Makes the default Firebase, which records the dependency check and answers it in a later frame
 * with the status set when it was asked.
 */
#include "engine/sdk/firebase/SimulatedFirebase.h"

namespace engine {

std::unique_ptr<Firebase> Firebase::makeDefault() { return std::make_unique<SimulatedFirebase>(); }
void Firebase::registerTypes() { Types::add<Firebase>("Firebase.Analytics.FirebaseAnalytics"); }

Signal<Firebase::Status> SimulatedFirebase::checkDependencies() {
  record("checkDependencies");
  Signal<Status> answer;
  later([answer, status = status] { answer.set(status); });
  return answer;
}

}  // namespace engine
