// Predicates about the job and the page that many parts of the driver need.
#pragma once

#include <algorithm>

#include "driver/render/context/driver_pdev.h"

namespace thermdrv {

// Returns whether a label program has created the DEVMODE. It adds all elements and advances the
// pages itself.
inline bool IsPrivateMode(const DriverPdev& pdev) {
  return IsPrivateMode(pdev.DevMode);
}

// Returns whether the band has two inks, which are sent as separate pictures.
inline bool IsColorMode(const DriverPdev& pdev) {
  return pdev.Model->Capabilities["GDIColors"_param] > 2 && !IsPrivateMode(pdev);
}

// Returns whether the job stores a form in the printer.
inline bool IsLabelProgramMode1Or4(const DeviceState& device) {
  return device.LabelProgramJob && (device.LabelProgramMode == kExportToForm ||
                                    device.LabelProgramMode == kExportToNamedForm);
}

// Returns whether the job is written to a text file for an ERP system.
inline bool IsLabelProgramMode2(const DeviceState& device) {
  return device.LabelProgramJob && device.LabelProgramMode == kExportToSap;
}

// Returns whether the job prints a form that is stored in the printer.
inline bool IsRecallJob(const DeviceState& device) {
  return device.CurrentRecallModes & 3;
}

inline bool ModelSendsVariables(const DeviceState& device) {
  return device.Model->Capabilities["SendVariables"_param] > 0;
}

// Returns whether a language monitor reads the job.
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

// Returns whether the printer keeps the last label, so that only changed elements are sent.
inline bool UpdatesStoredLabel(DriverPdev& pdev) {
  return pdev.Param("Download"_param) == 5;
}

// Returns whether graphics are downloaded before the page begins. In that case, the header of the
// page is only sent at its end.
inline bool DefersPageHeader(DriverPdev& pdev) {
  const int32_t mode = pdev.Param("Download"_param);
  return mode == 3 || mode == 4;
}

// Returns how many times each page is sent: once for each side or colour. The number is limited,
// because a label program can set PassesRequired to any value.
inline int32_t PassCount(DriverPdev& pdev) {
  constexpr int32_t kMostPasses = 16;
  return std::min(pdev.Param("PassesRequired"_param), kMostPasses);
}

// Returns whether a label program draws the page again for each side. For other printers, an
// element is queued for all passes at once.
inline bool ComposesEachPassAnew(const DriverPdev& pdev) {
  return pdev.Family() == 514;
}

// Returns whether the page has an overlay. This contains the elements that are the same on each
// label, which are collected separately.
bool IsOverlayPage(DriverPdev& pdev);

// Returns whether text between two markers is sent to the printer as raw data.
bool HasFieldDataMarkers(DriverPdev& pdev);

}  // namespace thermdrv
