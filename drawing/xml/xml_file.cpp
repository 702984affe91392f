#include "drawing/xml/xml_file.h"

#include <QFile>
#include <sstream>

#include "base/safe_file.h"
#include "common/files/host_path.h"
#include "drawing/xml/xml_values.h"

namespace orv {

bool LoadXmlFile(pugi::xml_document& document, const QString& fileName) {
  QFile file(fileName);
  return file.open(QIODevice::ReadOnly) && xml::Parse(document, file.readAll());
}

void SaveXmlFile(const pugi::xml_document& document, const QString& fileName, TFileAccess access) {
  std::ostringstream text;
  text << "<?xml version=\"1.0\" encoding=\"UTF-8\"?>\n";
  document.document_element().print(text, "  ");

  using std::filesystem::perms;
  base::SafeFile file(HostPath(fileName));
  if (access == TFileAccess::Private)
    permissions(file.Path(), perms::owner_read | perms::owner_write);
  file.Write(text.view());
  file.Commit();
}

}  // namespace orv
