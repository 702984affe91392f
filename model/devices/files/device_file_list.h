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
  // As the printer reports them.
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

  // For the list's users; the list itself only copies it.
  bool Changed() const { return FChanged; }
  void SetChanged(bool value) { FChanged = value; }

  // The item stays where it is until the next one is added or deleted.
  TzelDeviceFileListItem& Add(TzelDeviceFileListItem item = {});
  // A font that was sent into the printer's volatile memory just now.
  void AddFont(const QString& fontName);
  // All items, or those of one folder. The two locks are taken one after the other.
  void Assign(const TzelDeviceFileList& source, std::optional<TzelQuillanFolder> folder = {});
  void Clear();
  // The last one of exactly that name.
  void DeleteItem(const QString& fileName, TzelQuillanFolder folder);
  // An index that is too large is ignored; a negative one throws EzelOutOfRange.
  void DeleteItem(int index);

  int Count() const;
  // Throws EzelOutOfRange.
  TzelDeviceFileListItem Items(int index) const;
  // The order counts, and null is different.
  bool IsDifferent(const TzelDeviceFileList* source) const;
  // In any letter case; -1 for none.
  int FindFontByName(const QString& name) const { return Find(name, TFolder::zelqfFonts); }
  int FindImageByName(const QString& name) const { return Find(name, TFolder::zelqfImages); }

  int GetFolderCount(TzelQuillanFolder folder) const;
  int GetFontCount() const { return GetFolderCount(TFolder::zelqfFonts); }
  int GetImageCount() const { return GetFolderCount(TFolder::zelqfImages); }
  int GetLabelCount() const { return GetFolderCount(TFolder::zelqfLabels); }
  int GetMiscCount() const { return GetFolderCount(TFolder::zelqfMisc); }

  // The names with their extensions.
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
