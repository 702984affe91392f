#include "printers/designer_look.h"

#include <QLocale>
#include <pugixml.hpp>

#include "common/computer/system_folders.h"
#include "common/files/host_path.h"
#include "common/files/ini_file.h"
#include "drawing/xml/xml_values.h"
#include "packages/framework/look/app_style.h"
#include "packages/framework/translation/language.h"

namespace orv::printers {

using namespace Qt::StringLiterals;

void UseLookOfDesigner() {
  const QString folder = TzelSystemFolders().GetZelUserIniFilePath();
  const QString language =
      TzelIniFile(folder + u"zel.ini"_s).ReadString(u"zelDesktop"_s, u"AppLanguage"_s);
  UseLanguage(language.isEmpty() ? QLocale::system().name() : language);

  pugi::xml_document config;
  config.load_file(HostPath(folder + u"zel.xml"_s).c_str());
  const pugi::xml_node settings = config.child("Config").child("zelGlobalSettings");
  using enum TzelAppStyle;
  ApplyAppStyle(std::max(Silver, xml::ReadOrdinal(settings, "AppStyle", Silver, Black)));
}

}  // namespace orv::printers
