/*
 * Delivers texts to registered methods by name. `sendMessage` only queues copies of its arguments,
 * and the receiver is looked up when the queued work runs, so it need not exist at the time of
 * sending.
 */
#include "engine/scene/Messages.h"

#include "engine/core/Log.h"
#include "engine/core/Post.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

void deliver(const std::string& name, const std::string& method, const std::string& text) {
  const auto object = findObject(name);
  bool heard = false;
  // `getAll` returns its own list of references, so a handler may add or destroy components
  // meanwhile; the check skips those that are gone.
  for (auto& component : object ? object->getAll<Component>() : std::vector<Ref<Component>>())
    if (component && component->type().method(method)) heard |= component->call(method, {text});
  if (!heard) Log::warning("Nobody heard the message \"" + method + "\" to \"" + name + "\"");
}

}  // namespace

void sendMessage(const std::string& object, const std::string& method, const std::string& text) {
  post([=] { deliver(object, method, text); });
}

}  // namespace engine
