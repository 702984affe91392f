// Finds linked data that a barcode cannot hold. The designer sees such data only when it is typed.
#pragma once

#include "zelobjectsdb_export.h"

namespace orv {

class TzelBarcode;
class TzelObjectsDB;

// Throws an EzelException when its link or its data items give it data that it would not show, or
// only in part.
ZELOBJECTSDB_EXPORT void CheckLinkedData(TzelBarcode& barcode);

// The same for all barcodes that are printed. Whoever draws a label for paper calls this first.
ZELOBJECTSDB_EXPORT void CheckBarcodes(TzelObjectsDB& label);

}  // namespace orv
