#include "common/computer/os_info.h"

#include <QSysInfo>

#include "common/computer/system_text.h"

using namespace Qt::StringLiterals;

namespace orv {

TzelOSInfo::TzelOSInfo(const QString& systemRoot)
    : FSystemRoot(systemRoot),
      FFields(FieldsOf(systemRoot + u"/etc/os-release"_s, '=')),
      FRelease(FirstLineOf(systemRoot + u"/proc/sys/kernel/osrelease"_s)) {}

QString TzelOSInfo::ProductName() const {
  return FFields.value(u"PRETTY_NAME"_s);
}
QString TzelOSInfo::ProductID() const {
  return FFields.value(u"ID"_s);
}

QString TzelOSInfo::ServicePackVersion() const {
  // The file os-release contains only the major version of Debian.
  const QString debian = FirstLineOf(FSystemRoot + u"/etc/debian_version"_s);
  return debian.isEmpty() ? FFields.value(u"VERSION_ID"_s) : debian;
}

int TzelOSInfo::VersionPart(int index) const {
  return FRelease.section('-', 0, 0).section('.', index, index).toInt();
}

bool TzelOSInfo::IsWindows64() const {
  return QSysInfo::currentCpuArchitecture().contains(u"64"_s);
}

QString TzelOSInfo::Maker() const {
  return FirstLineOf(FSystemRoot + u"/sys/class/dmi/id/sys_vendor"_s);
}

bool TzelOSInfo::IsRunningInVirtualPC() const {
  return Maker().startsWith(u"Microsoft"_s) &&
         FirstLineOf(FSystemRoot + u"/sys/class/dmi/id/product_name"_s) == u"Virtual Machine"_s;
}

bool TzelOSInfo::IsRunningInWMWare() const {
  return Maker().startsWith(u"VMware"_s);
}

}  // namespace orv
