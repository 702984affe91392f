// Messages in the job's data by which the language monitor follows jobs and labels. It takes them
// out before the printer sees them.
#pragma once

#include <cstdint>

namespace thermdrv {

struct DriverPdev;

enum class MonitorMarker : char {
  JobStart = 1,
  PageStart = 3,
  PageEnd = 4,
  JobEnd = 5,
  // Only the older form of markers has these, for printers that are asked before they are sent to.
  CheckBeforeJob = '1',
  CheckBeforePage = '5',
};

// Writes nothing when no monitor listens or the printer's protocol has no use for the marker.
void SendMonitorMarker(DriverPdev& pdev, MonitorMarker marker);

// The build setting that selects the form of markers; 0 is the older one.
int32_t MarkerFormSetting();

}  // namespace thermdrv
