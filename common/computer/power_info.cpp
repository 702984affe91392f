#include "common/computer/power_info.h"

#include <QDir>

#include "common/computer/system_text.h"

using namespace Qt::StringLiterals;

namespace orv {

// Returns the folder of the first power supply of this type, or an empty text.
QString TzelAPMInfo::Supply(const char* type) const {
  const QDir supplies(FSystemRoot + u"/sys/class/power_supply"_s);
  for (const QString& name : supplies.entryList(QDir::Dirs | QDir::NoDotAndDotDot)) {
    const QString folder = supplies.filePath(name) + '/';
    if (FirstLineOf(folder + u"type"_s) == QLatin1String(type)) return folder;
  }
  return {};
}

TzelAPMInfo::TLineStatus TzelAPMInfo::LineStatus() const {
  const QString mains = Supply("Mains");
  if (mains.isEmpty()) return TLineStatus::Unknown;
  return FirstLineOf(mains + u"online"_s) == u"1"_s ? TLineStatus::Online : TLineStatus::Offline;
}

int TzelAPMInfo::BatteryLifePercent() const {
  const QString battery = Supply("Battery");
  return battery.isEmpty() ? -1 : FirstLineOf(battery + u"capacity"_s).toInt();
}

TzelAPMInfo::TBatteryFlag TzelAPMInfo::BatteryFlag() const {
  constexpr int kLow = 33;
  constexpr int kCritical = 5;
  const QString battery = Supply("Battery");
  if (battery.isEmpty()) return TBatteryFlag::NoBattery;
  if (FirstLineOf(battery + u"status"_s) == u"Charging"_s) return TBatteryFlag::Charging;
  const int percent = BatteryLifePercent();
  return percent < kCritical ? TBatteryFlag::Critical
         : percent < kLow    ? TBatteryFlag::Low
                             : TBatteryFlag::High;
}

std::chrono::seconds TzelAPMInfo::TimeFor(const char* level) const {
  const QString battery = Supply("Battery");
  // Some batteries report charge and current, others energy and power.
  for (const auto& [amount, flow] :
       {std::pair(u"charge_"_s, u"current_now"_s), std::pair(u"energy_"_s, u"power_now"_s)}) {
    const double drawn = FirstLineOf(battery + flow).toDouble();
    const double held = FirstLineOf(battery + amount + QLatin1String(level)).toDouble();
    if (!battery.isEmpty() && drawn > 0 && BatteryFlag() != TBatteryFlag::Charging)
      return std::chrono::seconds(std::llround(held / drawn * 3600));
  }
  return std::chrono::seconds(-1);
}

}  // namespace orv
