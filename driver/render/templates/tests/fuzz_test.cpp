// Custom commands come with label files, and a label program can set every parameter. These tests
// find most in a build with sanitizers; --gtest_repeat with --gtest_shuffle varies their input.
#include "driver/modeldb/compiler/source_text.h"
#include "driver/modeldb/compiler/template_check.h"
#include "driver/modeldb/grammar/template_functions.h"
#include "driver/modeldb/text/numbers.h"
#include "driver/render/templates/tests/expansion.h"
#include "driver/render/testing/hostile_context.h"

namespace thermdrv::testing {
namespace {

class TemplateWriter {
 public:
  explicit TemplateWriter(Dice& dice) : FDice(dice) {}

  std::string Call(const TemplateFunction& function, int depth) {
    std::string call = std::string(function.Name) + '(';
    for (const char kind : function.Arguments)
      call += (call.ends_with('(') ? "" : ",") + Expression(kind == 's', depth - 1);
    return call + ')';
  }

  std::string Expression(bool string, int depth) {
    const TemplateFunction& function = FDice.Pick(kTemplateFunctions);
    if (depth <= 0 || FDice.Below(2) == 0)
      return string ? String() : std::to_string(static_cast<uint32_t>(FDice.Number()));
    if (function.GivesString == string) return Call(function, depth);
    constexpr const char* kOfNumbers[] = {"+", "-", "*", "/", "%", "&&", "|", "<"};
    constexpr const char* kOfString[] = {"+", "*", "#"};
    return '(' + Expression(string, depth - 1) +
           (string ? FDice.Pick(kOfString) : FDice.Pick(kOfNumbers)) +
           Expression(false, depth - 1) + ')';
  }

  void Damage(std::string& text) {
    constexpr const char* kPieces[] = {"{",   "}",       "(",      ")",           "\"",      "\\",
                                       "\\x", "\\e",     ",",      "?",           ":",       " ",
                                       "-",   "{if(x)}", "{else}", "{elseif(y)}", "{endif}", ""};
    text.replace(FDice.Below(text.size() + 1), FDice.Below(4), FDice.Pick(kPieces));
  }

 private:
  std::string String() {
    if (FDice.Below(4) == 0) return "Data";
    std::string literal = "\"";
    for (const uint8_t byte : FDice.Bytes()) literal += "\\x" + FormatHexDigits(byte, 2);
    return literal + '"';
  }

  Dice& FDice;
};

TEST(TemplateFuzz, EveryFunctionStandsAnyArgumentsInAnyState) {
  Dice dice;
  TemplateWriter writer(dice);
  std::vector<int> successes(kTemplateFunctionCount);
  for (int round = 0; round < 150; ++round) {
    TestContext context;
    MakeHostile(context, dice);
    for (int row = 0; row < kTemplateFunctionCount; ++row) {
      const std::string text = '{' + writer.Call(kTemplateFunctions[row], 3) + '}';
      std::string out;
      const TemplateError error =
          RunTemplate(context, dice.Below(kEscapeSlotCount), text, out, kSlotOutputLimit);
      ASSERT_NE(error, TemplateError::Punctuation) << text;
      ASSERT_LE(out.size(), kLongestTemplateValue) << text;
      successes[row] += error == TemplateError::None;
    }
  }
  for (int row = 0; row < kTemplateFunctionCount; ++row)
    EXPECT_GT(successes[row], 0) << kTemplateFunctions[row].Name;
}

TEST(TemplateFuzz, WhatTheBuildAcceptsHasNoPunctuationError) {
  Dice dice;
  TemplateWriter writer(dice);
  TestContext context;
  MakeHostile(context, dice);
  for (int round = 0; round < 10000; ++round) {
    std::string text =
        "a{" + writer.Expression(round % 2, 4) + "}b{1?" + writer.Expression(false, 2) + ":0}";
    for (int faults = dice.Below(3); faults > 0; --faults) writer.Damage(text);
    std::string out;
    const TemplateError error = RunTemplate(context, kNoSlot, text, out, kCustomCommandLimit);
    ASSERT_LT(out.size(), kCustomCommandLimit) << text;
    if (error != TemplateError::Punctuation) continue;
    ASSERT_THROW(compiler::CheckTemplate(text), compiler::SourceError) << text;
  }
}

}  // namespace
}  // namespace thermdrv::testing
