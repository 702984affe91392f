#include "driver/render/page/text_mode_layout.h"

#include <algorithm>
#include <optional>
#include <vector>

#include "driver/modeldb/text/numbers.h"

namespace thermdrv {
namespace {

struct Entry {
  int32_t Flags = 0;
  int16_t X = 0, Y = 0, Advance = 0, LineHeight = 0, CharWidth = 0, Style = 0;
  std::string_view Prefix, StyleCommand, Text, Suffix;
};

// Returns the framed bytes at the start, or an empty text. A label program's job frames each
// command:
// "#!#", three digits for the length, and that many bytes.
std::string_view Frame(std::string_view bytes) {
  constexpr int32_t kHeader = 6, kLongest = 64;
  if (!bytes.starts_with("#!#")) return {};
  const int32_t length = ParseDecimal(bytes.substr(3, 3)) + kHeader;
  return length >= kHeader && length <= kLongest ? bytes.substr(0, length) : std::string_view();
}

std::string_view TakeText(std::string_view& bytes) {
  const std::string_view text = bytes.substr(0, bytes.find('\0'));
  bytes.remove_prefix(std::min(text.size() + 1, bytes.size()));
  return text;
}

std::optional<Entry> Parse(const CommandRecord& record) {
  constexpr size_t kNumbersLength = 29, kNumberPitch = 5;
  Entry entry{.Flags = record.Flags, .Prefix = Frame(record.Bytes)};
  std::string_view bytes = std::string_view(record.Bytes).substr(entry.Prefix.size());
  if (bytes.size() < kNumbersLength) return std::nullopt;
  size_t at = 0;
  for (int16_t* number :
       {&entry.X, &entry.Y, &entry.Advance, &entry.LineHeight, &entry.CharWidth, &entry.Style}) {
    *number = static_cast<int16_t>(ParseDecimal(bytes.substr(at)));
    at += kNumberPitch;
  }
  bytes.remove_prefix(kNumbersLength);
  entry.StyleCommand = TakeText(bytes);
  entry.Text = TakeText(bytes);
  if (!entry.Prefix.empty()) entry.Suffix = Frame(bytes);
  return entry;
}

class Layout {
 public:
  Layout(const TextModeOptions& options, const TextModeOutput& output)
      : FOptions(options),
        FCommands(options.Commands),
        FOutput(output),
        FHeight(options.RasterBetweenLines ? 0 : FCommands.DefFontHeight),
        FPosition(-FHeight) {}

  void Add(const Entry& entry) {
    FOutput.Write(entry.Prefix);
    if (!FOptions.RasterBetweenLines) {
      FeedLinesTo(entry);
    } else if (!FeedRowsTo(entry)) {
      return;
    }
    if (FStyle != entry.Style) {
      FOutput.Write(entry.StyleCommand);
      FHeight = entry.LineHeight;
    }
    if (!(entry.Flags & kBarcodeElement)) SpaceTo(entry);
    FOutput.Write(entry.Text);
    FOutput.Write(entry.Suffix);
    FColumn += entry.Advance;
    FStyle = entry.Style;
  }

  void Finish() {
    FOutput.Write(FCommands.EndOfLine);
    if (FOptions.RasterBetweenLines) FOutput.SendRows(FNextRow, FOptions.PageHeight - FNextRow);
  }

 private:
  static constexpr int16_t kDefaultFontStyle = 29;

  void EndLine() {
    FOutput.Write(FCommands.EndOfLine);
    FColumn = 0;
  }

  void FeedLine() {
    EndLine();
    FPosition += FHeight;
  }

  void FeedLinesTo(const Entry& entry) {
    if (FStyle && FStyle != entry.Style && !FOptions.MixesStylesInALine) {
      FeedLine();
      FHeight = 0;
      FStyle.reset();
    }
    while (FPosition + FHeight < entry.Y) {
      if (!FStyle || FHeight <= 0) {
        FOutput.Write(FCommands.DefFont);
        FStyle = kDefaultFontStyle;
        FHeight = std::max(FCommands.DefFontHeight, 1);
      }
      FeedLine();
    }
  }

  // Feeds the paper to the entry's position. Returns false for a graphic, which is sent together
  // with the rows.
  bool FeedRowsTo(const Entry& entry) {
    constexpr int32_t kTolerance = 3;
    if (FPosition + FHeight < entry.Y + kTolerance) FColumn = 0;
    if (entry.Flags == kGraphicElement) {
      FStyle.reset();
      return false;
    }
    if (FPosition != entry.Y) {
      EndLine();
      FOutput.SendRows(FNextRow, entry.Y - FNextRow);
      // In the record of a barcode, the field for the character width contains the height.
      FNextRow = entry.Y + (entry.Flags & kBarcodeElement ? entry.CharWidth : entry.LineHeight) - 1;
      FPosition = entry.Y;
    }
    return true;
  }

  void SpaceTo(const Entry& entry) {
    if (entry.X <= FColumn || entry.CharWidth <= 0) return;
    const int32_t spaces = std::min<int32_t>(entry.X - FColumn, INT16_MAX) / entry.CharWidth;
    FOutput.Write(std::string(spaces, ' '));
    FColumn += spaces * entry.CharWidth;
  }

  const TextModeOptions& FOptions;
  const CustomCard FCommands;
  const TextModeOutput& FOutput;
  int32_t FHeight;    // the height of the current line
  int32_t FPosition;  // the position of the current line
  int32_t FColumn = 0;
  int32_t FNextRow = 0;
  std::optional<int16_t> FStyle;
};

}  // namespace

CustomCard UsualTextCommands(bool rasterBetweenLines) {
  constexpr int32_t kHeight = 11;
  if (rasterBetweenLines) return {.DefFontHeight = kHeight, .EndOfLine = "\n\n"};
  return {.DefFont = "\033A01",
          .DefFontHeight = kHeight,
          .EndOfLine = "\r\n",
          .EndOfLabel = "\f\r\n",
          .InvOn = "\033V",
          .InvOff = "\033v"};
}

void LayOutTextPage(std::span<const CommandRecord> records, const TextModeOptions& options,
                    const TextModeOutput& output) {
  constexpr int32_t kWidestLine = 3000;
  std::vector<Entry> entries;
  for (const CommandRecord& record : records)
    if (const auto entry = Parse(record)) entries.push_back(*entry);
  std::ranges::stable_sort(entries, {}, [](const Entry& e) { return e.Y * kWidestLine + e.X; });

  Layout layout(options, output);
  for (const Entry& entry : entries) layout.Add(entry);
  layout.Finish();
}

}  // namespace thermdrv
