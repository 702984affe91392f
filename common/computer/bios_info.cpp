#include "common/computer/bios_info.h"

#include "common/computer/system_text.h"

using namespace Qt::StringLiterals;

namespace orv {

QString TzelBiosInfo::Fact(const char* name) const {
  return FirstLineOf(FSystemRoot + u"/sys/class/dmi/id/"_s + QLatin1String(name));
}

QString TzelBiosInfo::Name() const {
  return (Fact("bios_vendor") + ' ' + Fact("bios_version")).trimmed();
}

QString TzelBiosInfo::Copyright() const {
  return Fact("bios_vendor");
}

QString TzelBiosInfo::ExtendedInfo() const {
  return (Fact("board_vendor") + ' ' + Fact("board_name")).trimmed();
}

QDate TzelBiosInfo::Date() const {
  return QDate::fromString(Fact("bios_date"), u"MM/dd/yyyy"_s);
}

}  // namespace orv
