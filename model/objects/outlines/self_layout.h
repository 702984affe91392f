// Common functions of texts and barcodes. They calculate their size from their settings, and are
// aligned to their reference point.
#pragma once

#include "model/document/roots/package.h"

namespace orv {

// Returns the part of the width to the left of the reference point.
inline double ShareLeftOfAnchor(TAlignment alignment) {
  if (alignment == TAlignment::taCenter) return 0.5;
  return alignment == TAlignment::taRightJustify ? 1 : 0;
}

// Returns whether the element is an undo record of resizing, which also contains the settings that
// determine the size.
inline bool IsSizingRecord(pugi::xml_node node) {
  return node.attribute("Action").as_int() == static_cast<int>(TZWDeAction::zwacSizing);
}

inline constexpr const char* kAnchorNames[] = {"taLeftJustify", "taRightJustify", "taCenter"};
inline constexpr TPublishedProperty kAlignmentProperty =
    Publish<&TzelPackage::Alignment, &TzelPackage::SetAlignment>("Alignment", "TAlignment", "",
                                                                 kAnchorNames);
inline constexpr TPublishedProperty kMaxWidthProperty =
    Publish<&TzelPackage::MaxWidth, &TzelPackage::SetMaxWidth>("MaxWidth", "Single");

}  // namespace orv
