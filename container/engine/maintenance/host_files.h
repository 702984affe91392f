// Files and folders of the host as import and export see them.
#pragma once

#include <cstdint>
#include <filesystem>
#include <string>

namespace orv {

// Convert names between the host's UTF-8 and the Windows-1252 of entries.
std::string EntryNameOf(const std::filesystem::path& name);
// Throws for a stored name that would lead out of its folder.
std::filesystem::path HostNameOf(const std::string& entryName);

// Attributes as entries have them. Of these the host knows read-only, folder and, by a leading dot,
// hidden.
uint32_t HostAttributes(const std::filesystem::path& path);
void SetHostAttributes(const std::filesystem::path& path, uint32_t attributes);

// The time of the last change, as entries have it.
int64_t HostFileTime(const std::filesystem::path& path);
void SetHostFileTime(const std::filesystem::path& path, int64_t time);

// A file, or a folder that is to exist, below the folder that is copied.
struct TCopiedFile {
  std::string Name;              // of the entry; empty for a folder alone
  std::string Folder;            // of the entry, with "\" between the names; empty at the top
  std::filesystem::path OnHost;  // relative to the folder that is copied
};

}  // namespace orv
