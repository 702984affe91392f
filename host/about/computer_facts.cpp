#include "host/about/computer_facts.h"

#include "common/computer/cpu_info.h"
#include "common/computer/os_info.h"
#include "common/computer/screen_info.h"
#include "common/text/translate.h"

namespace orv {

using namespace Qt::StringLiterals;

QString BitsText(int bits) {
  return QString::asprintf(gettext("%s Bit"), qUtf8Printable(QString::number(bits)));
}

QString MegabytesText(int64_t bytes) {
  return QString::number(bytes >> 20) + u' ' + Tr("MB");
}

QString PercentText(int percent) {
  return QString::number(percent) + u" %"_s;
}

QString MegahertzText(unsigned megahertz) {
  return QString::number(megahertz) + u" MHz"_s;
}

QString SystemTypeText(const TzelOSInfo& system) {
  return BitsText(system.IsWindows64() ? 64 : 32);
}

QString SystemVersionText(const TzelOSInfo& system) {
  return u"%1.%2 Build %3"_s.arg(system.VersionMajor())
      .arg(system.VersionMinor())
      .arg(system.VersionBuild());
}

QString ProcessorIdentifier(const TzelCPUInfo& processor) {
  return u"%1 %2, %3 %4, %5 %6"_s.arg(Tr("Family"), QString::number(processor.Family()),
                                      Tr("Model"), QString::number(processor.Model()),
                                      Tr("Stepping"), QString::number(processor.Stepping()));
}

QString ResolutionText(const TzelScreenInfo& screen) {
  return u"%1 x %2"_s.arg(screen.Width()).arg(screen.Height());
}

QString RefreshRateText(const TzelScreenInfo& screen) {
  return QString::number(screen.Hz()) + u" Hz"_s;
}

}  // namespace orv
