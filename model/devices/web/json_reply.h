// Reads the configuration of printers with the boards 8 and 9. It is a JSON tree of menus, whose
// entries contain editors.
#pragma once

#include <QString>

namespace orv {

// Returns the value of the first entry that has this identifier and a value. The result is empty if
// there is none, or if the text is not such a tree.
QString FindMenuValue(const QString& json, const QString& id);
// Like FindMenuValue, but for identifiers that contain this word in any letter case.
QString FindMenuValueLike(const QString& json, const QString& word);

}  // namespace orv
