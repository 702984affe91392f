// The power supply of the computer, and the remaining battery time.
#pragma once

#include <QString>
#include <chrono>

#include "zelcommon_export.h"

namespace orv {

class ZELCOMMON_EXPORT TzelAPMInfo {
 public:
  enum class TLineStatus { Offline, Online, Unknown };
  enum class TBatteryFlag { High, Low, Critical, Charging, NoBattery };

  explicit TzelAPMInfo(const QString& systemRoot = {}) : FSystemRoot(systemRoot) {}

  TLineStatus LineStatus() const;
  TBatteryFlag BatteryFlag() const;
  int BatteryLifePercent() const;  // -1 without a battery
  // The time until the battery is empty, from its present charge and from a full one. -1 s when
  // nothing is drawn from it.
  std::chrono::seconds BatteryLifeTime() const { return TimeFor("now"); }
  std::chrono::seconds BatteryFullLifeTime() const { return TimeFor("full"); }

 private:
  QString Supply(const char* type) const;
  std::chrono::seconds TimeFor(const char* level) const;

  QString FSystemRoot;
};

}  // namespace orv
