#include "common/ui/dock_tree.h"

using namespace Qt::StringLiterals;

namespace orv::TzelUtils {

QStringList GetFormListFromDockTree(const TzelIniFile& dockStorage, const QString& storagePath) {
  const QString section = storagePath.isEmpty() ? u"Forms"_s : storagePath + u"\\Forms"_s;
  QStringList names = dockStorage.ReadString(section, u"FormNames"_s).split(';');
  names.removeLast();  // each name ends with a semicolon
  names.sort(Qt::CaseInsensitive);
  return names;
}

}  // namespace orv::TzelUtils
