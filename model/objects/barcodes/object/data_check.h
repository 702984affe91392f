// Finds data that a barcode would not show as it was given.
#pragma once

#include <QString>

#include "zelobjectsdb_export.h"

namespace orv {

class TzelBarcode;
class TzelObjectsDB;

// The number that the barcode holds in place of one with a wrong check digit. Empty for all others.
ZELOBJECTSDB_EXPORT QString CorrectedNumber(const TzelBarcode& barcode);

// An EAN-13 with its check digit that the barcode, or a GS1 element in it, takes for the beginning
// of a GTIN-14, and so makes another article's number of it. Empty for none.
ZELOBJECTSDB_EXPORT QString EANTakenForGtin(TzelBarcode& barcode);

// Whether the number is too short for the barcode, which adds zeros and a check digit, and ends
// with a right check digit of its own: it may be another article's that is meant. One in ten
// numbers without a check digit looks so too.
ZELOBJECTSDB_EXPORT bool LooksShortened(const TzelBarcode& barcode, const QString& number);

// What the barcode cannot show, or only in part: linked or typed data. Empty when it shows all.
ZELOBJECTSDB_EXPORT QString MisfitData(TzelBarcode& barcode);

// Throws an EzelException when its link or its data items give it data that it would not show, or
// only in part.
ZELOBJECTSDB_EXPORT void CheckLinkedData(TzelBarcode& barcode);

// The same for all barcodes that are printed. Whoever draws a label for paper calls this first.
ZELOBJECTSDB_EXPORT void CheckBarcodes(TzelObjectsDB& label);

}  // namespace orv
