// The label document file: which entries it has, and how they are protected.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "container/engine/entries/file_stream.h"
#include "container/engine/file_system/single_file_system.h"

namespace orv {

class ZELCORE02_EXPORT TzelSFSException : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

class ZELCORE02_EXPORT TzelSFSExceptionReadOnly : public TzelSFSException {
 public:
  using TzelSFSException::TzelSFSException;
};

// The content of a document's entries: XML, a PNG picture, a text in Windows-1252.
struct TLabelEntries {
  std::optional<std::string> DBObjects;
  std::optional<std::string> LayoutProperties;
  std::optional<std::string> UserSettings;
  std::optional<std::string> Devices;
  std::optional<std::string> DBConnections;
  std::optional<std::string> History;
  std::optional<std::string> CompoundPrompts;
  std::optional<std::string> PreviewInfos;
  std::optional<std::string> PreviewImage;
};

// Every object is on its own, so that a worker thread can use one while the user interface uses
// another; the static operations hold no state at all.
class ZELCORE02_EXPORT TzelSFS : public TLabelEntries {
 public:
  const std::string& Filename() const { return FFilename; }
  void SetFilename(std::string value) { FFilename = std::move(value); }

  // Reads all entries but those of the preview. An entry that the file lacks has no value
  // afterwards. False, with the reason in GetErrorMessage, when the file cannot be read or is no
  // document.
  bool LoadLayout();

  // Stores the entries in a new file that takes the old one's place when it is whole; until then
  // the old one stands. Other entries in the file are kept. An entry that has no value here is also
  // kept when it is one of the first four, but removed when it is not. False, with the reason in
  // GetErrorMessage, when an entry cannot be stored. Throws when the file may not be written.
  bool SaveLayout(bool doBackupFile);

  void FreeStreams() { static_cast<TLabelEntries&>(*this) = {}; }

  const std::string& GetErrorMessage() const { return FErrorMsgString; }
  // Whether the file that was loaded or saved last is read-only.
  bool IsReadOnly() const { return FIsReadOnly; }

  // Tells the user that the backup copy failed; saving goes on.
  std::function<void(const std::string& message)> OnBackupError;

  // A document's container, or null for a file that is none. Throws when it cannot be opened.
  static std::unique_ptr<TSingleFileSystem> OpenReadZelFile(const std::string& fileName);
  static std::unique_ptr<TSingleFileSystem> OpenReadWriteZelFile(const std::string& fileName);

  // Nothing when the entry is missing. The infos are the save history, which tells of author and
  // size.
  static std::optional<std::string> GetPreviewPicture(TSingleFileSystem& zelFile);
  static std::optional<std::string> GetPreviewInfos(TSingleFileSystem& zelFile);
  static std::optional<std::string> GetHistoryStream(TSingleFileSystem& zelFile);
  // Empty content changes nothing.
  static void SetPreviewPicture(TSingleFileSystem& zelFile, const std::string& picture);
  static void SetHistoryStream(TSingleFileSystem& zelFile, const std::string& history);

  // The password handler of documents: offers the label-file password, then the fallback.
  static void OnGetPassword(const std::string& fileName, std::string& newPassword, bool& skipFile);

 private:
  void CreateBackup();
  void WriteEntries(TSingleFileSystem& container) const;

  std::string FFilename;
  std::string FErrorMsgString;
  bool FIsReadOnly = false;
};

// Its OnBackupError is called for every document that is saved, on the thread that saves it.
ZELCORE02_EXPORT extern TzelSFS* const zelSFS;

}  // namespace orv
