// A command for a device that is passed to a communication plug-in.
#pragma once

#include "drawing/geometry/rects.h"
#include "model/devices/files/device_file_list.h"

namespace orv {

enum class TzelDeviceCmd : uint8_t {
  zelDCCancelPrintJob,
  zelDCTotalCancel,
  zelDCDumpMode,
  zelDCHardReset,
  zelDCBackFeed,
  zelDCFormFeed,
  zelDCDirectCut,
  zelDCActivatePause,
  zelDCDeactivatePause,
  zelDCTestPage,
  zelDCPreJob1,
  zelDCPreJob2,
  zelDCDeleteFile,
  zelDCExecuteFile,
  zelDCFormatCard,
  zelDCPreview,
  zelDCReconnect,
  zelDCLaserOn,
  zelDCSetOutput,
  zelDCQueryFont,
};

// Assign a new record to reset this one.
struct TzelDeviceCmdRecord {
  TzelDeviceCmd Cmd = TzelDeviceCmd::zelDCCancelPrintJob;
  int Priority = 0;
  bool AdditionnalParameters = false;
  TzelQuillanFolder KindOfFile = TzelQuillanFolder::zelqfLabels;
  QString ParamStr1;
  QString ParamStr2;
  int ParamInt1 = 0;
  int ParamInt2 = 0;
  TRectF PreviewRect;
};

}  // namespace orv
