#include <algorithm>

#include "driver/modeldb/text/command_edit.h"
#include "driver/render/barcodes/linear_symbol.h"
#include "driver/render/barcodes/readable_font.h"
#include "driver/render/context/job_kinds.h"
#include "driver/render/symbologies/code128_dialects.h"
#include "driver/render/symbologies/type_groups.h"
#include "driver/render/text/text_object.h"

namespace thermdrv {
namespace {

using base::IsOneOf;

bool PrinterPrintsLine(DriverPdev& pdev, int type) {
  switch (pdev.Param("HumanBC"_param)) {
    case 1:
      return true;
    case 2:
      return IsOneOf(type, "EAN13"_barcode, "EAN8"_barcode, "UPC_A"_barcode);
    case 3:
      return IsEanOrUpc(WithoutAddOn(type));
    default:
      return false;
  }
}

// Prints the human-readable line. Positions and widths are in modules unless a name says otherwise.
class ReadableLine {
 public:
  ReadableLine(const LinearSymbol& symbol, int32_t barHeight)
      : FSymbol(symbol), FPdev(symbol.Pdev), FModule(symbol.Module()) {
    constexpr int32_t kFixedLineOffset = -50, kGap = 2;
    if (HasFixedTextLine(FPdev))
      FDown = kFixedLineOffset + (IsPrivateMode(FPdev) ? kLineHeight * FModule : 0);
    else if (!FPdev.Param("TopDown"_param) && !HasTextAbove(symbol.Type))
      FDown = barHeight + kGap;
  }

  void Write() {
    const int type = FSymbol.Type;
    const std::string& data = FSymbol.Data;
    if (IsEan13(type)) return WriteEan13();
    if (IsEan8(type)) return WriteEan8();
    if (type == "UPC_A"_barcode) return WriteUpcA();
    if (type == "UPC_E"_barcode) return WriteUpcE();
    if (IsPlainCode128(type)) return WriteCode128();
    if (type == "CODE39"_barcode)
      return WriteCentred('*' + data + '*', Characters(data) + 2, kLineHeight, false);
    if (HasTextAbove(type)) return WriteCentred(data, Characters(data), kSmallLineHeight, true);
    if (IsPostnet(type) || IsOneOf(type, "I2OF5"_barcode, "CODABAR"_barcode, "MSI"_barcode))
      WriteCentred(data, Characters(data), kLineHeight, true);
  }

 private:
  static constexpr int32_t kLineHeight = 10;
  static constexpr int32_t kSmallLineHeight = 6;
  static constexpr int32_t kHalfWidth = 39;  // half the width of EAN-13 and UPC symbols

  // Returns whether this printer and module width need an adjustment. Some printers need their
  // digits moved by a few dots.
  bool Is(int32_t printerType, int32_t module) const {
    return FPdev.PrinterType() == printerType && FModule == module;
  }
  bool IsCrowded() const { return Is(1, 2) || Is(15, 2); }

  void WriteEan13() {
    ChooseFont(kHalfWidth * FModule, 6);
    const int32_t left = IsCrowded() ? 5 : Is(2, 7) ? 10 : 0;
    Put(Digits(0, 1), {Is(2, 7) ? -5 : 0, 0});
    PutGroup(1, 6, 11, Is(8, 6) ? Point{-6, 4} : Point{-left, 0});
    PutGroup(7, 6, 57, {-left, 0});
  }

  void WriteEan8() {
    ChooseFont(25 * FModule, 4);
    const Point nudge{IsCrowded() ? -2 : 0, 0};
    PutGroup(0, 4, 5, nudge);
    PutGroup(4, 4, 37, nudge);
  }

  void WriteUpcA() {
    ChooseFont(kHalfWidth * FModule, 5);
    Put(Digits(0, 1), {});
    PutGroup(1, 5, 11);
    PutGroup(6, 5, 57);
    PutGroup(11, 1, 103);
  }

  void WriteUpcE() {
    ChooseFont(kHalfWidth * FModule, 6);
    Put("0", {});
    PutGroup(0, 6, 11, {IsCrowded() ? -5 : 0, 0});
    PutGroup(6, 1, 59);
  }

  void WriteCode128() {
    const std::string readable = EncodeCode128Data(FSymbol.Data, kReadableDialect, FSymbol.Type);
    const bool holdsSymbols = (TakesFramedData(FPdev) || FSymbol.NeedsDialect()) &&
                              !FSymbol.UsesVariable() && !FSymbol.IsExpression;
    WriteCentred(holdsSymbols ? readable : FSymbol.Data,
                 Characters(readable.empty() ? FSymbol.Data : readable), kLineHeight, false);
  }

  void WriteCentred(std::string_view text, int32_t characters, int32_t height, bool allowsOcr) {
    ChooseFont(FSymbol.BarLength() / 2, characters, height, allowsOcr);
    Put(text, {FSymbol.BarLength() / 4, 0});
  }

  int32_t Characters(std::string_view text) const {
    const Variable* variable = FSymbol.IsVariableBound() ? ElementVariable(FPdev) : nullptr;
    return variable ? variable->Definition.Size : static_cast<int32_t>(text.size());
  }

  void ChooseFont(int32_t dots, int32_t characters, int32_t height = kLineHeight,
                  bool allowsOcr = true) {
    FFont = SelectHumanReadableFont(
        FPdev, {dots, height * FModule, characters, FSymbol.Rotation, allowsOcr});
  }

  std::string Digits(int start, int count) const {
    const std::string& data = FSymbol.Data;
    if (FSymbol.IsVariableBound()) return AppendLengthPrefixedParam(data, "SUB", start, count);
    return data.substr(std::min<size_t>(start, data.size()), count);
  }

  void PutGroup(int start, int count, int32_t at, Point nudgeDots = {}) const {
    Put(Digits(start, count), {at * FModule + FFont.Leftover / 2 + nudgeDots.X, nudgeDots.Y});
  }

  void Put(std::string_view text, Point dots) const {
    if (FFont.Number == 0) return;
    EmitTextObject(FPdev, {.Position = FSymbol.Anchor(FSymbol.Rotation, {dots.X, FDown + dots.Y}),
                           .Font = FFont.Number,
                           .XExp = FFont.XExp,
                           .YExp = FFont.YExp,
                           .Pitch = FFont.Spacing,
                           .Rotation = FSymbol.Rotation,
                           .Text = text,
                           .Flags = kEightBitText,
                           .Reference = FSymbol.Area});
  }

  const LinearSymbol& FSymbol;
  DriverPdev& FPdev;
  const int32_t FModule;
  int32_t FDown = 0;  // in dots
  ReadableFont FFont;
};

}  // namespace

void EmitReadableLine(const LinearSymbol& symbol, int32_t barHeight) {
  if (symbol.HasTextLine() && !PrinterPrintsLine(symbol.Pdev, symbol.Type))
    ReadableLine(symbol, barHeight).Write();
}

}  // namespace thermdrv
