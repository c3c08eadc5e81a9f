#pragma once

#include <map>

#include "framework/Prelude.h"

namespace nibbets {

// Everything that the game remembers: texts under flat keys. Each change goes into the preference store at once. The
// file is written in the background: a second after the first unsaved change, when the game ends, and whenever `Save`
// is called. What was saved survives even if the game is killed.
class SavedData {
 public:
  static inline Static<std::string> player_id;
  static inline Static<bool> first_run;
  static inline Static<int> session_num{1};
  static inline Static<double> total_play_time;         // seconds, over all launches
  static inline Static<double> first_launch_timestamp;  // Unix seconds
  static inline Static<int> first_launch_version_code;
  static inline Static<int> last_launch_version_code;
  static inline Static<bool> initialized;

  static void Init();
  static void Update();  // once a frame

  static std::string GetString(const std::string& key, const std::string& default_val = "");
  static void SetString(const std::string& key, const std::string& val);
  // Throws when the saved text is no integer.
  static int GetInt(const std::string& key, int default_val = 0);
  // For callers that must go on: a damaged number is logged, replaced by `when_damaged`, and affects nothing else.
  static int ReadInt(const std::string& key, int default_val, int when_damaged);
  static int ReadInt(const std::string& key, int default_val = 0) { return ReadInt(key, default_val, default_val); }
  static void SetInt(const std::string& key, int val);
  // Reads numbers in the format of any culture.
  static double GetDouble(const std::string& key, double default_val = 0);
  static void SetDouble(const std::string& key, double val);
  static std::string GetJSON(const std::string& key, const std::string& default_val = "");
  static void SetJSON(const std::string& key, const std::string& val);
  static bool HasKey(const std::string& key);
  static void DeleteKey(const std::string& key);

  using Pairs = std::vector<std::pair<std::string, std::string>>;
  static bool Save();
  static bool Save(const Pairs& pairs);  // saves these pairs instead of the store's own; they must contain the reserved keys
  static void SetAutosaveTimeout(double seconds);
  static void SetAutosaveState(bool enabled);

  static void Clear();
  static void Export(const std::string& sub_folder);

 private:
  // Keeps the order in which keys were first added, which is the order of the file.
  class Dictionary {
   public:
    const std::string* find(const std::string& key) const;
    void set(const std::string& key, const std::string& value);
    void remove(const std::string& key);
    void clear();
    bool empty() const { return places_.empty(); }
    Pairs inOrder() const;

   private:
    std::map<std::string, std::size_t> places_;
    std::vector<std::optional<std::pair<std::string, std::string>>> entries_;
  };

  static void LoadFile();
  static void ReconcileWithMirror();
  static void ReadKnownPlayer();
  static void BeginNewPlayer();
  static std::string MakePlayerId();
  static int ReadReservedInt(const std::string& key);
  static bool TakeReservedValues(const Pairs& pairs);
  static void StoreReservedValues();
  static void SetModified();
  static void Write(const std::string& text);

  static inline Static<std::optional<Dictionary>> pairs;
  static inline Static<int> save_num;
  static inline Static<double> autosave_timeout{1.0};
  static inline Static<bool> autosave_enabled{true};
  static inline Static<bool> has_modifications;
  static inline Static<double> time_since_first_modification;
};

}  // namespace nibbets
