#pragma once

#include "engine/audio/AudioClip.h"
#include "engine/scene/DataAsset.h"
#include "framework/Prelude.h"
#include "game/backbone/DisplayKVP.h"

namespace nibbets {

// The table of all sounds of the game. All questions go to the registered one, whichever is asked.
class SoundManagerData : public DataAsset {
 public:
  using Row = DisplayKVP<std::shared_ptr<AudioClip>>;
  static inline Single<SoundManagerData> Instance;
  static inline StaticEvent<> ValuesUpdated;

  std::vector<Row> soundDict;

  const std::vector<std::string>& Keys();  // in the order of the table, made anew
  bool ClipExists(const std::string& name) const { return FindRow(Rows(), name); }
  std::shared_ptr<AudioClip> GetClip(const std::string& name) const;
  int GetIndex(const std::string& key) const;  // -1 when there is none
  std::string GetName(const std::string& guid) const;
  std::string GetGuid(const std::string& name) const;
  void Update();

  void onLoaded() override;
  static void describe(Type<SoundManagerData>& type) { type.field("soundDict", &SoundManagerData::soundDict); }

 private:
  static const std::vector<Row>& Rows();
  std::vector<std::string> keys;
};

}  // namespace nibbets
