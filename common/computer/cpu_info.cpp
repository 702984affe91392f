#include "common/computer/cpu_info.h"

#include <QFile>

#include "common/computer/system_text.h"

using namespace Qt::StringLiterals;

namespace orv {

TzelCPUInfo::TzelCPUInfo(const QString& systemRoot)
    : FSystemRoot(systemRoot), FFields(FieldsOf(systemRoot + u"/proc/cpuinfo"_s, ':')) {}

QString TzelCPUInfo::Name() const {
  return FFields.value(u"model name"_s);
}
QString TzelCPUInfo::VendorIDString() const {
  return FFields.value(u"vendor_id"_s);
}

QString TzelCPUInfo::Manufacturer() const {
  const QString vendor = VendorIDString();
  if (vendor == u"GenuineIntel"_s) return u"Intel"_s;
  if (vendor == u"AuthenticAMD"_s) return u"AMD"_s;
  return vendor;
}

int TzelCPUInfo::Family() const {
  return FFields.value(u"cpu family"_s).toInt();
}
int TzelCPUInfo::Model() const {
  return FFields.value(u"model"_s).toInt();
}
int TzelCPUInfo::Stepping() const {
  return FFields.value(u"stepping"_s).toInt();
}

unsigned TzelCPUInfo::RawFreq() const {
  return static_cast<unsigned>(qRound(FFields.value(u"cpu MHz"_s).toDouble()));
}

unsigned TzelCPUInfo::NormFreq() const {
  const QString folder = FSystemRoot + u"/sys/devices/system/cpu/cpu0/cpufreq/"_s;
  const unsigned kilohertz = FirstLineOf(folder + u"base_frequency"_s).toUInt();
  return kilohertz > 0 ? kilohertz / 1000 : RawFreq();
}

int TzelCPUInfo::PhysicalCore() const {
  return FFields.value(u"cpu cores"_s, u"1"_s).toInt();
}
int TzelCPUInfo::LogicalCore() const {
  return FFields.value(u"siblings"_s, u"1"_s).toInt();
}

int TzelCPUInfo::ProcessorCount() const {
  QFile file(FSystemRoot + u"/proc/cpuinfo"_s);
  if (!file.open(QIODevice::ReadOnly)) return 1;
  return static_cast<int>(('\n' + file.readAll()).count("\nprocessor\t"));
}

bool TzelCPUInfo::DEPCapable() const {
  return FFields.value(u"flags"_s).split(' ').contains(u"nx"_s);
}

}  // namespace orv
