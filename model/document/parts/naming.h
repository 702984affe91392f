// The rules for the names of objects, and what automatic names begin with.
#pragma once

#include <QString>

#include "zelobjectsdb_export.h"

namespace orv {

inline constexpr int kMaxNameLength = 32;

// Throws EzelUniqueName unless the name is a letter followed by letters, digits and "_".
ZELOBJECTSDB_EXPORT void CheckForNameValidity(const QString& name);

// What the automatic names of a class begin with, such as "Image" for "TzelPicture". Empty for a
// class whose objects get no automatic name.
ZELOBJECTSDB_EXPORT QString DefaultPrefixOf(const char* className);

}  // namespace orv
