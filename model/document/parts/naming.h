// The rules for the names of objects, and the prefixes of automatic names.
#pragma once

#include <QString>

#include "zelobjectsdb_export.h"

namespace orv {

inline constexpr int kMaxNameLength = 32;

// Throws EzelUniqueName unless the name is a letter followed by letters, digits and "_", and is not
// too long.
ZELOBJECTSDB_EXPORT void CheckForNameValidity(const QString& name);

// Returns the prefix of automatic names for a class, such as "Image" for "TzelPicture". The result
// is empty if its objects get no automatic names.
ZELOBJECTSDB_EXPORT QString DefaultPrefixOf(const char* className);

}  // namespace orv
