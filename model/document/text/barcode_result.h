// The result of a call to the barcode library, with information about the symbol. Sizes are in
// pixels.
#pragma once

#include <QString>
#include <array>

#include "drawing/geometry/points.h"
#include "model/base/errors.h"

namespace orv {

class TorvBarCodeResult {
 public:
  // Returns the result for data that the symbol cannot contain unchanged.
  static TorvBarCodeResult Refused() {
    TorvBarCodeResult result;
    result.CallResult = 1;
    return result;
  }

  int CallResult = 0;  // 0 for success
  QString HumanReadLine;
  int Width = 0;
  int Height = 0;
  int WSAreaSize = 0;  // the quiet zone
  double TextWidth = 0;
  double TextHeight = 0;
  int Rows = 0;
  int Cols = 0;
  double BarcodeWidth = 0;
  int SmallBCLine = 0;
  int LongBCLine = 0;

  // One of the eight corner points. Throws EzelOutOfRange.
  TPoint GetPoints(int index) const { return FPoints[Checked(index)]; }
  // Throws EzelOutOfRange.
  void SetPoints(int index, TPoint value) { FPoints[Checked(index)] = value; }

 private:
  size_t Checked(int index) const {
    if (static_cast<size_t>(index) >= FPoints.size()) throw EzelOutOfRange();
    return static_cast<size_t>(index);
  }

  std::array<TPoint, 8> FPoints{};
};

}  // namespace orv
