// Messages to the language monitor within the job's data, by which it tracks jobs and labels. The
// monitor removes them, so the printer never sees them.
#pragma once

#include <cstdint>

namespace thermdrv {

struct DriverPdev;

enum class MonitorMarker : char {
  JobStart = 1,
  PageStart = 3,
  PageEnd = 4,
  JobEnd = 5,
  // The two checks exist only in the older form of markers, for printers whose status is queried
  // first.
  CheckBeforeJob = '1',
  CheckBeforePage = '5',
};

// Writes a marker; does nothing without a language monitor or when the printer's protocol lacks the
// marker.
void SendMonitorMarker(DriverPdev& pdev, MonitorMarker marker);

// The build setting that selects the form of markers; 0 is the older one.
int32_t MarkerFormSetting();

}  // namespace thermdrv
