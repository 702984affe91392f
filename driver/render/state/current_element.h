// The object that a label program has announced and is now drawing. In other jobs, all fields are
// 0.
#pragma once

#include <cstdint>

#include "driver/render/state/rect.h"

namespace thermdrv {

// The source of a text field's content; the values of ElementKind.
enum FieldKind : int32_t {
  kPlainField = 0,
  kTimeField = 1,
  kDateField = 2,
  // The printer fills in the fields of the next three kinds from the RFID tag.
  kTagIdField = 3,
  kTagDataField = 4,
  kTagFormattedField = 5,
};

struct CurrentElement {
  Rect ElementRect;
  int32_t ElementId = 0;
  int32_t ElementFont = 0;   // number of the variable that the element shows; negative: none
  int32_t ElementAux1 = 0;   // counts the pieces of one object
  int32_t ElementFirst = 0;  // not 0: the printer does not store the element yet
  int32_t ElementKind = 0;   // FieldKind
  int32_t CountStep = 0;
  int32_t CountNum = 0;
  int32_t DateTimeOffset1 = 0;
  int32_t DateTimeOffset2 = 0;
  int32_t DateTimeOffset3 = 0;
  int16_t ColorPlane = 0;
  int16_t Side = 0;
  int16_t RfidElementFormat = 0;
  int16_t RfidElementStartByte = 0;
  int16_t RfidElementLen = 0;
  int32_t RfidElementFieldType = 0;
};

// Clears all fields except the RFID field type, which also applies to later elements.
inline void ResetCurrentElement(CurrentElement& element) {
  element = {.ElementId = -1,
             .ElementFont = -1,
             .ElementFirst = 1,
             .RfidElementFieldType = element.RfidElementFieldType};
}

}  // namespace thermdrv
