#include "engine/files/Zip.h"

#include <zip.h>

#include <array>
#include <filesystem>

#include "engine/files/Files.h"

namespace engine {
namespace {

std::string messageOf(int code) {
  zip_error_t error;
  zip_error_init_with_code(&error, code);
  std::string text = zip_error_strerror(&error);
  zip_error_fini(&error);
  return text;
}

// An archive that is being made. libzip reads and writes all files when it closes the archive; until then there is no
// file at `path`.
class Packing {
 public:
  Packing(const std::string& path, Zip::Level level) : path_(path), level_(level) {
    int code = 0;
    archive_ = zip_open(path.c_str(), ZIP_CREATE | ZIP_EXCL, &code);
    if (!archive_) throw FileError("cannot create " + path + ": " + messageOf(code));
  }
  ~Packing() {
    if (archive_) zip_discard(archive_);
  }
  Packing(const Packing&) = delete;

  void addFolder(const std::string& name, std::int64_t modified) {
    const auto index = zip_dir_add(archive_, name.c_str(), ZIP_FL_ENC_UTF_8);
    check(index >= 0);
    check(zip_file_set_mtime(archive_, static_cast<zip_uint64_t>(index), modified / 1000, 0) == 0);
  }

  void addFile(const std::string& name, const std::string& path) {
    auto* source = zip_source_file(archive_, path.c_str(), 0, -1);
    check(source != nullptr);
    const auto index = zip_file_add(archive_, name.c_str(), source, ZIP_FL_ENC_UTF_8);
    if (index < 0) zip_source_free(source);
    check(index >= 0);
    const bool store = level_ == Zip::Level::None;
    check(zip_set_file_compression(archive_, static_cast<zip_uint64_t>(index), store ? ZIP_CM_STORE : ZIP_CM_DEFLATE,
                                   level_ == Zip::Level::Fastest ? 1 : 0) == 0);
  }

  void finish() {
    if (zip_get_num_entries(archive_, 0) == 0) {
      // libzip writes no file for an archive without entries, so this writes the bytes of an empty archive.
      Files::write(path_, std::string("PK\5\6") + std::string(18, '\0'), IfExists::Fail);
      return;
    }
    check(zip_close(archive_) == 0);
    archive_ = nullptr;
  }

 private:
  void check(bool good) {
    if (!good) throw FileError("cannot pack " + path_ + ": " + zip_strerror(archive_));
  }
  std::string path_;
  Zip::Level level_;
  zip_t* archive_;
};

// libzip opens an empty file as an archive without entries, but for the game it is a file that was never written.
void refuseNothing(std::size_t size, const std::string& name) {
  if (size == 0) throw FileError("cannot open " + name + ": it is empty");
}

}  // namespace

void Zip::create(const std::string& folder, const std::string& zipPath, Level level, bool belowFolderName) {
  const auto root = Files::absolute(folder + "/");
  const auto prefix = belowFolderName ? Files::nameOf(root.substr(0, root.size() - 1)) + "/" : "";
  const auto paths = Files::list(root, "*", Files::Depth::Recursive);  // listed before the archive is made, which may lie in the same folder
  Packing packing(zipPath, level);
  if (paths.empty() && belowFolderName) packing.addFolder(prefix, Files::modified(root));
  for (std::size_t i = 0; i < paths.size(); ++i) {
    const auto& path = paths[i];
    const auto name = prefix + path.substr(root.size());
    if (!Files::folderExists(path)) {
      packing.addFile(name, path);
    } else if (i + 1 == paths.size() || !paths[i + 1].starts_with(path + "/")) {
      packing.addFolder(name, Files::modified(path));  // only empty folders need an entry: the others come with their files
    }
  }
  packing.finish();
}

struct Zip::Archive {
  std::string name;
  std::string bytes;  // libzip reads from here while the archive is open
  zip_t* zip = nullptr;
  ~Archive() {
    if (zip) zip_discard(zip);
  }
};

Zip Zip::open(const std::string& path) {
  auto archive = std::make_unique<Archive>();
  archive->name = path;
  int code = 0;
  archive->zip = zip_open(path.c_str(), ZIP_RDONLY, &code);
  if (!archive->zip) throw FileError("cannot open " + path + ": " + messageOf(code));
  refuseNothing(std::filesystem::file_size(path), path);
  return Zip(std::move(archive));
}

Zip Zip::fromMemory(std::string bytes) {
  auto archive = std::make_unique<Archive>();
  archive->name = "the archive in memory";
  archive->bytes = std::move(bytes);
  refuseNothing(archive->bytes.size(), archive->name);
  zip_error_t error;
  zip_error_init(&error);
  auto* source = zip_source_buffer_create(archive->bytes.data(), archive->bytes.size(), 0, &error);
  if (source) archive->zip = zip_open_from_source(source, ZIP_RDONLY, &error);
  if (source && !archive->zip) zip_source_free(source);
  const std::string problem = zip_error_strerror(&error);
  zip_error_fini(&error);
  if (!archive->zip) throw FileError("cannot open " + archive->name + ": " + problem);
  return Zip(std::move(archive));
}

Zip::Zip(std::unique_ptr<Archive> archive) : archive_(std::move(archive)) {
  const auto count = zip_get_num_entries(archive_->zip, 0);
  for (zip_int64_t i = 0; i < count; ++i) {
    zip_stat_t stat;
    if (zip_stat_index(archive_->zip, static_cast<zip_uint64_t>(i), ZIP_FL_ENC_RAW, &stat) != 0 || !(stat.valid & ZIP_STAT_NAME))
      throw FileError("cannot read entry " + std::to_string(i) + " of " + archive_->name);
    entries_.push_back({stat.name, stat.valid & ZIP_STAT_MTIME ? stat.mtime * std::int64_t{1000} : 0});
  }
}
Zip::Zip(Zip&&) noexcept = default;
Zip::~Zip() = default;

// Reads to the very end, since libzip compares the checksum only there.
template <class Take>
void Zip::readInto(std::size_t entry, Take take) const {
  const auto fail = [&](const char* why) { throw FileError("cannot unpack " + entries_.at(entry).name + " from " + archive_->name + ": " + why); };
  const std::unique_ptr<zip_file_t, int (*)(zip_file_t*)> file(zip_fopen_index(archive_->zip, entry, 0), zip_fclose);
  if (!file) fail(zip_strerror(archive_->zip));
  std::array<char, 1 << 16> buffer;
  for (;;) {
    const auto count = zip_fread(file.get(), buffer.data(), buffer.size());
    if (count < 0) fail(zip_file_strerror(file.get()));
    if (count == 0) return;
    take(std::string_view(buffer.data(), static_cast<std::size_t>(count)));
  }
}

std::string Zip::read(std::size_t entry) const {
  std::string data;
  readInto(entry, [&](std::string_view part) { data += part; });
  return data;
}

void Zip::verify() const {
  for (std::size_t i = 0; i < entries_.size(); ++i) readInto(i, [](std::string_view) {});
}

}  // namespace engine
