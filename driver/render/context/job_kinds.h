// Predicates about the job and the page that many parts of the driver need.
#pragma once

#include <algorithm>

#include "driver/render/context/driver_pdev.h"

namespace thermdrv {

// True when a label program made the DEVMODE; it adds all elements and advances the pages itself.
inline bool IsPrivateMode(const DriverPdev& pdev) {
  return IsPrivateMode(pdev.DevMode);
}

// True when the band has two inks, each of which is sent as a picture of its own.
inline bool IsColorMode(const DriverPdev& pdev) {
  return pdev.Model->Capabilities["GDIColors"_param] > 2 && !IsPrivateMode(pdev);
}

// True when the job stores a form in the printer.
inline bool IsLabelProgramMode1Or4(const DeviceState& device) {
  return device.LabelProgramJob && (device.LabelProgramMode == kExportToForm ||
                                    device.LabelProgramMode == kExportToNamedForm);
}

// True when the job is written as a text file for an ERP system.
inline bool IsLabelProgramMode2(const DeviceState& device) {
  return device.LabelProgramJob && device.LabelProgramMode == kExportToSap;
}

// True when the job prints a form that is stored in the printer.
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

// The flags with which an element of this category is queued in the current page stage.
inline int32_t ElementFlagsNow(const DriverPdev& pdev, ElementCategory category) {
  return category | (pdev.PageState == PageStage::FixedElements ? kOverlayElement : 0);
}

// The number of elements counted so far, on the overlay and on the page.
inline int32_t ElementNumber(const DeviceState& device) {
  return device.OverlayElementCount + device.PageElementCount;
}

// True for printers that keep the last label and are sent only the elements that have changed.
inline bool UpdatesStoredLabel(DriverPdev& pdev) {
  return pdev.Param("Download"_param) == 5;
}

// True when graphics are downloaded before the page begins; the page's header is then sent at the
// page's end.
inline bool DefersPageHeader(DriverPdev& pdev) {
  const int32_t mode = pdev.Param("Download"_param);
  return mode == 3 || mode == 4;
}

// How often each page is sent, once for each side or colour. Limited, because a label program can
// set PassesRequired to any number.
inline int32_t PassCount(DriverPdev& pdev) {
  constexpr int32_t kMostPasses = 16;
  return std::min(pdev.Param("PassesRequired"_param), kMostPasses);
}

// True when a label program draws the page again for each side; for other printers, an element is
// queued for all passes at once.
inline bool ComposesEachPassAnew(const DriverPdev& pdev) {
  return pdev.Family() == 514;
}

// True when the page has an overlay: elements that are the same on each label and are collected
// apart from the others.
bool IsOverlayPage(DriverPdev& pdev);

// True when text between two markers is sent to the printer as raw data.
bool HasFieldDataMarkers(DriverPdev& pdev);

}  // namespace thermdrv
