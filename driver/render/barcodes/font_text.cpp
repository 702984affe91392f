#include "driver/render/barcodes/font_text.h"

#include <algorithm>
#include <map>

#include "base/fixed_text.h"
#include "driver/render/barcodes/barcode_object.h"
#include "driver/render/barcodes/generator.h"
#include "driver/render/context/job_output.h"
#include "driver/render/elements/custom_commands.h"
#include "driver/render/elements/placement.h"
#include "driver/render/symbologies/font_symbols.h"
#include "driver/render/symbologies/type_groups.h"

namespace thermdrv {
namespace {

enum JoinMode : int32_t { kJoinByType = 0, kJoinLine = 2, kJoinPage = 3 };

template <typename Record>
const Record* RecordAt(const std::vector<Record>& records, int index) {
  return index >= 0 && index < std::ssize(records) ? &records[index] : nullptr;
}

// The purpose of a text run's font: it stands for a barcode, for commands, or for neither.
struct SpecialFont {
  SpecialFont(const DriverPdev& pdev, int32_t number) {
    const DeviceFont* font = GetModelFont(pdev, number);
    if (font) Barcode = RecordAt(pdev.Model->BarcodeFonts, font->BarcodeFont);
    if (font && !Barcode) Command = RecordAt(pdev.Model->CommandFonts, font->CommandFont);
  }

  int32_t Joins() const {
    if (!Barcode) return Command ? Command->JoinMode : 0;
    if (Barcode->JoinMode != kJoinByType) return Barcode->JoinMode;
    const int type = Barcode->Type;
    const bool holdsLines =
        IsPdf417(type) || IsDataMatrix(type) || IsQr(type) || type == "MAXICODE"_barcode;
    return holdsLines ? kJoinPage : kJoinLine;
  }

  std::string_view Trimmed(std::string_view text) const {
    const bool trims = Command || (Barcode && Barcode->StripTrailingSpaces);
    return trims ? text.substr(0, text.find_last_not_of(' ') + 1) : text;
  }

  const BarcodeFontRecord* Barcode = nullptr;
  const CommandFontRecord* Command = nullptr;
};

// Removes the text runs with this key from the queue and returns them in the queue's order. The
// last key of a page also drops all other runs.
std::vector<BarcodeTextRun> TakeRuns(DriverPdev& pdev, int32_t key) {
  constexpr int32_t kLastKey = 2;
  std::vector<BarcodeTextRun> taken;
  for (BarcodeTextRun& run : std::exchange(pdev.BarcodeTextRuns, {})) {
    if (run.Key == key && !run.Text.empty())
      taken.push_back(std::move(run));
    else if (run.Key != key && key != kLastKey)
      pdev.BarcodeTextRuns.push_back(std::move(run));
  }
  return taken;
}

// Text runs that belong together, in the order of the queue.
using RunGroup = std::vector<const BarcodeTextRun*>;

std::vector<RunGroup> GroupRuns(const DriverPdev& pdev, const std::vector<BarcodeTextRun>& runs) {
  std::vector<RunGroup> groups;
  std::map<std::tuple<int32_t, int32_t, int32_t>, size_t> byFontAndLine;
  for (const BarcodeTextRun& run : runs) {
    const int32_t joins = SpecialFont(pdev, run.Font).Joins();
    size_t index = groups.size();
    const int32_t line = joins == kJoinPage ? 0 : run.Rotation % 2 == 0 ? run.Y : run.X;
    if (joins == kJoinLine || joins == kJoinPage)
      index = byFontAndLine.try_emplace({run.Font, run.Rotation, line}, index).first->second;
    if (index == groups.size()) groups.emplace_back();
    groups[index].push_back(&run);
  }
  return groups;
}

// Returns a key that sorts text runs from top to bottom, then from left to right, then by their
// place in the queue.
auto ReadingOrder(const BarcodeTextRun* run) {
  return std::pair(int64_t{run->Y} * 10000 + run->X, run);
}

// Adds the text's rotation to that of the symbol, which one of the bits 4 to 7 stores.
BarcodeFontRecord Turned(BarcodeFontRecord font, int32_t turns) {
  constexpr uint32_t kUpright = 0x10, kTurns = 0xF0;
  for (int32_t* const flags : {&font.Linear.Flags, &font.Pdf417.Flags, &font.DataMatrix.Flags,
                               &font.MaxiCode.Flags, &font.QR.Flags, &font.RSS.Flags}) {
    const uint32_t before = *flags & kTurns ? *flags & kTurns : kUpright;
    const uint32_t after = (before << turns | before << turns >> 4) & kTurns;
    *flags = static_cast<int32_t>((*flags & ~kTurns) | after);
  }
  return font;
}

// Returns the symbol's area. It begins at the cell of the run's first character.
Rect AreaOf(const FontSymbol& symbol, const BarcodeTextRun& run) {
  const bool fromRight = run.Rotation >= 2, fromBelow = run.Rotation == 1 || run.Rotation == 2;
  return Rect::At({run.X + (fromRight ? run.Width - symbol.Width : 0),
                   run.Y + (fromBelow ? run.Height - symbol.Height : 0)},
                  symbol.Width, symbol.Height);
}

void SendSymbol(DriverPdev& pdev, const BarcodeFontRecord& font, const BarcodeTextRun& run,
                std::string_view text) {
  constexpr int32_t kAddsGs1Marker = 700;
  FontSymbol symbol = BuildFontSymbol(run.Rotation ? Turned(font, run.Rotation) : font, text,
                                      {.FontHeight = run.YExp,
                                       .AddsGs1Marker = pdev.PrinterType() == kAddsGs1Marker,
                                       .HasFixedTextLine = HasFixedTextLine(pdev)});
  if (symbol.Record.empty()) return;
  const Rect rect = AreaOf(symbol, run);
  DrawBarcodeObject(pdev, run.Map ? MapRectToDevice(pdev, rect) : rect, RecordView(symbol.Record));
}

void SendCommands(DriverPdev& pdev, const CommandFontRecord& font, const BarcodeTextRun& run,
                  const std::string& text) {
  enum AffixKind { kFileName = 1, kPlainText = 2, kTemplate = 3 };
  ResetObjectParams(pdev);
  pdev.SetParams({{"x"_param, run.X},
                  {"y"_param, run.Y},
                  {"xExp"_param, run.XExp},
                  {"yExp"_param, run.YExp},
                  {"Rot"_param, run.Rotation}});
  const std::string_view prefix = base::TextOf(font.Prefix), suffix = base::TextOf(font.Suffix);
  const auto typed = [&](int32_t kind, std::string_view affix) {
    return kind == kPlainText  ? std::string(affix)
           : kind == kTemplate ? ExpandUserTemplate(pdev, affix)
                               : "";
  };
  if (font.PrefixType == kFileName) SendFileToPrinter(pdev, prefix);
  const std::string commands =
      typed(font.PrefixType, prefix) + text + typed(font.SuffixType, suffix);
  if (font.SuffixType != kFileName) return SendTypedCommands(pdev, commands);
  WriteEscapeBytes(pdev, commands);
  SendFileToPrinter(pdev, suffix);
}

void SendBarcodeFontObject(DriverPdev& pdev, const RunGroup& group) {
  const BarcodeTextRun& first = *group.front();
  const SpecialFont font(pdev, first.Font);
  std::string text;
  for (const BarcodeTextRun* run : group) text += font.Trimmed(run->Text);
  if (text.empty()) return;
  if (font.Barcode) SendSymbol(pdev, *font.Barcode, first, text);
  if (font.Command) SendCommands(pdev, *font.Command, first, text);
}

}  // namespace

void FlushBarcodeTexts(DriverPdev& pdev, int32_t key) {
  const std::vector<BarcodeTextRun> runs = TakeRuns(pdev, key);
  std::vector<RunGroup> groups = GroupRuns(pdev, runs);
  // The text run that is read first moves to the front of its group. The others keep their order.
  for (RunGroup& group : groups) {
    const auto first = std::ranges::min_element(group, {}, ReadingOrder);
    std::rotate(group.begin(), first, first + 1);
  }
  std::ranges::sort(groups, {}, [](const RunGroup& group) { return ReadingOrder(group.front()); });
  for (const RunGroup& group : groups) SendBarcodeFontObject(pdev, group);
}

}  // namespace thermdrv
