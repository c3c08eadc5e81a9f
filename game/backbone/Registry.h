#pragma once

#include "engine/scene/DataAsset.h"
#include "framework/Prelude.h"
#include "game/backbone/DisplayKVP.h"

namespace nibbets {

// A table that exists once in the game: rooms, stories, sounds, currencies. The first one that is loaded becomes
// `Instance`. A derived class has `Rows`, the list of its rows, and `TooMany`, the error that is logged when a second
// table is loaded.
template <class Table, class T>
class Registry : public DataAsset {
 public:
  using Row = DisplayKVP<T>;
  static inline Single<Table> Instance;
  static inline StaticEvent<> ValuesUpdated;

  std::vector<std::string> Keys() const {  // in the order of the table
    std::vector<std::string> keys;
    for (auto& row : All()) keys.push_back(row.Key);
    return keys;
  }
  int GetIndex(const std::string& key) const {  // -1 when there is no such row
    const auto* row = Find(key);
    return row ? static_cast<int>(row - All().data()) : -1;
  }
  void Update() {
    if (Instance) ValuesUpdated();
  }

  void AddItem(const std::string& name, T item) {
    if (!Find(name)) Self().Rows().emplace_back(name, std::move(item));
    Self().Update();
  }
  // Removes a row that `AddItem` has added. The table's own rows have an identifier and stay.
  void RemoveItem(const std::string& name) {
    if (const auto* row = Find(name))
      std::erase_if(Self().Rows(), [&, item = row->Value](auto& own) { return own.Key == name && own.Value == item && own.Guid.empty(); });
    Self().Update();
  }

  void onLoaded() override {
    if (Instance && Instance.get() != &Self()) {
      Log::error(Table::TooMany);
      DataAssets::remove(Ref<DataAsset>(this));
      return;
    }
    Instance.set(&Self());
    Self().Update();
  }

 protected:
  static const std::vector<Row>& All() {
    static const std::vector<Row> none;
    return Instance ? Instance.get()->Rows() : none;
  }
  static const Row* Find(const std::string& key) { return FindRow(All(), key); }

 private:
  Table& Self() { return static_cast<Table&>(*this); }
};

}  // namespace nibbets
