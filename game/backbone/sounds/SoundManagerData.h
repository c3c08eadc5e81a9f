/*
 * Offers lookups by name and by guid over one vector of rows, the same vector that `describe`
 * registers as a field.
 */
#pragma once

#include "engine/audio/AudioClip.h"
#include "game/backbone/Registry.h"

namespace nibbets {

// The table of all sounds of the game.
class SoundManagerData : public Registry<SoundManagerData, std::shared_ptr<AudioClip>> {
 public:
  static constexpr const char* TooMany = "Can't have multiple sound managers!";
  std::vector<Row> soundDict;
  std::vector<Row>& Rows() { return soundDict; }

  // Tests for the row, not for its clip: `GetClip` can still return null after this was true.
  bool ClipExists(const std::string& name) const { return Find(name); }
  std::shared_ptr<AudioClip> GetClip(const std::string& name) const;
  std::string GetName(const std::string& guid) const;
  std::string GetGuid(const std::string& name) const;

  static void describe(Type<SoundManagerData>& type) { type.field("soundDict", &SoundManagerData::soundDict); }
};

}  // namespace nibbets
