// Reads the configuration that boards 8 and 9 send: a JSON tree of menus whose entries have
// editors.
#pragma once

#include <QString>

namespace orv {

// The value of the first entry with this identifier that has one. Empty when there is none, or when
// the text is no such tree.
QString FindMenuValue(const QString& json, const QString& id);
// Like FindMenuValue, but for identifiers that contain this word in any letter case.
QString FindMenuValueLike(const QString& json, const QString& word);

}  // namespace orv
