// The entry point for the Facing Identification Marks A to D of the US post.
#include "barcode/barq2d.h"
#include "barcode/frame/data_text.h"
#include "barcode/linear/linear_symbol.h"

namespace barq {
namespace {

// Element widths in dots, closed by 0.
struct Marks {
  int DotsPerMm;
  int Patterns[4][14];
};
constexpr Marks kMarks[] = {{8,
                             {{6, 6, 6, 31, 6, 31, 6, 6, 6},
                              {6, 19, 6, 6, 6, 19, 6, 6, 6, 19, 6},
                              {6, 6, 6, 19, 6, 19, 6, 19, 6, 6, 6},
                              {6, 6, 6, 6, 6, 19, 6, 19, 6, 6, 6, 6, 6}}},
                            {12,
                             {{9, 10, 9, 47, 9, 47, 9, 10, 9},
                              {9, 29, 9, 9, 9, 29, 9, 9, 9, 29, 9},
                              {9, 10, 9, 28, 9, 29, 9, 28, 9, 10, 9},
                              {9, 10, 9, 10, 9, 29, 9, 29, 9, 10, 9, 10, 9}}},
                            {24,
                             {{18, 20, 18, 94, 18, 94, 18, 20, 18},
                              {18, 58, 18, 18, 18, 58, 18, 18, 18, 58, 18},
                              {18, 20, 18, 56, 18, 58, 18, 56, 18, 20, 18},
                              {18, 20, 18, 20, 18, 58, 18, 58, 18, 20, 18, 20, 18}}}};

void Bar_fim(LinearSymbol& symbol, std::u16string_view data, int32_t dotsPerMm) {
  const char16_t letter = data.empty() ? u'\0' : touniupper(data[0]);
  for (const Marks& marks : kMarks) {
    if (marks.DotsPerMm != dotsPerMm) continue;
    if (letter >= u'A' && letter <= u'D') {
      for (const int* width = marks.Patterns[letter - u'A']; *width > 0; ++width)
        symbol.PutDots(*width);
    } else {
      const int bar = marks.Patterns[0][0];
      for (int i = 0; i < 3; ++i) symbol.PutDots(bar);
      symbol.Fail();
    }
  }
}

}  // namespace
}  // namespace barq

// These marks have no text.
int32_t fim_Barcode(const char16_t* data, uint16_t* words, char16_t* /*text*/, int32_t dotsPerMm) {
  return barq::EncodeLinear({words, nullptr, 1}, data, barq::kNoCheck,
                            [&](barq::LinearSymbol& symbol, std::u16string_view letter) {
                              barq::Bar_fim(symbol, letter, dotsPerMm);
                            });
}
