// The keys of records. A key is the text of the key field, or the texts of several fields, joined
// by ";". The value of a key is a single text or a list of texts.
#pragma once

#include <QStringList>
#include <QVariant>

#include "zelcore02_export.h"

namespace orv {

// The part of the text that begins at the position, which moves on behind the next separator.
ZELCORE02_EXPORT QString ExtractString(const QString& values, QChar separator, qsizetype& position);
// A separator at the end adds no empty part.
ZELCORE02_EXPORT QStringList StringAsArray(const QString& text, QChar separator);
// Joins the parts. Empty parts at the beginning are omitted.
ZELCORE02_EXPORT QString ArrayAsString(const QStringList& parts, QChar separator);

// Converts a value or a list of values to a key. An element without a text becomes sDefaultKey.
ZELCORE02_EXPORT QString VarArrayToKey(const QVariant& value);
ZELCORE02_EXPORT QVariant KeyToVarArray(const QString& key);

// Returns whether two keys are equal. An empty part is equal to any other part.
ZELCORE02_EXPORT bool SameKeys(const QString& a, const QString& b);

// Lists without elements are never equal.
ZELCORE02_EXPORT bool VarEquals(const QVariant& a, const QVariant& b);
ZELCORE02_EXPORT bool VariantIsEmpty(const QVariant& value);

}  // namespace orv
