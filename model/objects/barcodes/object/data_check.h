// Finds data that a barcode would not show as it was given.
#pragma once

#include <QString>
#include <vector>

#include "model/objects/barcodes/types/barcode_types.h"
#include "zelobjectsdb_export.h"

namespace orv {

class IzelLinkedClient;
class TzelBarcode;
class TzelObjectsDB;

// The number that the barcode shows in place of a number with a wrong check digit. Empty when it
// has corrected nothing.
ZELOBJECTSDB_EXPORT QString CorrectedNumber(const TzelBarcode& barcode);

// Finds a complete EAN-13 that the barcode, or a GS1 element in it, takes for the first 13 digits
// of a GTIN-14: the added check digit makes it another article's number. Empty when there is none.
ZELOBJECTSDB_EXPORT QString EANTakenForGtin(TzelBarcode& barcode);

// A number that the barcode fills up with zeros and a check digit: its text, or a data item such as
// a GTIN.
struct TFilledNumber {
  IzelLinkedClient* Source;  // the barcode, or its data item
  TzelBarcodeType Symbology;
  QString Text;
  qsizetype Digits;  // of the full number, with its check digit

  // Whether this text in place of Text may be a shorter number that is complete: it ends with a
  // right check digit of its own. One in ten numbers without a check digit does that by chance.
  ZELOBJECTSDB_EXPORT bool LooksShortened(const QString& text) const;
};
ZELOBJECTSDB_EXPORT std::vector<TFilledNumber> FilledNumbers(TzelBarcode& barcode);

// The linked or typed data that the barcode cannot show, or only in part. Empty when it shows all.
ZELOBJECTSDB_EXPORT QString MisfitData(TzelBarcode& barcode);

// Throws an EzelException when the barcode's link or data items give it data that it cannot show,
// or only in part.
ZELOBJECTSDB_EXPORT void CheckLinkedData(TzelBarcode& barcode);

// Calls CheckLinkedData for all barcodes that are printed. Whoever draws a label for paper calls
// this first.
ZELOBJECTSDB_EXPORT void CheckBarcodes(TzelObjectsDB& label);

}  // namespace orv
