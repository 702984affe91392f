#include "packages/framework/documents/mru_files.h"

#include <QFileInfo>
#include <QSet>

namespace orv {
namespace {

constexpr int kMostUnpinned = 20;

}  // namespace

QString TzelMRUFile::DisplayName() const {
  return QFileInfo(Filename).fileName();
}

void TzelMRUFiles::SetItems(TItems items) {
  TItems kept;
  QSet<QString> names{QString()};
  int unpinned = 0;
  for (TzelMRUFile& item : items) {
    if (names.contains(item.Filename)) continue;
    names.insert(item.Filename);
    if (item.Keep || ++unpinned <= kMostUnpinned) kept.push_back(std::move(item));
  }
  std::ranges::stable_partition(kept, &TzelMRUFile::Keep);
  if (kept == FItems) return;
  FItems = std::move(kept);
  if (OnChange) OnChange();
}

int TzelMRUFiles::GetKeepCount() const {
  return static_cast<int>(std::ranges::count_if(FItems, &TzelMRUFile::Keep));
}

void TzelMRUFiles::Add(const QString& fileName, const QString& description) {
  const auto known = std::ranges::find(FItems, fileName, &TzelMRUFile::Filename);
  TItems items = FItems;
  items.insert(items.begin(), {fileName, description, known != FItems.end() && known->Keep});
  SetItems(std::move(items));
}

void TzelMRUFiles::Update(const QString& fileName, bool keep) {
  TItems items = FItems;
  for (TzelMRUFile& item : items)
    if (item.Filename == fileName) item.Keep = keep;
  SetItems(std::move(items));
}

void TzelMRUFiles::Delete(const QString& fileName) {
  TItems items = FItems;
  std::erase_if(items, [&](const TzelMRUFile& item) { return item.Filename == fileName; });
  SetItems(std::move(items));
}

}  // namespace orv
