// Converts a text to the bytes that a template inserts into a command.
#pragma once

#include <cstdint>
#include <string>

#include "driver/render/context/driver_pdev.h"
#include "driver/render/text/text_object.h"

namespace thermdrv {

// The bits of a text's parameter "Flag" other than the TextFlag bits.
enum TextObjectFlag : int32_t {
  kTimePictureFlag = 0x1,
  kDatePictureFlag = 0x2,
  kVectorFontFlag = 0x4,
  kItalicFlag = 0x8,
  kBoldFlag = 0x10,
  kTagIdFlag = 0x40,
  kTagDataFlag = 0x80,
  kUnicodeTemplateFlag = 0x200000,
  kVariableDefinitionFlag = 0x1000000,
};

struct TextData {
  std::string Bytes;
  int32_t Flag = 0;     // data-dependent bits for the parameter "Flag"
  size_t Capacity = 0;  // the size limit for later replacements in Bytes
};

// Replaces the text by the value of the current element's variable, if it shows one, then converts
// and escapes it for the kind of field and the font.
TextData PrepareTextData(DriverPdev& pdev, const TextObject& text, const DeviceFont& font);

}  // namespace thermdrv
