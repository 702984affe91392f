// How a field refers to the source of its value. Where the printer knows the source it gets a
// reference and calculates by itself; otherwise it gets the value.
#pragma once

#include "export/run/helper.h"

namespace orv {

class TzelCounter;
class TzelDatasource;
class TzelMask;

// The name of the object's field; empty for a shape that has none. It is the object's own name,
// with a "$" if other fields refer to it and the printer would take it for one of its functions.
QString QuillanNameOf(const TZWDeShapeBase& shape);
// "[I]" for an object that is not to be printed, else nothing.
QString InvisibleMark(const TZWDeShapeBase& shape);
// The same mark for an object that the printer draws in the colour `ink`. White objects get it too,
// since white prints nothing.
QString InvisibleMark(const TQLHelper& helper, const TZWDeShapeBase& shape, TColor ink);
// The name of the field that shows the counter's value.
QString GetCounterName(const TQLHelper& helper, const TzelCounter& counter);
// The name of the field that shows the value of any source, counters included.
QString ReferenceName(const TQLHelper& helper, const TZWDeShapeBase& source);

// The object that the link follows, if the printer has a field with its value; else null. The
// printer has none for a prompt that the computer asks, nor for an object that goes as a picture,
// is not sent, or is a barcode whose field holds other data than its text.
TZWDeShapeBase* PrinterSource(const TQLHelper& helper, const TzelDatalink& link);
// The query that the link follows, if the printer runs it; else null.
TzelDatasource* PrinterQuery(const TzelDatalink& link);
// The printer's function that takes the link's column from the answer of PrinterQuery(link).
QString SplitOfQuery(const TzelDatalink& link);

// Whether the source is a prompt that lets the printer's operator choose from a list. Its field
// then holds the number of the choice.
bool IsSelection(const TQLHelper& helper, TZWDeShapeBase* source);
// The name of the field that holds the list of a prompt with choices.
QString ChoicesName(const TQLHelper& helper, const TZWDeShapeBase& prompt);
// The printer's function that takes the chosen text from that list.
QString SplitOfSelection(const TQLHelper& helper, const TZWDeShapeBase& prompt);
// The content with which another field shows the source's value.
QString ReferenceTo(const TQLHelper& helper, TZWDeShapeBase& source);

// Whether the label's author has written the name of the object's field into a text or a code
// block.
bool IsNamedInText(const TQLHelper& helper, const TZWDeShapeBase& shape);

// The text with brackets such as "[cm]" as characters. What may be a function or a field of the
// printer stays one, since users also write these into texts.
QString WithLiteralBrackets(const TQLHelper& helper, QString text, bool isFromOutside = false);

// WithLiteralBrackets for the object's or link's value, which is also disarmed if it comes from
// outside the label.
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
