// Labels show some characters in another way than they are stored: accents on the letters before
// them, tabs as blanks, and soft hyphens not at all. Printers would print them as they are.
#pragma once

#include "export/run/helper.h"

namespace orv {

class IzelLinkedWidget;
class TzelFormulaConstructionItem;

// Returns a value, or a part of one, as texts show it. It remains unchanged if the widget is also
// used by something that needs each stored character, such as a barcode.
QString ShownValue(const TQLHelper& helper, const IzelLinkedWidget& widget, const QString& value);

// Returns whether the formula counts characters in this step or a later one.
bool CountsCharacters(const TzelFormulaConstructionItem& step);

}  // namespace orv
