// Our copy of the directory of a printer's memory. Communication plug-ins fill it on their own
// threads; the export asks it what need not be sent again.
//
// Each call takes the list's lock. Whoever keeps an item while another thread may change the list
// holds EnterCriticalSection, and takes it after the status's lock when both are needed.
#pragma once

#include <QStringList>
#include <atomic>
#include <optional>
#include <vector>

#include "common/threads/critical_section.h"
#include "zelobjectsdb_export.h"

namespace orv {

enum class TzelQuillanFolder : uint8_t {
  zelqfLabels,
  zelqfFonts,
  zelqfImages,
  zelqfMisc,
  zelqfExecute,
  zelqfMemory,
};

struct TzelDeviceFileListItem {
  TzelQuillanFolder Folder = TzelQuillanFolder::zelqfLabels;
  QString Filename;  // without the extension
  QString Ext;       // without the point
  // Size, date and time are the texts that the printer sends.
  QString Size;
  QString Date;
  QString Time;

  bool operator==(const TzelDeviceFileListItem&) const = default;
};

class ZELOBJECTSDB_EXPORT TzelDeviceFileList {
 public:
  [[nodiscard]] TzelIntfCriticalSection::TLock EnterCriticalSection() const {
    return FCriticalSection.Enter();
  }

  // A flag for the callers. The list itself only copies it in Assign.
  bool Changed() const { return FChanged; }
  void SetChanged(bool value) { FChanged = value; }

  // Appends an item. The reference is valid until an item is added or deleted.
  TzelDeviceFileListItem& Add(TzelDeviceFileListItem item = {});
  // Adds a font that has just been sent into the printer's volatile memory.
  void AddFont(const QString& fontName);
  // Copies all items, or only those of one folder. The two lists are never locked at the same time.
  void Assign(const TzelDeviceFileList& source, std::optional<TzelQuillanFolder> folder = {});
  void Clear();
  // Deletes the last item in the folder that has exactly this name.
  void DeleteItem(const QString& fileName, TzelQuillanFolder folder);
  // An index that is too large is ignored; a negative one throws EzelOutOfRange.
  void DeleteItem(int index);

  int Count() const;
  // Throws EzelOutOfRange for an index outside the list.
  TzelDeviceFileListItem Items(int index) const;
  // Returns whether the items or their order are different. Null is always different.
  bool IsDifferent(const TzelDeviceFileList* source) const;
  // Returns the index of the font or picture with this name, or -1 if there is none. Letter case
  // does not matter.
  int FindFontByName(const QString& name) const { return Find(name, TFolder::zelqfFonts); }
  int FindImageByName(const QString& name) const { return Find(name, TFolder::zelqfImages); }

  int GetFolderCount(TzelQuillanFolder folder) const;
  int GetFontCount() const { return GetFolderCount(TFolder::zelqfFonts); }
  int GetImageCount() const { return GetFolderCount(TFolder::zelqfImages); }
  int GetLabelCount() const { return GetFolderCount(TFolder::zelqfLabels); }
  int GetMiscCount() const { return GetFolderCount(TFolder::zelqfMisc); }

  // The names of a folder's files, with their extensions.
  QStringList GetFolderList(TzelQuillanFolder folder) const;
  QStringList GetFontList() const { return GetFolderList(TFolder::zelqfFonts); }
  QStringList GetIMGList() const { return GetFolderList(TFolder::zelqfImages); }
  QStringList GetLabelList() const { return GetFolderList(TFolder::zelqfLabels); }
  QStringList GetMiscList() const { return GetFolderList(TFolder::zelqfMisc); }

 private:
  using TFolder = TzelQuillanFolder;
  using TItem = TzelDeviceFileListItem;

  int Find(const QString& name, TzelQuillanFolder folder) const;
  std::vector<TItem> Snapshot() const;

  std::vector<TItem> FList;
  std::atomic<bool> FChanged = false;
  mutable TzelIntfCriticalSection FCriticalSection;
};

}  // namespace orv
