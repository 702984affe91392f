// The entry point for GS1 Data Matrix: an FNC1 followed by element strings.
#include <algorithm>
#include <functional>
#include <string>

#include "barcode/barq2d.h"
#include "barcode/frame/data_text.h"
#include "barcode/frame/encode_error.h"
#include "barcode/gs1/element_strings.h"
#include "barcode/matrix/datamatrix/datamatrix.h"

namespace barq {
namespace {

bool IsEncodable(char16_t unit) {
  return unit <= 0x7F || IsControl(unit) || (unit >= kFnc1 && unit <= kFnc4);
}

// When an element string has an error, the symbol contains the ones before it, and the result is 1.
int32_t Male_eandatamatrix(std::u16string data, uint16_t* words, int32_t shape, int32_t rows,
                           int32_t columns) {
  std::replace_if(data.begin(), data.end(), std::not_fn(IsEncodable), u'?');
  const ElementStrings elements = ParseElementStrings(data);
  const int32_t result = Male_datamatrix(kFnc1 + elements.Data, words, shape, rows, columns);
  return elements.Valid ? result : 1;
}

}  // namespace
}  // namespace barq

int32_t eandatamatx_Barcode(const char16_t* data, uint16_t* words, int32_t shape, int32_t rows,
                            int32_t columns) {
  return barq::ResultOf([&] {
    return barq::Male_eandatamatrix(std::u16string(barq::DataOf(data)), words, shape, rows,
                                    columns);
  });
}
