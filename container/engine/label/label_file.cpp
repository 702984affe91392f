#include "container/engine/label/label_file.h"

#include <libintl.h>
#include <unistd.h>

#include <algorithm>
#include <filesystem>

#include "container/engine/directory/name_collation.h"
#include "container/engine/error.h"
#include "container/engine/file_system/container_files.h"
#include "container/engine/host/replacement.h"
#include "container/engine/host/volume.h"
#include "container/engine/maintenance/rebuild.h"
#include "container/streams/memory_stream.h"

namespace orv {
namespace {

TzelSFS theLabelFile;

// Part of the file format: the entries of every document are encrypted with the first password.
constexpr const char* kLabelFilePassword = "83172mRT9-WXB4780pqzsNN";
constexpr const char* kFallbackPassword = "qzvk";

constexpr auto kLevel = TSFSCompressionLevel::zlibFastest;

constexpr const char* kMarkEntry = "Layout.ini";  // an empty entry that every document has
constexpr const char* kLayoutEntry = "LayoutDef.lyd";
constexpr const char* kPropertiesEntry = "LayoutProps.def";
constexpr const char* kHistoryEntry = "History.xml";
constexpr const char* kPictureEntry = "PreviewImage.png";

struct TEntry {
  const char* Name;
  std::optional<std::string> TLabelEntries::*Content;
  bool StaysWhenUnset;
};

constexpr TEntry kEntries[] = {
    {kLayoutEntry, &TLabelEntries::DBObjects, true},
    {kPropertiesEntry, &TLabelEntries::LayoutProperties, true},
    {"UserSettings.def", &TLabelEntries::UserSettings, true},
    {"Devices.def", &TLabelEntries::Devices, true},
    {"DBConnections.def", &TLabelEntries::DBConnections, false},
    {kHistoryEntry, &TLabelEntries::History, false},
    {"CompoundPrompts.def", &TLabelEntries::CompoundPrompts, false},
    {"Infos.txt", &TLabelEntries::PreviewInfos, false},
    {kPictureEntry, &TLabelEntries::PreviewImage, false},
};

bool IsPreview(const TEntry& entry) {
  return entry.Content == &TLabelEntries::PreviewInfos ||
         entry.Content == &TLabelEntries::PreviewImage;
}

std::string NotValid(const std::string& fileName) {
  std::string text = gettext("The file %s is not a valid file");
  return text.replace(text.find("%s"), 2, fileName);
}

std::unique_ptr<TSingleFileSystem> OpenContainer(const std::string& fileName, uint32_t mode) {
  auto container = std::make_unique<TSingleFileSystem>(fileName, mode);
  container->OnPassword = TzelSFS::OnGetPassword;
  return container;
}

// The limit for all entries together. A photo of 50 megapixels, stored as a bitmap, takes half of
// it. A file that states more was made to fill the memory.
constexpr int64_t kLargestContent = 384 << 20;

void CheckSize(const std::string& name, int64_t size) {
  if (size > kLargestContent) throw TzelSFSException("The entry " + name + " is too large");
}

// `total` counts the bytes of the entries so far.
std::string ReadAll(TSFSFileStream& stream, int64_t& total) {
  CheckSize(stream.FileName(), total += stream.Size());
  return stream.ReadAll();
}

// Returns the system's error, if there is one. The engine's message only names the step that
// failed.
std::string WhyNotWritten(const std::string& fileName, const std::exception& error) {
  if (!LastDiskFailure()) return error.what();
  return fileName + ": " + LastDiskFailure().message();
}

std::optional<std::string> ReadEntry(TSingleFileSystem& zelFile, const char* name) {
  if (!zelFile.FileExists(name)) return std::nullopt;
  zelFile.OnPassword = TzelSFS::OnGetPassword;
  TSFSFileStream stream(zelFile, name, fmOpenRead);
  int64_t total = 0;
  return ReadAll(stream, total);
}

}  // namespace

TzelSFS* const zelSFS = &theLabelFile;

void TzelSFS::OnGetPassword(const std::string&, std::string& newPassword, bool& skipFile) {
  skipFile = false;
  if (newPassword.empty())
    newPassword = kLabelFilePassword;
  else if (newPassword == kLabelFilePassword)
    newPassword = kFallbackPassword;
  else
    skipFile = true;
}

bool TzelSFS::LoadLayout() {
  if (FFilename.empty()) throw TzelSFSException("No filename");
  FErrorMsgString.clear();
  if (!IsSFSFile(FFilename)) {
    const bool isReadable = access(FFilename.c_str(), R_OK) == 0;
    FErrorMsgString = isReadable ? NotValid(FFilename) : std::generic_category().message(errno);
    return false;
  }
  FIsReadOnly = IsReadOnlyFile(FFilename);
  try {
    const auto container = OpenContainer(FFilename, fmOpenRead | fmShareDenyWrite);
    for (const char* const name : {kMarkEntry, kPropertiesEntry, kLayoutEntry}) {
      if (container->FileExists(name)) continue;
      FErrorMsgString = gettext("File content is not valid");
      return false;
    }
    int64_t total = 0;
    for (const TEntry& entry : kEntries) {
      if (IsPreview(entry)) continue;
      this->*entry.Content = std::nullopt;
      if (!container->FileExists(entry.Name)) continue;
      TSFSFileStream stream(*container, entry.Name, fmOpenRead);
      // Uncompressed entries, apart from the history, were written by another system and are
      // skipped.
      if (stream.HasSFSHeaderSignature() || entry.Name == kHistoryEntry)
        this->*entry.Content = ReadAll(stream, total);
    }
  } catch (const ESFSError&) {
    // The engine's message only names the step that failed, so the user gets a general one.
    FErrorMsgString = gettext("It is damaged, or it is not a label.");
    return false;
  } catch (const std::exception& error) {
    FErrorMsgString = error.what();
    return false;
  }
  if (!DBObjects)
    FErrorMsgString = NotValid(FFilename) + ".\r\n" +
                      gettext("Check for Operating System Base Conversion on orv web site?");
  return DBObjects.has_value();
}

void TzelSFS::CreateBackup() {
  std::filesystem::path backup = FFilename;
  backup.replace_extension(".bak");
  LastDiskFailure().clear();
  try {
    base::SafeFile::RemoveLeftovers(backup);
    TSFSHugeFile file(FFilename, true, false);
    file.Open(false);
    THostFileReplacement copy(backup);
    copy.TakeRights(FFilename);  // the copy contains the same secrets, such as database passwords
    copy.CopyFrom(file);
    copy.Commit();
  } catch (const std::exception& error) {
    FErrorMsgString = WhyNotWritten(backup, error);
    if (OnBackupError) OnBackupError(gettext("Backup file creation:") + (' ' + FErrorMsgString));
  }
}

bool TzelSFS::SaveLayout(bool doBackupFile) {
  if (FFilename.empty()) throw TzelSFSException("No filename");
  FErrorMsgString.clear();
  const bool exists = std::filesystem::exists(FFilename);
  if (exists && doBackupFile) CreateBackup();
  FIsReadOnly = exists && IsReadOnlyFile(FFilename);
  base::SafeFile::RemoveLeftovers(FFilename);
  LastDiskFailure().clear();
  THostFileReplacement file(FFilename);
  const auto old = exists ? OpenContainer(FFilename, fmOpenRead | fmShareDenyNone) : nullptr;
  try {
    if (old) {
      // Copies only the entries that are not replaced. A copy of the whole file would keep unused
      // space for the others.
      TContainerRebuild rebuild(*old);
      rebuild.Skips = [&](const std::string& name) {
        const auto isName = [&](const char* known) { return Q_AnsiPCompText(name, known) == 0; };
        return isName(kMarkEntry) || std::ranges::any_of(kEntries, [&](const TEntry& entry) {
                 return isName(entry.Name) && (!entry.StaysWhenUnset || this->*entry.Content);
               });
      };
      std::string log;
      rebuild.Run(file.Path(), log);
    }
    {
      const auto container = OpenContainer(file.Path(), old ? fmOpenReadWrite : fmCreate);
      WriteEntries(*container);
      container->FlushFileBuffers();
    }
    file.Commit();
  } catch (const std::exception& error) {
    FErrorMsgString = WhyNotWritten(FFilename, error);
    return false;
  }
  return true;
}

void TzelSFS::WriteEntries(TSingleFileSystem& container) const {
  int64_t total = 0;
  const auto write = [&](const char* name, const std::string& content) {
    CheckSize(name, total += content.size());
    TSFSFileStream stream(container, name, fmCreate, kLabelFilePassword, "", "", kLevel);
    stream.WriteBuffer(content.data(), content.size());
  };
  write(kMarkEntry, "");
  for (const TEntry& entry : kEntries)
    if (this->*entry.Content) write(entry.Name, *(this->*entry.Content));
}

std::unique_ptr<TSingleFileSystem> TzelSFS::OpenReadZelFile(const std::string& fileName) {
  return IsSFSFile(fileName) ? OpenContainer(fileName, fmOpenRead | fmShareDenyNone) : nullptr;
}

std::unique_ptr<TSingleFileSystem> TzelSFS::OpenReadWriteZelFile(const std::string& fileName) {
  return IsSFSFile(fileName) ? OpenContainer(fileName, fmOpenReadWrite | fmShareDenyWrite)
                             : nullptr;
}

std::optional<std::string> TzelSFS::GetPreviewPicture(TSingleFileSystem& zelFile) {
  return ReadEntry(zelFile, kPictureEntry);
}

std::optional<std::string> TzelSFS::GetPreviewInfos(TSingleFileSystem& zelFile) {
  return ReadEntry(zelFile, kHistoryEntry);
}

std::optional<std::string> TzelSFS::GetHistoryStream(TSingleFileSystem& zelFile) {
  return ReadEntry(zelFile, kHistoryEntry);
}

void TzelSFS::SetPreviewPicture(TSingleFileSystem& zelFile, const std::string& picture) {
  if (picture.empty()) return;
  TMemoryStream content(picture);
  TSFSFileStream::StoreWhole(zelFile, kPictureEntry, content, "",
                             zelFile.DefaultCompressionLevel());
}

void TzelSFS::SetHistoryStream(TSingleFileSystem& zelFile, const std::string& history) {
  if (history.empty()) return;
  TMemoryStream content(history);
  TSFSFileStream::StoreWhole(zelFile, kHistoryEntry, content, kLabelFilePassword, kLevel);
}

}  // namespace orv
