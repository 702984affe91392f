#include "barcode/testing/symbol_writer.h"

#include <ZXing/BitMatrix.h>
#include <ZXing/MultiFormatWriter.h>

namespace barq::testing {

std::vector<std::string> WriteWithZXing(const std::string& text, const std::string& format,
                                        int ecLevel) {
  const ZXing::BitMatrix symbol = ZXing::MultiFormatWriter(ZXing::BarcodeFormatFromString(format))
                                      .setMargin(0)
                                      .setEccLevel(ecLevel)
                                      .encode(text, 0, 0);
  std::vector<std::string> rows;
  for (int y = 0; y < symbol.height(); ++y) {
    rows.emplace_back();
    for (int x = 0; x < symbol.width(); ++x) rows.back() += symbol.get(x, y) ? '#' : '.';
  }
  return rows;
}

}  // namespace barq::testing
