#include "common/ui/file_icons.h"

#include <QMimeDatabase>
#include <QStringList>

using namespace Qt::StringLiterals;

namespace orv::TzelUtils {
namespace {

// Returns the names of the icons by their index.
QStringList& IconNames() {
  static QStringList names = {u"application-octet-stream"_s};
  return names;
}

}  // namespace

int GetIconIndex(const QString& extension) {
  if (extension.isEmpty()) return -1;
  const QString name = (extension.startsWith('.') ? u"file"_s : u"file."_s) + extension.toLower();
  const QMimeType type = QMimeDatabase().mimeTypeForFile(name, QMimeDatabase::MatchExtension);
  if (type.isDefault()) return 0;
  QStringList& names = IconNames();
  if (!names.contains(type.iconName())) names += type.iconName();
  return static_cast<int>(names.indexOf(type.iconName()));
}

QIcon IconByIndex(int index) {
  const QString name = IconNames().value(index);
  if (name.isEmpty()) return {};
  // Themes lack many special icons, but have a generic one for each family of types.
  const QIcon general = QIcon::fromTheme(name.section('-', 0, 0) + u"-x-generic"_s,
                                         QIcon::fromTheme(IconNames().first()));
  return QIcon::fromTheme(name, general);
}

}  // namespace orv::TzelUtils
