// The part of `GameSnapshotController` that keeps snapshots on the testers' server, so that a state of the game can be
// moved between devices.

#include <sstream>

#include "engine/files/Files.h"
#include "engine/net/Http.h"
#include "engine/platform/Folders.h"
#include "engine/platform/Settings.h"
#include "engine/text/TextTools.h"
#include "framework/device/SystemUtils.h"
#include "tools/qa/GameSnapshotController.h"
#include "tools/qa/ZipUtils.h"

namespace nibbets {
namespace {

// These paths are appended to settings().snapshots. Downloads need none, because the server's list
// gives a url for each snapshot.
constexpr const char* GET_SESSION_TOKEN_URL = "/saved_data_manager/login";
constexpr const char* GET_SNAPSHOTS_URL = "/saved_data_manager/get";
constexpr const char* CREATE_SNAPSHOT_URL = "/saved_data_manager/upload";
constexpr const char* DELETE_SNAPSHOTS_URL = "/saved_data_manager/delete";
constexpr const char* CONTENT_TYPE_ZIP = "application/zip";
constexpr const char* CONTENT_TYPE_JSON = "application/json";

// The session goes in bare right after the "?", without a parameter name of its own. Further
// parameters can be appended with "&", as RemoveSnapshotOnline does with "file".
std::string AddressOf(const char* service, const std::string& session) {
  return settings().snapshots + service + "?" + session + "&bundle_id=" + SystemUtils::GetBundleID();
}

// Looks once per frame whether the call is done, so the game runs on meanwhile. A failed request
// comes back as an ordinary answer, and callers must look at its result.
Async<HttpAnswer> Ask(HttpRequest request) {
  const auto call = Http::start(std::move(request));
  while (!call.isDone()) co_await anotherFrame();
  co_return call.answer();
}

// Only an empty body gives nullopt; an exception from parsing a broken one passes to the caller.
template <class Response>
std::optional<Response> Read(const HttpAnswer& answer) {
  if (answer.body.empty()) return std::nullopt;
  return fromJson<Response>(Json::parse(answer.text()));
}

// Removes the session's id from an error text, because the text goes into the log and the id would give access to the
// server.
std::string WithoutSession(const std::string& error, const std::string& session) {
  // An empty session would be an empty search text, so the error is then returned unchanged.
  return session.empty() ? error : TextTools::replaced(error, session, "…");
}

// The files on the device that an upload needs. The destructor deletes them, however the upload ends.
struct Parcel {
  // A fresh guid keeps the temporary snapshot and folder from clashing with snapshots that testers
  // have named.
  Parcel() : name(Random::guid()), folder(Files::join(Folders::data(), name)) {}
  ~Parcel() {
    // Destructors are noexcept by default, so an exception that left this one would end the
    // program.
    guarded(
        [&] {
          // The folder is missing when the upload ended before it was created, for example because
          // the local snapshot failed.
          if (Files::folderExists(folder)) Files::removeFolder(folder);
        },
        [] { return "tidying up after an upload"; });
    if (snapshot) GameSnapshotController::RemoveSnapshot(*snapshot);
  }
  // A copy would delete the same folder and snapshot a second time.
  Parcel(const Parcel&) = delete;
  // Name must stay declared before folder: members are initialised in the order of their
  // declaration, and folder is built from name.
  const std::string name, folder;
  // Empty until the local snapshot exists, so the destructor removes only what was really made.
  std::optional<GameSnapshot> snapshot;
};

}  // namespace

void GameSnapshotController::TellNotAuthenticated() { NotAuthenticatedActionEvent({"Not authenticated", Message::Type::Error}); }

// The strings are taken by value, because a coroutine can outlive references to its caller's
// strings.
Async<std::optional<LoginResponse>> GameSnapshotController::GetSessionToken(std::string login_username, std::string login_password) {
  auto request = HttpRequest::get(settings().snapshots + GET_SESSION_TOKEN_URL);
  // Escaping keeps characters that a header cannot carry, such as line breaks, out of the name and
  // the password.
  request.headers.emplace_back("login-username", TextTools::escapeUri(login_username));
  request.headers.emplace_back("login-password", TextTools::escapeUri(login_password));
  const auto answer = co_await Ask(std::move(request));
  // A failed request does not end the method: if the answer still has a body, its status is read
  // and returned, and without a body the result is nullopt.
  if (answer.result != HttpResult::Success) {
    Log::error(answer.error);
    FailedCommunicatingWithServerEvent();
  }
  co_return Read<LoginResponse>(answer);
}

Async<std::optional<LoginResponse>> GameSnapshotController::Authenticate(std::string login_username, std::string login_password) {
  const auto response = co_await GetSessionToken(std::move(login_username), std::move(login_password));
  // An answer without a body leaves the earlier token in place.
  if (response) session_token = response->SID;
  co_return response;
}

// Gives an empty list whenever the snapshots cannot be had; the reason reaches the tester only
// through events and messages.
Async<GameSnapshotController::Snapshots> GameSnapshotController::GetOnlineSnapshots() {
  if (!HasSessionToken()) {
    TellNotAuthenticated();
    co_return Snapshots();
  }
  const auto answer = co_await Ask(HttpRequest::get(AddressOf(GET_SNAPSHOTS_URL, *session_token)));
  if (answer.result != HttpResult::Success) {
    Log::info(WithoutSession(answer.error, *session_token));
    FailedCommunicatingWithServerEvent();
  }
  // An empty body becomes a default response, whose status matches none of the three below, so the
  // list is empty and no further message follows.
  const auto response = Read<GetSnapshotsResponse>(answer).value_or(GetSnapshotsResponse());
  if (response.status == BaseResponse::STATUS_SUCCESS) co_return response.GetGameSnapshots();
  if (response.status == BaseResponse::STATUS_FAILED) Tell("Failed retrieving snapshots from server", Message::Type::Error);
  if (response.status == BaseResponse::STATUS_UNAUTHENTICATED) TellNotAuthenticated();
  co_return Snapshots();
}

// Makes a local snapshot under a temporary name, zips it into the parcel's folder and posts the
// archive under the name that the tester chose. Each way out, early or late, passes through the
// parcel's destructor.
Async<> GameSnapshotController::CreateSnapshotOnline(std::string name) {
  if (!HasSessionToken()) {
    TellNotAuthenticated();
    co_return;
  }
  Tell("Creating '" + name + "' snapshot...", Message::Type::Info);
  // Lives in the coroutine until it ends, so the files remain while the upload is awaited.
  Parcel parcel;
  CreateSnapshotLocal(parcel.name);
  // Looks the snapshot up again to learn whether it was made. Storing it in the parcel also hands
  // over the duty to delete it.
  parcel.snapshot = GetLocalSnapshot(parcel.name);
  if (!parcel.snapshot) {
    Tell("Couldn't create local temp snapshot", Message::Type::Error);
    co_return;
  }
  try {
    const auto archive = Files::join(parcel.folder, name + ".zip");
    // Has to come before zipping, because the archive is written into this folder.
    Files::createFolder(parcel.folder);
    // Without the base folder the files lie at the top of the archive, so Unpack gets them
    // directly in its new folder. Zip logs its own errors, so only the tester must be told here.
    if (!ZipUtils::Zip(parcel.snapshot->path, archive, ZipUtils::Archive::Level::Optimal, false)) {
      Tell("Failed zipping snapshot", Message::Type::Error);
      co_return;
    }
    auto request = HttpRequest::post(AddressOf(CREATE_SNAPSHOT_URL, *session_token), "");
    // The whole archive is read into memory, so the request does not depend on the file.
    request.upload = HttpUpload{name, name + ".zip", CONTENT_TYPE_ZIP, Files::read(archive)};
    const auto answer = co_await Ask(std::move(request));
    if (answer.result != HttpResult::Success) {
      Log::error("Failed communicating with server, error: " + WithoutSession(answer.error, *session_token));
      FailedCommunicatingWithServerEvent();
      co_return;
    }
    // An empty body counts as a failed upload, because only an explicit success is accepted.
    const auto response = Read<UploadResponse>(answer);
    if (response && response->status == BaseResponse::STATUS_SUCCESS)
      Tell("Successfully uploaded game snapshot to server.", Message::Type::Success);
    else
      Tell("Failed uploading to server", Message::Type::Error);
  } catch (const std::exception& error) {
    Log::error("Failed creating online snapshot '" + name + "'. Message: " + error.what());
    Tell("Failed creating snapshot. Check console for details.", Message::Type::Error);
  }
}

// The snapshot is taken by value, because the list it came from can change during the download.
Async<> GameSnapshotController::LoadOnline(GameSnapshot snapshot) {
  if (!HasSessionToken()) {
    TellNotAuthenticated();
    co_return;
  }
  Tell("Loading '" + snapshot.name + "' snapshot...", Message::Type::Info);
  // For an online snapshot the path is the url from the server's list and is requested as it
  // stands.
  const auto answer = co_await Ask(HttpRequest::get(snapshot.path));
  if (answer.result != HttpResult::Success) {
    FailedCommunicatingWithServerEvent();
    co_return;
  }
  // The type of the content tells the two kinds of answer apart: a zip is the snapshot itself,
  // while JSON carries only a status that explains why there is none.
  const auto type = answer.header("Content-Type");
  if (type == CONTENT_TYPE_ZIP)
    Unpack(snapshot, answer.body);
  else if (type == CONTENT_TYPE_JSON)
    TellRefusal(Read<BaseResponse>(answer).value_or(BaseResponse()).status, "Server failed to return a snapshot.", "Unhandled response from server.");
  else
    Tell("Unknown content-type for received file.", Message::Type::Error);
}

// Unpacks the snapshot beside the present game, which is replaced only after everything was unpacked.
void GameSnapshotController::Unpack(const GameSnapshot& snapshot, const std::string& archive) {
  if (archive.empty()) return Tell("Server returned an empty file", Message::Type::Warning);
  std::istringstream stream(archive);
  try {
    // Leftovers of an earlier attempt that broke off would otherwise mix with the files of this
    // snapshot.
    DropNewFolder();
    Files::createFolder(NewFolder());
    if (!ZipUtils::Extract(stream, NewFolder())) {
      // Extraction can stop halfway, so the incomplete folder is dropped and the present game
      // stays.
      DropNewFolder();
      return Tell("Failed to load '" + snapshot.name + "'", Message::Type::Error);
    }
    // Must come last, because from here on the unpacked files are the game's data.
    PlayOnWithNewFolder();
    Tell("Loaded '" + snapshot.name + "' snapshot", Message::Type::Success);
  } catch (const std::exception& error) {
    Log::error("GameSnapshotController::LoadOnline Failed loading '" + snapshot.name + "'. Reason: " + error.what());
    Tell("Failed to load '" + snapshot.name + "'", Message::Type::Error);
  }
}

Async<> GameSnapshotController::RemoveSnapshotOnline(GameSnapshot snapshot) {
  if (!HasSessionToken()) {
    TellNotAuthenticated();
    co_return;
  }
  Tell("Removing " + snapshot.name + " snapshot...", Message::Type::Info);
  // The name is escaped because it becomes part of the query: in "a&b" the "&" would otherwise
  // start a new parameter.
  const auto answer =
      co_await Ask(HttpRequest::get(AddressOf(DELETE_SNAPSHOTS_URL, *session_token) + "&file=" + TextTools::escapeUri(snapshot.name)));
  if (answer.result != HttpResult::Success) {
    Log::error(WithoutSession(answer.error, *session_token));
    FailedCommunicatingWithServerEvent();
    co_return;
  }
  const auto status = Read<BaseResponse>(answer).value_or(BaseResponse()).status;
  // Listeners hear of the deletion only once the server has confirmed it.
  if (status == BaseResponse::STATUS_SUCCESS)
    OnSnapshotDeletedEvent(snapshot);
  else
    TellRefusal(status, "Failed deleting snapshot", "Unhandled response from server");
}

// Callers deal with a good answer first. "unauthenticated" raises the login event, "failed" gives
// the first text, and any other status, even "success", gives the second.
void GameSnapshotController::TellRefusal(const std::string& status, const std::string& failed, const std::string& unhandled) {
  if (status == BaseResponse::STATUS_UNAUTHENTICATED) return TellNotAuthenticated();
  Tell(status == BaseResponse::STATUS_FAILED ? failed : unhandled, Message::Type::Error);
}

}  // namespace nibbets
