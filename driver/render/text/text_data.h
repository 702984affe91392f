// Makes of a text what a template may put into a command.
#pragma once

#include <cstdint>
#include <string>

#include "driver/render/context/driver_pdev.h"
#include "driver/render/text/text_object.h"

namespace thermdrv {

// The bits of a text's parameter Flag beside its TextFlag bits.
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
  int32_t Flag = 0;     // the template's parameter, as far as the data decides it
  size_t Capacity = 0;  // what later replacements may let the bytes grow to
};

// Takes the current element's variable in place of the text where it has one, then converts and
// escapes it as the field's kind and the font need.
TextData PrepareTextData(DriverPdev& pdev, const TextObject& text, const DeviceFont& font);

}  // namespace thermdrv
