#include "barcode/stacked/pdf417/dimensions.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "barcode/frame/encode_error.h"
#include "barcode/stacked/pdf417/compaction.h"

namespace barq::pdf417 {
namespace {

constexpr int kMinRows = 3;
constexpr int kMaxRows = 90;
constexpr int kMaxColumns = 30;

int DividedUp(int number, int divisor) {
  return (number + divisor - 1) / divisor;
}

bool IsAllowed(const Dimensions& size) {
  return size.Rows >= kMinRows && size.Rows <= kMaxRows && size.Columns <= kMaxColumns &&
         size.Rows * size.Columns <= static_cast<int>(kMaxCodewords);
}

// Returns the allowed dimensions that are closest to a number of rows.
Dimensions NearestTo(int rows, int codewords) {
  Dimensions best{0, 0};
  for (int columns = 1; columns <= kMaxColumns; ++columns) {
    const Dimensions size{std::max(kMinRows, DividedUp(codewords, columns)), columns};
    if (IsAllowed(size) &&
        (best.Rows == 0 || std::abs(size.Rows - rows) < std::abs(best.Rows - rows)))
      best = size;
  }
  if (best.Rows == 0) throw EncodeError{};
  return best;
}

}  // namespace

Dimensions ChooseDimensions(size_t codewords, int32_t module, int32_t rowHeight, int32_t shape) {
  if (codewords > kMaxCodewords) throw EncodeError{};
  const int count = static_cast<int>(codewords);
  const double height = std::max<double>(rowHeight, 3.0 * module);
  const double q = std::clamp(shape, 1, 10'000) / 100.0 * module / height;
  const int wanted = static_cast<int>(std::sqrt(1190.25 * q * q + 17 * q * count) + 34.5 * q + 0.5);

  Dimensions size{std::clamp(wanted, kMinRows, kMaxRows), 0};
  size.Columns = DividedUp(count, size.Rows);
  int free = size.Rows * size.Columns - count;
  for (; free >= size.Columns && size.Rows > kMinRows; free -= size.Columns) --size.Rows;
  for (; free >= size.Rows && size.Columns > 1; free -= size.Rows) --size.Columns;
  if (size.Columns > kMaxColumns) size = {DividedUp(count, kMaxColumns), kMaxColumns};
  return IsAllowed(size) ? size : NearestTo(size.Rows, count);
}

}  // namespace barq::pdf417
