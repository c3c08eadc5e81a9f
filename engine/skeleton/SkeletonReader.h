#pragma once

#include <set>

#include "engine/data/Json.h"
#include "engine/skeleton/SkeletonData.h"

namespace engine {

// Reads the text of a skeleton. A mistake is logged in one line with its place, and the rest is read all the same.
class SkeletonReader {
 public:
  explicit SkeletonReader(std::string file) : file_(std::move(file)) {}
  std::shared_ptr<SkeletonData> read();

 private:
  // A key as written in the file. Tracks are found by "bone.turn" and the like.
  struct WrittenKey {
    float time;
    KeyCurve curve;
    Json value;
  };
  using Track = std::vector<WrittenKey>;
  struct Written {
    float length = -1;
    std::map<std::string, Track> tracks;
    std::vector<SkeletonEvent> events;
  };

  // A named entry of the file. "armBoth" stands for two entries: "armLeft" as written, and "armRight" mirrored.
  struct Part {
    std::string name;
    const Json& json;
    bool mirrored;
    std::string side(std::string text) const;  // replaces "Both" in names within the entry
  };
  static std::vector<Part> parts(const Json& members);

  void gather(const std::string& file);
  Json readPose(const Json& written);
  void readBones(const Json& bones);
  void readLikeness(int bone, const Part& part);
  void readWatched(int bone, const Part& part);
  void readSlot(const Part& part);
  void readSlots(const Json& slots);
  void readSkins(const Json& skins);
  void readAttachments(Skin& skin, const Json& slots);
  std::shared_ptr<const Attachment> readAttachment(const std::string& name, const Json& json, bool mirrored);
  void colour(Skin& skin, const Json& colours);

  const Written& written(const std::string& animation);
  void addPoses(Written& result, const Track& track);
  Json setUpValue(const std::string& target) const;
  Track readTrack(const Json& keys, bool isText);
  std::vector<SkeletonEvent> readEvents(const Json& events);
  static Written mirrored(const Written& from);
  static Written repeated(const Written& from, int times);
  static Json mirroredValue(const std::string& target, const Json& value);
  static std::string otherSide(std::string name);
  std::shared_ptr<const Animation> build(const std::string& name);
  void addTimeline(Animation& animation, const std::string& target, const Track& track);
  Track shownBy(const std::string& slot, const std::string& original, Track track) const;
  void addLikenesses(Animation& animation, const std::map<std::string, Track>& tracks);

  void complain(const std::string& what) const;

  std::string file_;
  std::string place_;  // what is being read, for error lines
  std::string folder_;
  float resolution_ = 1;  // how many pixels of its pictures make one pixel of the game
  std::shared_ptr<SkeletonData> data_ = std::make_shared<SkeletonData>();
  Json animations_ = Json::object();
  Json poses_ = Json::object();
  std::map<std::string, Written> written_;
  std::vector<std::pair<std::string, std::string>> likenesses_;  // bones, each with the one whose movements it shares
  std::set<std::string> open_;                                   // animations whose "from" is being read, to notice circles
  std::set<std::string> gathered_;                               // files that have been read
};

}  // namespace engine
