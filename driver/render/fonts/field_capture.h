// Collects raw data between field markers from the runs into which an application cuts its text.
#pragma once

#include <optional>
#include <string>

#include "driver/render/context/driver_pdev.h"
#include "platform/graphics/driver_interface.h"

namespace thermdrv {

struct FieldDataText {
  std::string Bytes;          // the whole run in the ANSI code page
  bool HasOtherText = false;  // outside the markers, which must be drawn
};

// Nothing when the run has no part in field data.
std::optional<FieldDataText> DetectFieldDataText(DriverPdev& pdev, const platform::STROBJ& run,
                                                 const platform::FONTOBJ& font);

// Text in another font comes in single bytes, and the engine draws what is not field data.
enum class TextSource { DeviceFont, OtherFont };

// Sends field data once it is complete, and other text once it is known to be no marker.
void CaptureFieldData(DriverPdev& pdev, const TextObject& text, TextSource source);

// Sends the text that was held back and drops unfinished field data.
void EndFieldDataCapture(DriverPdev& pdev);

}  // namespace thermdrv
