#include "barcode/matrix/qr/command.h"

#include <algorithm>

#include "barcode/frame/encode_error.h"
#include "barcode/matrix/qr/limits.h"
#include "base/ascii.h"

namespace barq::qr {
namespace {

class Parser {
 public:
  explicit Parser(std::string_view text) : FText(text) {}

  Command Parse() {
    Command command;
    if (Take('D')) command.Append = ParseAppend();
    constexpr std::string_view kLevels = "LMQH";
    if (const size_t level = kLevels.find(base::ToUpper(Peek())); level != kLevels.npos) {
      command.Correction = static_cast<Level>(level);
      Next();
    }
    if (Peek() >= '0' && Peek() <= '7') command.Mask = Next() - '0';
    if (Take('M')) {
      command.Segments = ParseSegments();
      return command;
    }
    Take('A');
    Next();  // the separator, or any other letter
    command.Data = FText;
    return command;
  }

 private:
  char Peek() const { return FText.empty() ? '\0' : FText.front(); }
  char Next() {
    const char c = Peek();
    FText.remove_prefix(std::min<size_t>(1, FText.size()));
    return c;
  }
  bool Take(char letter) {
    if (base::ToUpper(Peek()) != letter) return false;
    Next();
    return true;
  }

  // Reads a number of one digit, or of two that start with 0 or 1.
  int ParseNumber() {
    if (!base::IsDigit(Peek())) throw EncodeError{kBadStructuredAppend};
    int number = Next() - '0';
    if (number <= 1 && base::IsDigit(Peek())) number = number * 10 + (Next() - '0');
    return number;
  }

  int ParseHexDigit() {
    const char c = base::ToUpper(Next());
    if (base::IsDigit(c)) return c - '0';
    if (c >= 'A' && c <= 'F') return c - 'A' + 10;
    throw EncodeError{kBadStructuredAppend};
  }

  StructuredAppend ParseAppend() {
    const int position = ParseNumber();
    const int total = ParseNumber();
    if (total < 2 || total > 16 || position < 1 || position > total)
      throw EncodeError{kBadStructuredAppend};
    const int high = ParseHexDigit();
    const int parity = high * 16 + ParseHexDigit();
    Next();  // the separator
    return {position, total, parity};
  }

  std::vector<Segment> ParseSegments() {
    std::vector<Segment> segments;
    while (!FText.empty() && segments.size() < kMaxSegments) {
      Mode mode = Mode::Alphanumeric;
      constexpr std::string_view kModes = "NABK";
      if (const size_t index = kModes.find(base::ToUpper(Peek())); index != kModes.npos) {
        mode = static_cast<Mode>(index);
        Next();
      }
      segments.push_back({mode, mode == Mode::Byte ? TakeCounted() : TakeLine()});
    }
    return segments;
  }

  std::string_view TakeCounted() {
    size_t count = 0;
    for (int i = 0; i < 4 && base::IsDigit(Peek()); ++i) count = count * 10 + (Next() - '0');
    const std::string_view data = FText.substr(0, count);
    FText.remove_prefix(data.size());
    FText.remove_prefix(std::min(FText.find_first_of("\n,"), FText.size()));
    Next();
    return data;
  }

  std::string_view TakeLine() {
    const std::string_view data = FText.substr(0, FText.find_first_of("\r,"));
    FText.remove_prefix(data.size());
    Next();
    Take('\n');
    return data;
  }

  std::string_view FText;
};

}  // namespace

Command ParseCommand(std::string_view text) {
  return Parser(text).Parse();
}

}  // namespace barq::qr
