// Collects raw data between field markers from the runs into which an application cuts its text.
#pragma once

#include <optional>
#include <string>

#include "driver/render/context/driver_pdev.h"
#include "platform/graphics/driver_interface.h"

namespace thermdrv {

struct FieldDataText {
  std::string Bytes;          // the whole text run in the ANSI code page
  bool HasOtherText = false;  // there is text outside the markers, to be drawn
};

// Returns the run's text when the run contains field data or continues it, else nullopt.
std::optional<FieldDataText> DetectFieldDataText(DriverPdev& pdev, const platform::STROBJ& run,
                                                 const platform::FONTOBJ& font);

// The font of a captured text. Text in other fonts than the printer's is in the ANSI code page, and
// the graphics engine draws what is not field data.
enum class TextSource { DeviceFont, OtherFont };

// Collects a piece of text. Sends field data once it is complete, and held text once it turns out
// not to begin a marker.
void CaptureFieldData(DriverPdev& pdev, const TextObject& text, TextSource source);

// Ends a page's capture: sends the held text and drops unfinished field data.
void EndFieldDataCapture(DriverPdev& pdev);

}  // namespace thermdrv
