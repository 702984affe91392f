// Data widgets are not drawn. They become hidden fields whose values the printer calculates.
#pragma once

#include "export/run/helper.h"

namespace orv {

class TzelCounter;
class TzelCustomVariable;
class TzelDateTime;
class TzelLinkedWidget;

// Whether it has a name, and something shows it.
bool IsExported(const TzelLinkedWidget& widget);

namespace TQLCounterField {
void toQuillan(TQLHelper& helper, TzelCounter& counter);
}

namespace TQLPrompt {
void toQuillan(TQLHelper& helper, TzelPrompt& prompt);
}

namespace TQLDateTimeField {
void toQuillan(TQLHelper& helper, TzelDateTime& date);
// The date as a part of another field, whose name and suffix the auxiliary fields take.
QString ContentAs(const QString& format, TQLHelper& helper, TzelDateTime& date,
                  const QString& fieldName, TSuffix& suffix);
}  // namespace TQLDateTimeField

namespace TQLVariableField {
void toQuillan(TQLHelper& helper, TzelCustomVariable& variable);
}

}  // namespace orv
