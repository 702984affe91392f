#include "driver/render/page/text_mode_layout.h"

#include <gtest/gtest.h>

#include "driver/modeldb/text/numbers.h"

namespace thermdrv {
namespace {

// Creates the record of a text. `numbers` are its column, position, advance, line height, character
// width and style.
CommandRecord Record(std::array<int, 6> numbers, const std::string& text,
                     const std::string& prefix = "", const std::string& suffix = "") {
  std::string bytes = prefix;
  for (const int number : numbers) bytes += FormatDecimalPadded(number, number < 0 ? 3 : 4) + ',';
  bytes.back() = '<';
  return {kTextElement, 0, bytes + std::to_string(numbers[5]) + '>' + '\0' + text + '\0' + suffix};
}

std::string LaidOut(const CommandQueue& records, const TextModeOptions& options) {
  std::string out;
  LayOutTextPage(records, options,
                 {[&](std::string_view bytes) { out += bytes; },
                  [&](int32_t first, int32_t count) {
                    out += "[" + std::to_string(first) + "+" + std::to_string(count) + "]";
                  }});
  return out;
}

TEST(TextModeLayout, SortsIntoLinesAndSpacesOut) {
  const TextModeOptions plain = {
      .Commands = {.DefFont = "D", .DefFontHeight = 10, .EndOfLine = "|"}};
  TextModeOptions mixing = plain;
  mixing.MixesStylesInALine = true;
  const CommandQueue twoStyles = {Record({0, 0, 6, 10, 6, 1}, "a"),
                                  Record({6, 0, 6, 10, 6, 2}, "b")};
  const std::tuple<CommandQueue, TextModeOptions, const char*> cases[] = {
      {{}, {.Commands = UsualTextCommands(false)}, "\r\n"},
      {{{kTextElement, 0, std::string(28, '1')}}, plain, "|"},
      {{Record({40, 0, 18, 10, 6, 1}, "two"), Record({10, 0, 18, 10, 6, 1}, "one")},
       plain,
       "<1> one  two|"},
      {{Record({0, 20, 6, 10, 6, 1}, "low")}, plain, "D||<1>low|"},
      {twoStyles, plain, "<1>a|<2> b|"},
      {twoStyles, mixing, "<1>a<2>b|"},
      {{Record({0, 0, 6, 10, 6, 1}, "a", "#!#001P", "#!#001S")}, plain, "#!#001P<1>a#!#001S|"},
      {{Record({9, 0, 6, -5, 0, 1}, "a"), Record({9, 5, 6, 1, 0, 1}, "b")}, plain, "<1>aD|<1>b|"},
      {{Record({0, 30, 6, 20, 6, 1}, "a")},
       {.Commands = UsualTextCommands(true), .RasterBetweenLines = true, .PageHeight = 100},
       "\n\n[0+30]<1>a\n\n[49+51]"},
  };
  for (const auto& [records, options, expected] : cases)
    EXPECT_EQ(LaidOut(records, options), expected);
}

}  // namespace
}  // namespace thermdrv
