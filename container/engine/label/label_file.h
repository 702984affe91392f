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

// The objects are independent of each other, so a worker thread can use one while the user
// interface is using another one. The static functions have no state.
class ZELCORE02_EXPORT TzelSFS : public TLabelEntries {
 public:
  const std::string& Filename() const { return FFilename; }
  void SetFilename(std::string value) { FFilename = std::move(value); }

  // Reads all entries except the preview. Entries that the file lacks have no value afterwards.
  // Returns false if the file cannot be read or is not a document. GetErrorMessage returns the
  // reason.
  bool LoadLayout();

  // Stores the entries in a new file, which replaces the old one after it was written completely.
  // Other entries of the old file are kept. If an entry has no value here, it is kept if it is one
  // of the first four of TLabelEntries, and removed otherwise. Returns false if an entry cannot be
  // stored, and GetErrorMessage returns the reason. Throws an exception if the file is read-only.
  bool SaveLayout(bool doBackupFile);

  void FreeStreams() { static_cast<TLabelEntries&>(*this) = {}; }

  const std::string& GetErrorMessage() const { return FErrorMsgString; }
  // Returns whether the last file that was loaded or saved is read-only.
  bool IsReadOnly() const { return FIsReadOnly; }

  // Called if the backup copy fails. The file is saved in spite of that.
  std::function<void(const std::string& message)> OnBackupError;

  // Opens the container of a document. Returns null if the file is not a document, and throws an
  // exception if it cannot be opened.
  static std::unique_ptr<TSingleFileSystem> OpenReadZelFile(const std::string& fileName);
  static std::unique_ptr<TSingleFileSystem> OpenReadWriteZelFile(const std::string& fileName);

  // These functions return std::nullopt if the entry is missing. The infos are the save history,
  // which contains the author and the size.
  static std::optional<std::string> GetPreviewPicture(TSingleFileSystem& zelFile);
  static std::optional<std::string> GetPreviewInfos(TSingleFileSystem& zelFile);
  static std::optional<std::string> GetHistoryStream(TSingleFileSystem& zelFile);
  // Stores the preview, unless it is empty.
  static void SetPreviewPicture(TSingleFileSystem& zelFile, const std::string& picture);
  static void SetHistoryStream(TSingleFileSystem& zelFile, const std::string& history);

  // The password handler of documents. It tries the two passwords that their entries can have.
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
