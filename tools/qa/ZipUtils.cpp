/*
 * Packs folders into zip archives and unpacks archives from a file or a stream. The public Zip and
 * Extract methods run their work through Succeeds, which turns exceptions into a log line and
 * false. Both ways of extracting end in the same loop, which checks each entry's target before it
 * writes the file. A failure stops the loop and leaves the files already written, so the caller
 * must clean up.
 */
#include "tools/qa/ZipUtils.h"

#include <iterator>

#include "engine/core/Log.h"
#include "engine/files/Files.h"

namespace nibbets {

using engine::FileError;
using engine::Files;
using engine::IfExists;
using engine::Log;

namespace {

// Catches only exceptions derived from std::exception; others pass through to the caller.
template <class Work>
bool Succeeds(const std::string& failure, Work work) {
  try {
    work();
    return true;
  } catch (const std::exception& error) {
    Log::error(failure + " with message: " + error.what());
    return false;
  }
}

}  // namespace

bool ZipUtils::Zip(const std::string& source_folder_path, const std::string& destination_zip_path, Archive::Level compression_level,
                   bool include_base_directory) {
  return Succeeds("ZipUtils::Zip, Failed zipping folder",
                  [&] { Archive::create(source_folder_path, destination_zip_path, compression_level, include_base_directory); });
}

bool ZipUtils::Extract(const std::string& archive_path, const std::string& destination_folder) {
  return Succeeds("ZipUtils::Extract, Failed unzipping archive", [&] { ExtractToDirectory(archive_path, destination_folder); });
}

bool ZipUtils::Extract(std::istream& stream, const std::string& destination_folder) {
  return Succeeds("ZipUtils::Extract, Failed unzipping archive", [&] {
    // Reads raw bytes up to the end of the stream; the empty braces are the end iterator. A stream
    // iterator that skips blanks would damage the archive.
    ExtractToDirectory(Archive::fromMemory({std::istreambuf_iterator<char>(stream), {}}), destination_folder);
  });
}

void ZipUtils::ExtractToDirectory(const std::string& archive_path, const std::string& destination_directory_name) {
  ExtractToDirectory(Archive::open(archive_path), destination_directory_name);
}

void ZipUtils::ExtractToDirectory(const Archive& archive, const std::string& destination_directory_name, bool overwrite_files) {
  for (std::size_t entry = 0; entry < archive.entries().size(); ++entry)
    ExtractRelativeToDirectory(archive, entry, destination_directory_name, overwrite_files);
}

void ZipUtils::ExtractRelativeToDirectory(const Archive& archive, std::size_t entry, const std::string& destination_directory_name, bool overwrite) {
  Files::createFolder(destination_directory_name);
  // The slash at the end matters for the check below: without it "/data/new" would also be a
  // prefix of "/data/new2/a".
  const auto destination = Files::absolute(destination_directory_name + "/");
  const auto& name = archive.entries().at(entry).name;
  const auto target = Files::absolute(Files::join(destination, name));
  // With the destination "/data/new/", the entry "../new2/a" resolves to "/data/new2/a" and is
  // refused before anything is written for it.
  if (!target.starts_with(destination)) throw FileError("the entry " + name + " lies outside of " + destination);
  // A name that ends with a slash stands for a folder and has no content to write.
  if (target.ends_with('/')) return Files::createFolder(target);
  // Archives need not list a folder before its files, so the parent is created here.
  Files::createFolder(Files::folderOf(target));
  ExtractToFile(archive, entry, target, overwrite);
}

void ZipUtils::ExtractToFile(const Archive& archive, std::size_t entry, const std::string& destination_file_name, bool overwrite) {
  // Stays outside the try, so a failed write still ends the extraction. Without overwrite, a file
  // that exists already, or a name that occurs twice in the archive, is such a failure.
  Files::write(destination_file_name, archive.read(entry), overwrite ? IfExists::Overwrite : IfExists::Fail);
  try {
    Files::setModified(destination_file_name, archive.entries().at(entry).modified);
  } catch (const FileError&) {  // an unpacked file with a wrong date does no harm
  }
}

}  // namespace nibbets
