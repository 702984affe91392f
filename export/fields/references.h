// How a field refers to the source of its value. Where the printer knows the source it gets a
// reference and calculates by itself; otherwise it gets the value.
#pragma once

#include "export/run/helper.h"

namespace orv {

class TzelCounter;
class TzelDatasource;
class TzelMask;

// Of the object's field; empty for a shape that has none. It is the told name, unless other fields
// refer to it and the printer would take that for one of its functions.
QString QuillanNameOf(const TZWDeShapeBase& shape);
// "[I]" for an object that is not to be printed, else nothing.
QString InvisibleMark(const TZWDeShapeBase& shape);
// The same for one that the printer draws in its only ink. White prints nothing.
QString InvisibleMark(const TQLHelper& helper, const TZWDeShapeBase& shape, TColor ink);
// That of the field that shows its value.
QString GetCounterName(const TQLHelper& helper, const TzelCounter& counter);
// The same for any source.
QString ReferenceName(const TQLHelper& helper, const TZWDeShapeBase& source);

// The widget that the link follows, if the printer has a field with its value; else null. It has
// none for a prompt that the computer asks, nor for what goes as a picture, is not sent, or is a
// barcode whose field holds other data than its text.
TZWDeShapeBase* PrinterSource(const TQLHelper& helper, const TzelDatalink& link);
// Null unless the link follows a query that the printer runs.
TzelDatasource* PrinterQuery(const TzelDatalink& link);
// The link's column of that query.
QString SplitOfQuery(const TzelDatalink& link);

// Whether it is a prompt that lets the operator choose from a list. Its field then holds the
// number of the choice.
bool IsSelection(const TQLHelper& helper, TZWDeShapeBase* source);
// The field that holds the list, and the choice that was made.
QString ChoicesName(const TQLHelper& helper, const TZWDeShapeBase& prompt);
QString SplitOfSelection(const TQLHelper& helper, const TZWDeShapeBase& prompt);
// A content that shows the source's value.
QString ReferenceTo(const TQLHelper& helper, TZWDeShapeBase& source);

// Whether the label's author has written the name of the object's field into a text or a code
// block.
bool IsNamedInText(const TQLHelper& helper, const TZWDeShapeBase& shape);

// The text with brackets such as "[cm]" as characters. What may be a function or a field of the
// printer stays one, since users also write these into texts.
QString WithLiteralBrackets(const TQLHelper& helper, QString text, bool isFromOutside = false);

// The same, made harmless when it comes from outside the label.
QString SafeValue(TQLHelper& helper, auto& shapeOrLink, const QString& value) {
  const bool isFromOutside = helper.Origins.Has(shapeOrLink, TOrigin::Outside);
  const QString text = WithLiteralBrackets(helper, value, isFromOutside);
  return isFromOutside ? Disarmed(text) : text;
}

// The character with which the mask pads a number.
QString FillOf(const TzelMask& mask);
QString NumberFormat(const QString& value, const QString& fill, int digits, int decimals);

// Whether the object is named and gets its value from the computer, so that it can be filled in.
bool IsStandaloneShape(const TQLHelper& helper, TZWDeShapeBase& shape, const TzelDatalink& link);

}  // namespace orv
