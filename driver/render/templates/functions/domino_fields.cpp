#include "driver/render/templates/functions/domino_fields.h"

#include <algorithm>
#include <cstdlib>
#include <vector>

#include "driver/modeldb/grammar/parsed_template.h"
#include "driver/modeldb/text/numbers.h"

namespace thermdrv {
namespace {

using namespace std::string_view_literals;
using Parts = std::vector<std::string>;

// The entry of each field begins with the field's position in the text and its length.
constexpr std::string_view kInitialRecord =
    "\0\0"
    "000000000\0\0"  // a counter
    "\0\0D000"       // two clocks
    "\0\0D000"
    "\0\0\0\0"  // a text field
    "\n\r"sv;
constexpr size_t kCounterAt = 0;
constexpr size_t kClockAt[] = {13, 19};
constexpr size_t kTextFieldAt = 25;
constexpr size_t kLinesAt = 29;
static_assert(kInitialRecord.size() == 31);

constexpr int32_t kLargestCount = 999999999;

int32_t Clamped(const std::string& number, int32_t lowest, int32_t highest) {
  return static_cast<int32_t>(
      std::clamp<long long>(std::strtoll(number.c_str(), nullptr, 10), lowest, highest));
}

// Parses a field's width. Wider fields need no exact value, because they make the template fail
// anyway.
size_t Width(const std::string& number) {
  return Clamped(number, 0, kLongestTemplateValue + 1);
}

std::string ConvertDominoDateCodes(std::string text) {
  constexpr std::pair<std::string_view, std::string_view> kCodes[] = {
      {"DD", "EF"},   {"MM", "CD"},   {"C", "Q"},   {"OO", "GH"},   {"SS", "de"},
      {"KKK", "KLM"}, {"YY", "IJ"},   {"I", "Y"},   {"JJJ", "UVW"}, {"RRR", "RST"},
      {"NN", "NO"},   {"LLL", "abc"}, {"HH", "AB"}, {"P", "P"}};
  for (size_t at = 0; at < text.size(); ++at) {
    const auto* code =
        std::ranges::find(kCodes, text[at], [](const auto& entry) { return entry.first.front(); });
    if (code == std::end(kCodes)) continue;
    const auto& [pattern, replacement] = *code;
    const std::string_view written = text.compare(at, pattern.size(), pattern) ? " " : replacement;
    text.replace(at, written.size(), written);
    at += written.size() - 1;
  }
  return text;
}

void AddField(DominoMessage& message, size_t at, std::string_view text, std::string details = {}) {
  details.insert(0, {static_cast<char>(message.Text.size() + 1), static_cast<char>(text.size())});
  message.Record.replace(at, details.size(), details);
  message.Text += text;
}

void AddCounter(DominoMessage& message, const Parts& parts) {
  const size_t width = Width(parts[2]);
  std::string digits = width > 0 ? FormatDecimalPadded(Clamped(parts[1], 0, kLargestCount)) : "";
  digits.insert(0, width - std::min(width, digits.size()), '0');
  AddField(message, kCounterAt, digits,
           FormatDecimalPadded(Clamped(parts[3], 1, kLargestCount), 9) +
               static_cast<char>(Clamped(parts[4], -1, 127)) +
               static_cast<char>(Clamped(parts[5], 0, 255)));
  message.Record[kCounterAt + 1] = static_cast<char>(width);
}

void AddFixedField(DominoMessage& message, const Parts& parts) {
  constexpr size_t kLineLength = 20;
  AddField(message, kTextFieldAt, std::string(Width(parts[2]), ' '));
  std::string lines = parts[1].substr(0, 2 * kLineLength);
  if (lines.size() > kLineLength) lines.insert(kLineLength, "\n");
  message.Record.replace(kLinesAt, std::string::npos, lines + "\n\r");
}

void ApplyDominoField(DominoMessage& message, const Parts& parts) {
  const std::string& code = parts.front();
  const auto is = [&](char letter, size_t length, size_t count) {
    return code.starts_with(letter) && code.size() == length && parts.size() == count;
  };
  if (is('I', 1, 6)) AddCounter(message, parts);
  if (is('F', 2, 3)) AddFixedField(message, parts);
  if (is('T', 1, 2) && !parts[1].empty())
    AddField(message, kTextFieldAt, ConvertDominoDateCodes(parts[1]));
  if (is('S', 3, 4) && (code[2] == '1' || code[2] == '2') && !parts[1].empty())
    AddField(message, kClockAt[code[2] - '1'], ConvertDominoDateCodes(parts[1]),
             parts[2][0] + FormatDecimalPadded(Clamped(parts[3], 0, 999), 3));
}

// Reads a field up to and including its closing brace. Returns no parts when the brace is missing
// or the field is too long.
Parts TakeField(std::string_view& text) {
  constexpr size_t kLongestPart = 99;
  Parts parts(1);
  bool quoted = false;
  bool fits = true;
  while (!text.empty()) {
    const char c = text.front();
    text.remove_prefix(1);
    if (c == '"')
      quoted = !quoted;
    else if (!quoted && c == '}')
      return fits ? parts : Parts();
    else if (!quoted && (c == ',' || c == ':'))
      parts.emplace_back();
    else if (quoted || (c != ' ' && c != '{'))
      fits &= (parts.back() += c).size() <= kLongestPart;
  }
  return {};
}

}  // namespace

DominoMessage ParseDominoFields(std::string_view fieldText) {
  DominoMessage message{.Record = std::string(kInitialRecord)};
  while (!fieldText.empty()) {
    if (fieldText.starts_with('{') && !fieldText.starts_with("{{")) {
      if (const Parts parts = TakeField(fieldText); !parts.empty())
        ApplyDominoField(message, parts);
    } else {
      message.Text += fieldText.front();
      fieldText.remove_prefix(fieldText.starts_with('{') ? 2 : 1);
    }
  }
  return message;
}

}  // namespace thermdrv
