// Places the rows of a DataBar symbol, their separators and the composite component.
#pragma once

#include "barcode/databar/composite.h"
#include "barcode/databar/picture.h"
#include "barcode/databar/symbols.h"

namespace barq::databar {

// Sizes in pixels: of a module, of a row of the symbol and of a row of the composite component
// above it.
struct Dimensions {
  int Module;
  int Height;
  int64_t CompositeRow;
};

enum class Stacking { None, Plain, Omnidirectional };

Picture LayOut(const OmnidirectionalHalves& halves, Stacking stacking, const Composite& composite,
               const Dimensions& size);
Picture LayOutLimited(const ModuleRow& row, const Composite& composite, const Dimensions& size);
Picture LayOutExpanded(std::vector<ModuleRow> rows, const Composite& composite,
                       const Dimensions& size);

}  // namespace barq::databar
