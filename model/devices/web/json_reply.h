// The configuration as boards 8 and 9 tell it: a JSON tree of menus whose entries have editors.
#pragma once

#include <QString>

namespace orv {

// The value of the first entry of that identifier that has one. Empty when there is none, which is
// so too when the text is no such tree.
QString FindMenuValue(const QString& json, const QString& id);
// The same for the first identifier with this word in it, in any letter case.
QString FindMenuValueLike(const QString& json, const QString& word);

}  // namespace orv
