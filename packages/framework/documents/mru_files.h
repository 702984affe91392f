// The most recently used label files. The pinned ones come first, followed by the latest twenty of
// the others.
#pragma once

#include <QString>
#include <functional>
#include <vector>

#include "zelcorepluginframework_export.h"

namespace orv {

struct ZELCOREPLUGINFRAMEWORK_EXPORT TzelMRUFile {
  QString Filename;
  QString FileDesc;
  bool Keep = false;  // pinned

  // The file's name without its folder.
  QString DisplayName() const;
  bool operator==(const TzelMRUFile&) const = default;
};

class ZELCOREPLUGINFRAMEWORK_EXPORT TzelMRUFiles {
 public:
  using TItems = std::vector<TzelMRUFile>;

  const TItems& Items() const { return FItems; }
  void SetItems(TItems items);
  int Count() const { return static_cast<int>(FItems.size()); }
  int GetKeepCount() const;

  // Moves the file to the top of its group. A pinned file remains pinned.
  void Add(const QString& fileName, const QString& description);
  // Update and Delete ignore a file that is not in the list.
  void Update(const QString& fileName, bool keep);
  void Delete(const QString& fileName);

  std::function<void()> OnChange;

 private:
  TItems FItems;
};

}  // namespace orv
