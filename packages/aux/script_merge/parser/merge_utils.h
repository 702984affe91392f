// Converts the arguments of a marking script to numbers.
#pragma once

#include <pugixml.hpp>

#include "common/errors.h"
#include "drawing/shapes/shape_geometry.h"
#include "zelbasicxmlmerge_export.h"

namespace orv {

struct ZELBASICXMLMERGE_EXPORT EzelBasicXMLMergeExcept : Ezel {
  using Ezel::Ezel;
};

// A number can be in quotes and have a decimal comma. These functions throw EzelBasicXMLMergeExcept
// if the text is not a number, or if the number is too large.
namespace TzelMergeUtils {

ZELBASICXMLMERGE_EXPORT QString WithoutQuotes(QString text);
// Replaces the first comma by a decimal point.
ZELBASICXMLMERGE_EXPORT QString SetDecimalSeparator(QString text);
ZELBASICXMLMERGE_EXPORT double GetGoodFloat(const QString& text);
// Returns the number, rounded to an integer. Halves are rounded to the even neighbour.
ZELBASICXMLMERGE_EXPORT int GetGoodInt(const QString& text);
// Returns the number multiplied by 1000, and rounded to an integer.
ZELBASICXMLMERGE_EXPORT int GetGoodScaledInt(const QString& text);
// The reference points in scripts are numbered clockwise from 1 at the bottom left, and 9 is the
// centre.
ZELBASICXMLMERGE_EXPORT TZWDeShapeRefPos GetPosOrigin(const QString& text);
// The angle in degrees, from 0 to 359.
ZELBASICXMLMERGE_EXPORT int GetRotation(const QString& text);

// Reads the text of the element at the path `nodeName` below the node. If there is no such element,
// returns false and clears `value`.
ZELBASICXMLMERGE_EXPORT bool GetXMLValue(pugi::xml_node node, const QString& nodeName,
                                         QString& value);

}  // namespace TzelMergeUtils
}  // namespace orv
