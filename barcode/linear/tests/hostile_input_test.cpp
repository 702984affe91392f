// For any input, the encoders must not write past a buffer, must close the list of words with an
// end mark, and must return 0 or 1.
#include <gtest/gtest.h>

#include <functional>

#include "barcode/barq2d.h"
#include "barcode/testing/hostile_text.h"
#include "barcode/testing/linear_call.h"

namespace {

using namespace barq::testing;

TEST(LinearHostileInput, IsSurvived) {
  static HostileText hostile;
  const auto module = [] { return hostile.Option(9); };
  const auto flag = [] { return hostile.Pick(2); };
  const auto check = [] { return hostile.Option(11); };
  const std::function<LinearResult(const std::u16string&)> encoders[] = {
      [&](auto& data) { return Call(ean13_Barcode, data, module(), flag(), check()); },
      [&](auto& data) { return Call(ean8_Barcode, data, module(), check()); },
      [&](auto& data) { return Call(upca_Barcode, data, module(), flag(), flag(), check()); },
      [&](auto& data) { return Call(upce_Barcode, data, module(), flag(), check()); },
      [&](auto& data) { return Call(upce0_Barcode, data, module(), flag(), check()); },
      [&](auto& data) { return Call(add2_Barcode, data, module()); },
      [&](auto& data) { return Call(add5_Barcode, data, module()); },
      [&](auto& data) { return Call(a39_Barcode, data, module(), module(), flag(), check()); },
      [&](auto& data) { return Call(c39full_Barcode, data, module(), module(), flag(), check()); },
      [&](auto& data) { return Call(coda_Barcode, data, module(), module(), check()); },
      [&](auto& data) { return Call(inter25_Barcode, data, module(), module(), check()); },
      [&](auto& data) { return Call(c128_Barcode, data, module(), check()); },
      [&](auto& data) { return Call(ean128_Barcode, data, module()); },
      [&](auto& data) { return Call(msi_Barcode, data, module(), module(), check()); },
      [&](auto& data) { return Call(plessey_Barcode, data, module(), module(), check()); },
      [&](auto& data) { return Call(code93_Barcode, data, module(), flag(), check()); },
      [&](auto& data) { return Call(postnet_Barcode, data, hostile.Pick(2) ? 8 : module()); },
      [&](auto& data) { return Call(fim_Barcode, data, hostile.Pick(2) ? 12 : module()); },
      [&](auto& data) { return Call(dbp_Barcode, data, module(), module(), check()); },
  };
  for (int round = 0; round < 60; ++round)
    for (const auto& encode : encoders) {
      const LinearResult symbol = encode(hostile.Next());
      EXPECT_TRUE(symbol.Result == 0 || symbol.Result == 1);
      EXPECT_EQ(symbol.Words.back(), 1234);
    }
}

// The buffer holds 3,276 characters of ten words each, start and stop characters included.
TEST(LinearHostileInput, LongDataIsRefusedNotCut) {
  const std::u16string fits(3274, u'7');
  EXPECT_EQ(Call(a39_Barcode, fits, 2, 5, 0, 0).Result, 0);
  const LinearResult tooLong = Call(a39_Barcode, fits + u"7", 2, 5, 0, 0);
  EXPECT_EQ(tooLong.Result, 1);
  EXPECT_EQ(tooLong.Words.size(), 32768u);
  // Data of more than 104 characters still gets its check character.
  EXPECT_EQ(Call(a39_Barcode, std::u16string(150, u'7'), 2, 5, 0, 3).Text.size(), 151u);
}

}  // namespace
