// What texts and barcodes have in common: they find their size from their settings, and stand on
// their reference point.
#pragma once

#include "model/document/roots/package.h"

namespace orv {

// The part of the width that lies left of the reference point.
inline double ShareLeftOfAnchor(TAlignment alignment) {
  if (alignment == TAlignment::taCenter) return 0.5;
  return alignment == TAlignment::taRightJustify ? 1 : 0;
}

// Whether the element is an undo record of a sizing, which also holds the settings that give the
// size.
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
