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

// Throws an EzelException when its link or its data items give it data that it would not show, or
// only in part.
ZELOBJECTSDB_EXPORT void CheckLinkedData(TzelBarcode& barcode);

// The same for all barcodes that are printed. Whoever draws a label for paper calls this first.
ZELOBJECTSDB_EXPORT void CheckBarcodes(TzelObjectsDB& label);

}  // namespace orv
