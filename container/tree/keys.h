// Keys of records: the text of the key field, or those of several fields joined with ";".
// As values they are one text, or a list of them.
#pragma once

#include <QStringList>
#include <QVariant>

#include "zelcore02_export.h"

namespace orv {

// The part of the text that begins at the position, which moves on behind the next separator.
ZELCORE02_EXPORT QString ExtractString(const QString& values, QChar separator, qsizetype& position);
// A separator at the end adds no empty part.
ZELCORE02_EXPORT QStringList StringAsArray(const QString& text, QChar separator);
// Empty parts at the beginning leave no trace.
ZELCORE02_EXPORT QString ArrayAsString(const QStringList& parts, QChar separator);

// The key that a value or a list of values stands for. An element without a text becomes
// sDefaultKey.
ZELCORE02_EXPORT QString VarArrayToKey(const QVariant& value);
ZELCORE02_EXPORT QVariant KeyToVarArray(const QString& key);

// Whether two keys are equal. An empty part matches any other.
ZELCORE02_EXPORT bool SameKeys(const QString& a, const QString& b);

// Lists without elements are never equal.
ZELCORE02_EXPORT bool VarEquals(const QVariant& a, const QVariant& b);
ZELCORE02_EXPORT bool VariantIsEmpty(const QVariant& value);

}  // namespace orv
