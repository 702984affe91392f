// For any input, the encoders must not write past a buffer, must return, and must close the words
// of a valid symbol with an end mark.
#include <gtest/gtest.h>

#include "barcode/barq2d.h"
#include "barcode/testing/hostile_text.h"
#include "barcode/testing/matrix_call.h"

namespace {

using namespace barq::testing;

TEST(StackedHostileInput, IsSurvived) {
  HostileText hostile;
  const auto expectEnd = [](const MatrixResult& symbol) {
    if (symbol.Result == 0) {
      EXPECT_EQ(symbol.Words.back(), 1234);
    }
  };
  for (int round = 0; round < 100; ++round) {
    const int32_t module = hostile.Option(9);
    const int32_t height = hostile.Option(60);
    const int32_t shape = hostile.Option(400);
    expectEnd(CallMatrix(codaBlockF_Barcode, hostile.Next(), module, height, shape));
    const int32_t variant = hostile.Pick(2) ? 16 : 25;
    expectEnd(CallMatrix(microPDF_Barcode, hostile.Next(), module, height, shape, variant,
                         hostile.Option(9)));
  }
}

}  // namespace
