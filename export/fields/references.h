// How a field refers to the source of its value. If the printer knows the source, the field
// contains a reference, and otherwise the value itself.
#pragma once

#include "export/run/helper.h"

namespace orv {

class TzelCounter;
class TzelDatasource;
class TzelMask;
class TzelText;

// The name of the object's field; empty for a shape that has none. It is the object's own name,
// with a "$" if other fields refer to it and the printer would take it for one of its functions.
QString QuillanNameOf(const TZWDeShapeBase& shape);
// Returns "[I]" for an object that is not printed, otherwise an empty text.
QString InvisibleMark(const TZWDeShapeBase& shape);
// Returns "[I]" for an object that is not printed or that is drawn in white, because white prints
// nothing. `ink` is the colour in which the printer draws the object.
QString InvisibleMark(const TQLHelper& helper, const TZWDeShapeBase& shape, TColor ink);
// Returns the lines of the text's suffix. The first one follows the value. The label does not show
// an empty last one.
QStringList SuffixLines(const TzelText& text);
// Returns whether a single field contains the whole value of the text. Each line has its own field,
// but the other lines may belong to a prefix or suffix around a value that the printer knows.
bool HasOneValueField(const TQLHelper& helper, const TzelText& text);
// The name of the field that shows the counter's value.
QString GetCounterName(const TQLHelper& helper, const TzelCounter& counter);
// How many digits the printer always writes if the source's field holds a counter's number. 0 for
// other sources, and for a counter that the printer saves, which gets no zeros in front.
qsizetype CounterDigits(const TZWDeShapeBase* source);
// The name of the field that shows the value of any source, counters included.
QString ReferenceName(const TQLHelper& helper, const TZWDeShapeBase& source);

// Returns the object that the link refers to, if the printer has a field with its value, or else
// null. The printer has no such field for a prompt that the computer asks, for an object that is
// sent as a picture or not at all, and for a barcode whose field contains other data than its text.
TZWDeShapeBase* PrinterSource(const TQLHelper& helper, const TzelDatalink& link);
// Returns the query that the link refers to, if the printer executes it, or else null.
TzelDatasource* PrinterQuery(const TzelDatalink& link);
// Returns the printer's function that extracts the column of the link from the result of
// PrinterQuery(link).
QString SplitOfQuery(const TzelDatalink& link);

// Returns whether the source is a prompt with a list from which the printer's operator chooses. The
// field of such a prompt contains the number of the choice.
bool IsSelection(const TQLHelper& helper, TZWDeShapeBase* source);
// The name of the field that holds the list of a prompt with choices.
QString ChoicesName(const TQLHelper& helper, const TZWDeShapeBase& prompt);
// Returns the printer's function that extracts the chosen text from the list of a prompt with
// choices.
QString SplitOfSelection(const TQLHelper& helper, const TZWDeShapeBase& prompt);
// The content with which another field shows the source's value.
QString ReferenceTo(const TQLHelper& helper, TZWDeShapeBase& source);

// Returns whether the author of the label has used the name of the object's field in a text or a
// code block.
bool IsNamedInText(const TQLHelper& helper, const TZWDeShapeBase& shape);

// Escapes brackets such as "[cm]" as characters. Possible functions and fields of the printer
// remain unchanged, because users also write these into texts.
QString WithLiteralBrackets(const TQLHelper& helper, QString text, bool isFromOutside = false);

// Escapes the brackets that would make the object's field refer to itself, directly or by way of
// other fields.
QString WithoutCircles(const TQLHelper& helper, const TZWDeShapeBase& object, QString value);
QString WithoutCircles(const TQLHelper& helper, const TzelDatalink& link, const QString& value);

// Like WithLiteralBrackets, but for the value of an object or a link. Values from outside the label
// are also disarmed, and cannot refer to themselves.
QString SafeValue(TQLHelper& helper, auto& shapeOrLink, const QString& value) {
  if (!helper.Origins.Has(shapeOrLink, TOrigin::Outside)) return WithLiteralBrackets(helper, value);
  return Disarmed(WithLiteralBrackets(helper, WithoutCircles(helper, shapeOrLink, value), true));
}

// The character with which the mask pads a number.
QString FillOf(const TzelMask& mask);
QString NumberFormat(const QString& value, const QString& fill, int digits, int decimals);

// Returns whether the object is named and gets its value from the computer, so that its value can
// be filled in later.
bool IsStandaloneShape(const TQLHelper& helper, TZWDeShapeBase& shape, const TzelDatalink& link);

}  // namespace orv
