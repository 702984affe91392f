// For any input, the encoders must not write past a buffer, must return, and must close the words
// of a valid symbol with an end mark.
#include <gtest/gtest.h>

#include "barcode/barq2d.h"
#include "barcode/testing/hostile_text.h"
#include "barcode/testing/matrix_call.h"

namespace {

using namespace barq::testing;

TEST(MatrixHostileInput, IsSurvived) {
  HostileText hostile;
  const auto expectEnd = [](const MatrixResult& symbol) {
    if (symbol.Result == 0) {
      EXPECT_EQ(symbol.Words.back(), 1234);
    }
  };
  for (int round = 0; round < 60; ++round) {
    const int32_t shape = hostile.Option(2);
    const int32_t rows = hostile.Pick(3) ? 0 : hostile.Option(150);
    const int32_t columns = hostile.Pick(3) ? 0 : hostile.Option(150);
    expectEnd(CallMatrix(datamatx_Barcode, hostile.Next(), shape, rows, columns));
    expectEnd(CallMatrix(eandatamatx_Barcode, hostile.Next(), shape, rows, columns));
    expectEnd(CallMatrix(aztec_Barcode, hostile.Next(), hostile.Option(100)));
    expectEnd(
        CallMatrix(qrcode_Barcode, hostile.Next(), 1, 1, hostile.Option(2), hostile.Option(5)));
    std::vector<uint16_t> ys(32768);
    const int32_t dotsPerMm = hostile.Pick(2) ? 8 : hostile.Option(25);
    expectEnd(CallMatrix(ups_Barcode, hostile.Next(), ys.data(), hostile.Option(7), dotsPerMm));
  }
}

}  // namespace
