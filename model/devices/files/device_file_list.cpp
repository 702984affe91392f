#include "model/devices/files/device_file_list.h"

#include <QDateTime>
#include <QLocale>
#include <algorithm>

#include "model/base/errors.h"

namespace orv {

TzelDeviceFileListItem& TzelDeviceFileList::Add(TzelDeviceFileListItem item) {
  const auto lock = EnterCriticalSection();
  return FList.emplace_back(std::move(item));
}

void TzelDeviceFileList::AddFont(const QString& fontName) {
  const QDateTime now = QDateTime::currentDateTime();
  Add({.Folder = TFolder::zelqfMemory,
       .Filename = fontName,
       .Ext = QStringLiteral("ttf"),
       .Size = QStringLiteral("0"),
       .Date = QLocale().toString(now.date(), QLocale::ShortFormat),
       .Time = now.time().toString()});
}

std::vector<TzelDeviceFileListItem> TzelDeviceFileList::Snapshot() const {
  const auto lock = EnterCriticalSection();
  return FList;
}

void TzelDeviceFileList::Assign(const TzelDeviceFileList& source,
                                std::optional<TzelQuillanFolder> folder) {
  std::vector<TItem> items = source.Snapshot();
  if (folder) std::erase_if(items, [&](const TItem& item) { return item.Folder != *folder; });
  const auto lock = EnterCriticalSection();
  FList = std::move(items);
  FChanged = source.Changed();
}

void TzelDeviceFileList::Clear() {
  const auto lock = EnterCriticalSection();
  FList.clear();
}

void TzelDeviceFileList::DeleteItem(const QString& fileName, TzelQuillanFolder folder) {
  const auto lock = EnterCriticalSection();
  const auto last = std::find_if(FList.rbegin(), FList.rend(), [&](const TItem& item) {
    return item.Folder == folder && item.Filename == fileName;
  });
  if (last != FList.rend()) FList.erase(std::prev(last.base()));
}

void TzelDeviceFileList::DeleteItem(int index) {
  const auto lock = EnterCriticalSection();
  if (index < 0) throw EzelOutOfRange();
  if (index < Count()) FList.erase(FList.begin() + index);
}

int TzelDeviceFileList::Count() const {
  const auto lock = EnterCriticalSection();
  return static_cast<int>(FList.size());
}

TzelDeviceFileListItem TzelDeviceFileList::Items(int index) const {
  const auto lock = EnterCriticalSection();
  if (index < 0 || index >= Count()) throw EzelOutOfRange();
  return FList[index];
}

bool TzelDeviceFileList::IsDifferent(const TzelDeviceFileList* source) const {
  return !source || source->Snapshot() != Snapshot();
}

int TzelDeviceFileList::Find(const QString& name, TzelQuillanFolder folder) const {
  const auto lock = EnterCriticalSection();
  const auto found = std::ranges::find_if(FList, [&](const TItem& item) {
    return item.Folder == folder && item.Filename.compare(name, Qt::CaseInsensitive) == 0;
  });
  return found == FList.end() ? -1 : static_cast<int>(found - FList.begin());
}

int TzelDeviceFileList::GetFolderCount(TzelQuillanFolder folder) const {
  const auto lock = EnterCriticalSection();
  return static_cast<int>(std::ranges::count(FList, folder, &TItem::Folder));
}

QStringList TzelDeviceFileList::GetFolderList(TzelQuillanFolder folder) const {
  const auto lock = EnterCriticalSection();
  QStringList names;
  for (const TItem& item : FList)
    if (item.Folder == folder) names += item.Filename + u'.' + item.Ext;
  return names;
}

}  // namespace orv
