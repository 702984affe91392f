// Questions about the job and the page that many parts of the driver ask.
#pragma once

#include <algorithm>

#include "driver/render/context/driver_pdev.h"

namespace thermdrv {

// A label program made the DEVMODE, adds the elements itself and steps the pages.
inline bool IsPrivateMode(const DriverPdev& pdev) {
  return IsPrivateMode(pdev.DevMode);
}

// The band has two inks, each of which is sent as a picture of its own.
inline bool IsColorMode(const DriverPdev& pdev) {
  return pdev.Model->Capabilities["GDIColors"_param] > 2 && !IsPrivateMode(pdev);
}

// The job stores a form in the printer.
inline bool IsLabelProgramMode1Or4(const DeviceState& device) {
  return device.LabelProgramJob && (device.LabelProgramMode == kExportToForm ||
                                    device.LabelProgramMode == kExportToNamedForm);
}

// The job is written as a text file for an ERP system.
inline bool IsLabelProgramMode2(const DeviceState& device) {
  return device.LabelProgramJob && device.LabelProgramMode == kExportToSap;
}

// The job prints a form that the printer has stored.
inline bool IsRecallJob(const DeviceState& device) {
  return device.CurrentRecallModes & 3;
}

inline bool ModelSendsVariables(const DeviceState& device) {
  return device.Model->Capabilities["SendVariables"_param] > 0;
}

// Whether a language monitor reads the job.
inline bool IsBidi(const DriverPdev& pdev) {
  return pdev.PrinterIsBidi && !(pdev.RecallInfo.Options & 1);
}

inline bool AcceptsElements(const DriverPdev& pdev) {
  return pdev.PageState == PageStage::FixedElements || pdev.PageState == PageStage::Elements ||
         pdev.PageState == PageStage::RecallElements;
}

// The flags under which an element of the category is queued now.
inline int32_t ElementFlagsNow(const DriverPdev& pdev, ElementCategory category) {
  return category | (pdev.PageState == PageStage::FixedElements ? kOverlayElement : 0);
}

// How many elements were counted so far.
inline int32_t ElementNumber(const DeviceState& device) {
  return device.OverlayElementCount + device.PageElementCount;
}

// The printer keeps the label and is sent only the elements that have changed.
inline bool UpdatesStoredLabel(DriverPdev& pdev) {
  return pdev.Param("Download"_param) == 5;
}

// Graphics are downloaded before the page begins, so its header waits for its end.
inline bool DefersPageHeader(DriverPdev& pdev) {
  const int32_t mode = pdev.Param("Download"_param);
  return mode == 3 || mode == 4;
}

// How often a page is sent, for its sides or colours. A label program can ask for any number.
inline int32_t PassCount(DriverPdev& pdev) {
  constexpr int32_t kMostPasses = 16;
  return std::min(pdev.Param("PassesRequired"_param), kMostPasses);
}

// A label program draws the page again for each side, where others queue all passes at once.
inline bool ComposesEachPassAnew(const DriverPdev& pdev) {
  return pdev.Language() == 514;
}

// The page has a fixed part, which is collected apart from what changes from label to label.
bool IsOverlayPage(DriverPdev& pdev);

// Text between two markers is raw data for the printer.
bool HasFieldDataMarkers(DriverPdev& pdev);

}  // namespace thermdrv
