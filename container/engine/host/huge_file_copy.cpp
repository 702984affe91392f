// Copies and renames a whole host file, and converts it to a single part.
#include <algorithm>
#include <filesystem>

#include "base/scope_guard.h"
#include "container/engine/error.h"
#include "container/engine/host/file_names.h"
#include "container/engine/host/huge_file.h"
#include "container/engine/host/replacement.h"

namespace orv {

void TSFSHugeFile::SaveToStream(TStream& stream) {
  const int64_t start = stream.Position();
  TSFSHugeFilePartitionHeader header{};
  std::ranges::copy(kPartSignature, header.Signature);
  // The copy has a single part. Everything that the stream already contains is its stub.
  header.PartitionSize = std::max(FPartitionSize, start + kPartHeaderSize + FSize);
  stream.WriteBuffer(&header, sizeof header);
  const int64_t position = FPosition;
  const base::ScopeGuard restore([&] { FPosition = position; });
  if (FSize > 0) stream.CopyFrom(*this);
  stream.SetPosition(start);
}

void TSFSHugeFile::LoadFromStream(TStream& stream) {
  const int64_t start = stream.Position();
  stream.SetPosition(0);
  TSFSHugeFilePartitionHeader header{};
  if (stream.Read(&header, sizeof header) != sizeof header ||
      std::string_view(header.Signature, sizeof header.Signature) != kPartSignature ||
      header.NextFileName[0] != '\0')
    throw ESFSError("TSFSHugeFile.LoadFromStream - header corrupted or this is not SFS file.");
  SetSize(0);
  if (const int64_t size = stream.Size() - kPartHeaderSize; size > 0) CopyFrom(stream, size);
  FPosition = 0;
  stream.SetPosition(start);
}

bool TSFSHugeFile::CopyFile(const std::string& newName) {
  if (FInMemory && FParts.size() > 1)
    throw ESFSError("TSFSHugeFile.CopyFile - Cannot copy memory SFS file.");
  std::error_code error;
  if (!FInMemory && std::filesystem::equivalent(FFileName, newName, error)) return false;
  const bool wasOpen = FIsOpen;
  if (!wasOpen && !Open(false)) return false;
  const base::ScopeGuard closer([&] {
    if (!wasOpen) Close();
  });
  try {
    THostFileReplacement copy(newName);
    copy.CopyFrom(*this);
    copy.Commit();
    return true;
  } catch (const std::exception&) {
    return false;
  }
}

bool TSFSHugeFile::RenameFile(const std::string& newName) {
  if (FInMemory && FParts.empty())
    throw ESFSError("TSFSHugeFile.RenameFile - No memory files exist.");
  const std::string target = FolderOfPath(FFileName) + NameOfPath(newName);
  if (target == FFileName) return true;
  const bool wasOpen = FIsOpen;
  if (!wasOpen && !Open(false)) return false;
  const base::ScopeGuard closer([&] {
    if (!wasOpen) Close();
  });
  if (!FInMemory && !RenameWithoutReplacing(FFileName, target)) return false;
  const bool renamed = RenameLaterParts(target);
  FParts[0]->SetFileName(target);
  FFileName = target;
  return renamed;
}

bool TSFSHugeFile::RenameLaterParts(const std::string& newName) {
  const std::string oldHost = StorableName(NameOfPath(FFileName));
  const std::string newHost = StorableName(NameOfPath(newName));
  for (size_t i = 1; i < FParts.size(); ++i) {
    const std::string oldPath = FParts[i]->FileName();
    const std::string folder = FolderOfPath(oldPath);
    std::string name = NameOfPath(oldPath);
    if (const size_t at = name.find(oldHost); at != name.npos)
      name.replace(at, oldHost.size(), newHost);
    std::string path = folder + name;
    if (path == oldPath) continue;
    if (!FInMemory && !RenameWithoutReplacing(oldPath, path)) {
      path = FreePartName(folder + newHost, i);
      if (!RenameWithoutReplacing(oldPath, path)) return false;
    }
    if (!WriteHeader(i - 1, path)) {
      if (!FInMemory) RenameWithoutReplacing(path, oldPath);
      return false;
    }
    FParts[i]->SetFileName(path);
  }
  return true;
}

bool TSFSHugeFile::DeleteFile() {
  bool deleted = FIsOpen || Open(false);
  if (!deleted && !Open(false, true)) return false;
  const std::vector<std::string> names = PartNames();
  FParts.clear();
  Close();
  FSize = 0;
  if (FInMemory) return true;
  // Starts with the first part, because without it the others are useless.
  for (const std::string& name : names) {
    std::error_code error;
    deleted = std::filesystem::remove(name, error) && deleted;
  }
  return deleted;
}

void TSFSHugeFile::SetInMemory(bool value) {
  if (value == FInMemory) return;
  if (FParts.empty()) {
    FInMemory = value;
    return;
  }
  std::vector<std::unique_ptr<TSFSAbstractFile>> parts;
  if (value) {
    for (const auto& part : FParts) {
      parts.push_back(NewPart(part->FileName(), true));
      parts.back()->Open(true);
      parts.back()->CopyFrom(*part);
    }
    FParts = std::move(parts);
  } else {
    THostFileReplacement file(FFileName);
    file.CopyFrom(*this);
    file.Commit();
    parts = std::exchange(FParts, {});
    FInMemory = false;
    if (!OpenParts()) {
      FParts = std::move(parts);
      FInMemory = true;
      throw ESFSError("TSFSHugeFile.SetInMemory - cannot open " + FFileName);
    }
  }
  FInMemory = value;
}

}  // namespace orv
