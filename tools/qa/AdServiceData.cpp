/*
 * Describes one advertisement in a row of text and a coloured state, and shows it on request.
 * Init() hands over the shared ad data, and UpdateText() reads it again in each frame, so the row
 * follows state changes without being told of them. Until Init() has supplied an ad, updates and
 * ShowAd() do nothing.
 */
#include "tools/qa/AdServiceData.h"

#include "engine/text/NumberText.h"
#include "services/ads_analytics/AdServices.h"

namespace nibbets {

void AdServiceData::describe(Type<AdServiceData>& type) {
  type.field("title_obj", &AdServiceData::title_obj)
      .field("ad_state_button_image", &AdServiceData::ad_state_button_image)
      .field("ad_state_button_text", &AdServiceData::ad_state_button_text)
      .method("ShowAd", &AdServiceData::ShowAd);
}

void AdServiceData::Init(std::shared_ptr<AdData> ad) {
  ad_data = std::move(ad);
  UpdateText();
}

void AdServiceData::UpdateText() {
  if (!ad_data) return;
  title_obj->get<Label>()->setText(Description());
  if (!ad_state_button_image || !ad_state_button_text) return;
  struct State {
    const char* name;
    glm::vec4 colour;
  };
  const State states[] = {{"Empty", {1, 1, 1, 1}}, {"Loading", {1, 0.92f, 0.016f, 1}}, {"Loaded", {0, 1, 0, 1}}};
  // The state serves as the index, so the rows above must stay in the numeric order of the states.
  const auto& state = states[ad_data->state];
  ad_state_button_text->setText(state.name);
  ad_state_button_image->setColour(state.colour);
}

std::string AdServiceData::Description() const {
  // A negative attempt counts as none: with a limit of 5, attempt 2 leaves 3 loads and attempt -1
  // leaves 5. A negative limit makes both numbers read "unlimited".
  const int limit = ad_data->max_attempts, left = limit - std::max(ad_data->attempt, 0);
  const auto number = [&](int count) { return limit < 0 ? "unlimited" : std::to_string(count); };
  return ad_data->ad_service->title + ", type: " + ad_data->type + ", max load attempts: " + number(limit) + ", loads left: " + number(left) +
         ", next load: " + NextLoad() + ".";
}

std::string AdServiceData::NextLoad() const {
  // Only an empty slot has a load to wait for. If it may not load again, the text names the next
  // session instead of the timeout.
  if (ad_data->state != AdData::STATE_EMPTY) return "0.00s";
  return ad_data->CanLoadAd() ? NumberText::write(ad_data->preload_timeout, "0.##") + "s" : "next session";
}

void AdServiceData::ShowAd() {
  if (!ad_data || ad_data->state != AdData::STATE_LOADED || AdServices::IsShowing()) return;
  auto& service = *ad_data->ad_service;
  // The service can still refuse. The active service and the location are recorded only after it
  // accepts, so a refused show leaves both as they were.
  if (!service.ShowAd(ad_data)) return;
  AdServices::SetActiveService(&service);
  service.location_showing = ad_data->ad_location.lock();
}

}  // namespace nibbets
