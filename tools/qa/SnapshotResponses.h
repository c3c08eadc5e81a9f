/*
 * Maps the server's JSON answers to types, each of which adds its data to a common status. Callers
 * compare the status with the constants of BaseResponse before they use the data.
 * GetSnapshotsResponse also turns its files into the GameSnapshot values that the rest of the
 * tools work with.
 */
#pragma once

#include "framework/Prelude.h"
#include "tools/qa/GameSnapshot.h"

namespace nibbets {

// The answers of the snapshot server: a status, and the data that was asked for.
struct BaseResponse {
  static constexpr const char* STATUS_SUCCESS = "success";
  static constexpr const char* STATUS_FAILED = "failed";
  static constexpr const char* STATUS_UNAUTHENTICATED = "unauthenticated";

  // Stays empty when an answer had no body and a default response takes its place, so it then
  // equals none of the constants.
  std::string status;
  static void describe(Type<BaseResponse>& type) { type.field("status", &BaseResponse::status); }
};

struct LoginResponse : BaseResponse {
  std::string SID;  // the id of the session, which every later request must contain
  static void describe(Type<LoginResponse>& type) { type.base<BaseResponse>().field("SID", &LoginResponse::SID); }
};

// Adds nothing to the status, because an upload is only confirmed or refused.
struct UploadResponse : BaseResponse {
  static void describe(Type<UploadResponse>& type) { type.base<BaseResponse>(); }
};

struct GetSnapshotsResponse : BaseResponse {
  struct File {
    std::string creation_date, name, url;
    static void describe(Type<File>& type) { type.field("creation_date", &File::creation_date).field("name", &File::name).field("url", &File::url); }
  };
  std::vector<File> files;

  // Keeps the server's order and marks each snapshot as Online; the url fills the place of the
  // path, which LoadOnline later requests.
  std::vector<GameSnapshot> GetGameSnapshots() const {
    std::vector<GameSnapshot> snapshots;
    for (auto& file : files)
      snapshots.push_back({SnapshotStorageType::Online, DateTime::parse(file.creation_date, Culture::device()), file.name, file.url});
    return snapshots;
  }
  static void describe(Type<GetSnapshotsResponse>& type) { type.base<BaseResponse>().field("files", &GetSnapshotsResponse::files); }
};

}  // namespace nibbets
