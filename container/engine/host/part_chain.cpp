// Finds, appends and deletes the part files of a host file.
#include <algorithm>
#include <cstring>
#include <filesystem>

#include "base/text.h"
#include "container/engine/error.h"
#include "container/engine/host/file_names.h"
#include "container/engine/host/huge_file.h"

namespace orv {
namespace {

constexpr size_t kLongestName = 259;

// Returns the folder of the later parts. It is that of the real first part, not that of a link to
// it.
std::string PartsFolder(const std::string& fileName) {
  std::error_code error;
  const auto path = std::filesystem::canonical(fileName, error);
  return FolderOfPath(error ? fileName : path.string());
}

// A stored name must not lead to another folder.
bool IsPlainName(const std::string& name) {
  return name != "." && name != ".." && name.find_first_of("/\\") == std::string::npos;
}

// Returns the number of bytes in front of the first part's header. Only a header that is followed
// by a container counts, because the stub may contain the signature as text.
int64_t FindStubSize(TSFSAbstractFile& file) {
  constexpr int64_t kWindow = 1 << 20;
  constexpr int64_t kNeeded = sizeof(TSFSHugeFilePartitionHeader) + kContainerSignature.size();
  std::string window(std::min(kWindow, file.Size()), '\0');
  for (int64_t start = 0; start + kNeeded <= file.Size(); start += kWindow - kNeeded + 1) {
    const int64_t got = file.ReadAt(start, window.data(), window.size());
    const std::string_view bytes(window.data(), got);
    if (start == 0 && bytes.starts_with(kPartSignature)) return 0;
    for (size_t at = 0; (at = bytes.find(kPartSignature, at)) != bytes.npos; ++at) {
      if (static_cast<int64_t>(at) + kNeeded > got) break;
      if (bytes.substr(at + sizeof(TSFSHugeFilePartitionHeader)).starts_with(kContainerSignature))
        return start + at;
    }
  }
  return 0;
}

}  // namespace

std::unique_ptr<TSFSAbstractFile> TSFSHugeFile::NewPart(const std::string& fileName,
                                                        bool inMemory) const {
  if (inMemory) return std::make_unique<TSFSMemoryFile>(fileName, FReadOnly, FExclusive);
  return std::make_unique<TSFSDiskFile>(fileName, FReadOnly, FExclusive);
}

std::unique_ptr<TSFSAbstractFile> TSFSHugeFile::OpenPart(const std::string& fileName) const {
  auto file = NewPart(fileName, false);
  if (!file->Open(false)) return nullptr;
  if (!FInMemory) return file;
  auto copy = NewPart(fileName, true);
  copy->Open(true);
  copy->CopyFrom(*file);
  return copy;
}

bool TSFSHugeFile::ReadHeader(size_t part, TSFSHugeFilePartitionHeader& header) const {
  return FParts[part]->ReadAt(HeaderOffset(part), &header, sizeof header) == sizeof header &&
         std::string_view(header.Signature, sizeof header.Signature) == kPartSignature;
}

bool TSFSHugeFile::WriteHeader(size_t part, const std::string& nextFileName) {
  const std::string stored = base::EncodeBytes(base::ToUtf16(NameOfPath(nextFileName)));
  if (stored.size() > kLongestName) return false;
  TSFSHugeFilePartitionHeader header{};
  std::ranges::copy(kPartSignature, header.Signature);
  header.PartitionSize = FPartitionSize;
  std::ranges::copy(stored, header.NextFileName);
  return FParts[part]->WriteAt(HeaderOffset(part), &header, sizeof header) == sizeof header;
}

bool TSFSHugeFile::OpenParts() {
  const std::string folder = PartsFolder(FFileName);
  for (std::string name = FFileName;;) {
    const auto sameName = [&](const auto& part) { return part->FileName() == name; };
    if (std::ranges::any_of(FParts, sameName)) return false;
    auto opened = OpenPart(name);
    if (!opened) return false;
    FParts.push_back(std::move(opened));
    const size_t part = FParts.size() - 1;
    const int64_t size = FParts.back()->Size();
    if (part == 0) FStubSize = FindStubSize(*FParts.back());

    TSFSHugeFilePartitionHeader header{};
    bool valid = ReadHeader(part, header);
    const std::string next(header.NextFileName, strnlen(header.NextFileName, kLongestName));
    if (valid && part == 0) {
      // A container that was saved as one part may be longer than the usual part size.
      SetPartitionSize(next.empty() ? std::max(header.PartitionSize, size) : header.PartitionSize);
      valid = FPartitionSize >= kMinPartitionSize && FStubSize < FPartitionDataSize;
    }
    if (!valid || size > FPartitionSize) {
      FParts.pop_back();
      return false;
    }
    if (next.empty()) return true;
    if (size != FPartitionSize || !IsPlainName(next)) return false;
    name = folder + base::ToUtf8(base::DecodeBytes(next));
  }
}

bool TSFSHugeFile::Open(bool create, bool ignoreErrors) {
  if (FIsOpen) throw ESFSError("TSFSHugeFile.InternalOpen - File is already open.");
  if (FInMemory && !create && !FParts.empty()) {
    FPosition = 0;
    return FIsOpen = true;
  }
  if (!FParts.empty()) throw ESFSError("TSFSHugeFile.InternalOpen - File was not closed.");
  FStubSize = FSize = FPosition = 0;
  if (create) {
    std::vector<std::string> replaced;
    if (!FInMemory) {
      TSFSHugeFile old(FFileName, true, false);
      if (old.Open(false, true)) replaced = old.PartNames();
    }
    FIsOpen = AppendPart();
    std::error_code ignored;
    for (size_t i = 1; FIsOpen && i < replaced.size(); ++i)
      std::filesystem::remove(replaced[i], ignored);
    return FIsOpen;
  }
  const bool whole = OpenParts();
  if (FParts.empty() || (!whole && !ignoreErrors)) {
    FParts.clear();
    return false;
  }
  FSize = -FStubSize;
  for (const auto& part : FParts) FSize += part->Size() - kPartHeaderSize;
  return FIsOpen = true;
}

void TSFSHugeFile::Close() {
  FIsOpen = false;
  FPosition = 0;
  if (FInMemory) return;
  FParts.clear();
  FSize = 0;
}

bool TSFSHugeFile::AppendPart() {
  const size_t number = FParts.size();
  const std::string name = number == 0 ? FFileName : FreePartName(FFileName, number);
  auto part = NewPart(name, FInMemory);
  if (!part->Open(true)) return false;
  FParts.push_back(std::move(part));
  if (WriteHeader(number, "") && (number == 0 || WriteHeader(number - 1, name))) return true;
  FParts.pop_back();
  std::error_code ignored;
  if (!FInMemory) std::filesystem::remove(name, ignored);
  return false;
}

void TSFSHugeFile::DeleteLastPart() {
  if (FParts.size() < 2) throw ESFSError("TSFSHugeFile.DeleteLastPartFile - No parts to delete.");
  // The chain is shortened before the file is deleted, so that it never refers to a missing file.
  if (!WriteHeader(FParts.size() - 2, ""))
    throw ESFSError("TSFSHugeFile.DeleteLastPartFile - Stream write error");
  const std::string name = FParts.back()->FileName();
  FParts.pop_back();
  std::error_code ignored;
  if (!FInMemory) std::filesystem::remove(name, ignored);
}

std::vector<std::string> TSFSHugeFile::PartNames() const {
  std::vector<std::string> names;
  for (const auto& part : FParts) names.push_back(part->FileName());
  return names;
}

}  // namespace orv
