// Exports data widgets. They are not drawn, but become hidden fields whose values the printer
// calculates.
#pragma once

#include "export/run/helper.h"

namespace orv {

class TzelCounter;
class TzelCustomVariable;
class TzelDateTime;
class TzelLinkedWidget;

// Returns whether the widget becomes a field. It does if it has a name and another object shows its
// value.
bool IsExported(const TzelLinkedWidget& widget);

namespace TQLCounterField {
void toQuillan(TQLHelper& helper, TzelCounter& counter);
// Returns a content that shows the counter without its leading zeros, or an empty text if the
// printer writes none.
QString PlainContent(const TQLHelper& helper, const TzelCounter& counter);
}  // namespace TQLCounterField

namespace TQLPrompt {
void toQuillan(TQLHelper& helper, TzelPrompt& prompt);
}

namespace TQLDateTimeField {
void toQuillan(TQLHelper& helper, TzelDateTime& date);
// The date as a part of the field `fieldName`. Auxiliary fields are named after that field, with
// the next suffixes.
QString ContentAs(const QString& format, TQLHelper& helper, TzelDateTime& date,
                  const QString& fieldName, TSuffix& suffix);
}  // namespace TQLDateTimeField

namespace TQLVariableField {
void toQuillan(TQLHelper& helper, TzelCustomVariable& variable);
}

}  // namespace orv
