// The settings of PDF417, Data Matrix, MaxiCode and QR symbols.
#include <algorithm>

#include "driver/modeldb/loading/model_barcodes.h"
#include "driver/modeldb/parameters/families.h"
#include "driver/resources/texts/strings.h"
#include "driver/ui/fonts/symbol_panel.h"
#include "driver/ui/lists/font_lists.h"

namespace thermui {
namespace {

constexpr int kFamilyThatChooses = kIndustrial;  // its printers choose sizes and modes themselves

// A symbology's variants, such as MicroPDF417, offer the ranges of the main one.
const ModelBarcode& MainEntry(const PageData& data, int type, const ModelBarcode& variant) {
  const ModelBarcode* const main = FindModelBarcode(data.Model.get(), type);
  return main ? *main : variant;
}

class Pdf417Panel : public SymbolPanel {
 public:
  using SymbolPanel::SymbolPanel;

  int FirstControl() const override { return 300; }

  void ShowDefaults() override {
    const ModelBarcode& ranges = MainEntry(FData, kPdf417Type, FEntry);
    FillNumbers(kWidth, Range(ranges.Bound1, ranges.Bound2));
    FillNumbers(kHeight, Range(ranges.Bound3, ranges.Bound4));
    FillNumbers(kSecurity, Range(0, 8));
    FWindow.Enable(kSecurity, !IsMicro());
    for (const int edit : {kColumns, kRows}) FWindow.LimitText(edit, 10);
    EnableControls(FWindow, {kColumns, kRows}, FData.Family() != kFamilyThatChooses);
    if (IsMicro())
      ShowSize(11, 1);
    else
      ShowSize(NeedsSize() ? 5 : 0, NeedsSize() ? 30 : 0);
    if (!NeedsSize()) return;
    FWindow.Select(kWidth, IsMicro() ? 0 : 1);
    FWindow.Select(kHeight, IsMicro() ? 10 : 6);
  }

  void Show(const BarcodeFontRecord& font) override {
    for (const int list : {kWidth, kHeight}) FWindow.Select(list, 0);
    SelectItemData(FWindow, kWidth, font.Pdf417.Width);
    SelectItemData(FWindow, kHeight, font.Pdf417.Height);
    SelectItemData(FWindow, kSecurity, font.Pdf417.Security);
    ShowSize(font.Pdf417.Columns, font.Pdf417.Rows);
  }

  void OnCommand(int control, Notification notification) override {
    const bool left = notification == Notification::FocusLost;
    const int32_t columns = GetDlgItemUnsigned(FWindow, kColumns);
    const int32_t rows = GetDlgItemUnsigned(FWindow, kRows);
    // The fields of a micro symbol mean the opposite: its "rows" are the data columns.
    if (IsMicro() && (control == kRows || (control == kColumns && left))) {
      const int32_t dataColumns = std::clamp(rows, NeedsSize() ? 1 : 0, 4);
      if (dataColumns != rows) SetDlgItemInt(FWindow, kRows, dataColumns);
      SetDlgItemInt(FWindow, kColumns, MicroPdfRows(dataColumns, columns));
    } else if (control == kColumns && left) {
      SetDlgItemInt(FWindow, kColumns, std::clamp(columns, 1, 30));
    } else if (control == kRows && left) {
      SetDlgItemInt(FWindow, kRows, std::clamp(rows, NeedsSize() && rows > 0 ? 3 : 0, 90));
    }
  }

  void Store(BarcodeFontRecord& font, uint32_t flags) override {
    const auto number = [&](int edit) {
      return static_cast<int16_t>(GetDlgItemUnsigned(FWindow, edit));
    };
    font.Pdf417 = {Selected(kHeight), Selected(kWidth), Selected(kSecurity),
                   number(kColumns),  number(kRows),    static_cast<int32_t>(flags)};
  }

 private:
  static constexpr int kWidth = 302, kHeight = 304, kSecurity = 306, kColumns = 308, kRows = 310;

  bool IsMicro() const { return FEntry.Type == kMicroPdfType; }
  bool NeedsSize() const { return FData.Family() == 248; }
  void ShowSize(int columns, int rows) {
    SetDlgItemInt(FWindow, kColumns, columns);
    SetDlgItemInt(FWindow, kRows, rows);
  }
};

class DataMatrixPanel : public SymbolPanel {
 public:
  using SymbolPanel::SymbolPanel;

  int FirstControl() const override { return 400; }

  void ShowDefaults() override {
    const ModelBarcode& ranges = MainEntry(FData, kDataMatrixType, FEntry);
    FillNumbers(kCell, Range(ranges.Bound1, ranges.Bound2));
    FillNumbers(kFormat, Range(1, 6), 2);
    FillNumbers(kEcc, {0, 50, 80, 100, 140, kEcc200}, 3);
    if (IsRestricted()) FWindow.RemoveItem(kEcc, FindItemData(FWindow, kEcc, 140));
    SelectItemData(FWindow, kEcc, kEcc200);
    FWindow.Enable(kEcc, FData.Family() != kFamilyThatChooses);
    FillNumbers(kBorder, Range(1, 15), 2);
    FWindow.SetChecked(kMirror, false);
    ShowControls(FWindow, {409, kBorder, kMirror}, false);
    FillSizes(0);
  }

  void Show(const BarcodeFontRecord& font) override {
    const auto& symbol = font.DataMatrix;
    SelectItemData(FWindow, kCell, symbol.Width);
    SelectItemData(FWindow, kEcc, symbol.ECC);
    SelectItemData(FWindow, kFormat, symbol.FormatID);
    SelectItemData(FWindow, kBorder, symbol.Border);
    FWindow.SetChecked(kMirror, symbol.Mirror != 0);
    FillSizes(symbol.Columns << 16 | static_cast<uint16_t>(symbol.Rows));
  }

  void OnCommand(int control, Notification) override {
    if (control == kEcc) FillSizes(SelectedItemData(FWindow, kSize));
  }

  void Store(BarcodeFontRecord& font, uint32_t flags) override {
    const int32_t size = SelectedItemData(FWindow, kSize);
    font.DataMatrix = {.Width = Selected(kCell),
                       .Height = Selected(kCell),
                       .Columns = static_cast<int16_t>(size >> 16),
                       .Rows = static_cast<int16_t>(size),
                       .FormatID = Selected(kFormat),
                       .ECC = Selected(kEcc),
                       .Border = Selected(kBorder),
                       .Mirror = FWindow.IsChecked(kMirror),
                       .Flags = static_cast<int32_t>(flags)};
  }

 private:
  static constexpr int kCell = 402, kSize = 404, kFormat = 406, kEcc = 408, kBorder = 410;
  static constexpr int kMirror = 411;
  static constexpr int kEcc200 = 200;

  bool IsRestricted() const { return FData.Capability("PrinterType"_param) == 904; }

  void FillSizes(int32_t wanted) {
    const std::vector<int32_t> sizes = DataMatrixSizes(Selected(kEcc), IsRestricted());
    FWindow.ClearItems(kSize);
    for (const int32_t size : sizes)
      FWindow.AddItem(kSize,
                      size == 0 ? Translate("Auto")
                                : FillIn(u"%d x %d", {Decimal(size >> 16), Decimal(size & 0xFFFF)}),
                      size);
    const auto distance = [&](int32_t size) { return std::abs(int64_t{size} - wanted); };
    SelectItemData(FWindow, kSize, std::ranges::min(sizes, {}, distance));
    FWindow.Enable(kFormat, Selected(kEcc) != kEcc200);
  }
};

class MaxiCodePanel : public SymbolPanel {
 public:
  using SymbolPanel::SymbolPanel;

  int FirstControl() const override { return 500; }
  void ShowDefaults() override {
    FillNumbers(kMode, {0, 2, 3, 4});
    FWindow.Enable(kMode, FData.Family() != kFamilyThatChooses);
  }
  void Show(const BarcodeFontRecord& font) override {
    SelectItemData(FWindow, kMode, font.MaxiCode.Mode);
  }
  void Store(BarcodeFontRecord& font, uint32_t flags) override {
    font.MaxiCode = {Selected(kMode), static_cast<int32_t>(flags)};
  }

 private:
  static constexpr int kMode = 503;
};

class QrPanel : public SymbolPanel {
 public:
  using SymbolPanel::SymbolPanel;

  int FirstControl() const override { return 600; }

  void ShowDefaults() override {
    const ModelBarcode& ranges = MainEntry(FData, kQrType, FEntry);
    FillNumbers(kExpansion, Range(SmallestModule(ranges), LargestModule(ranges)));
    EnableControls(FWindow, kMasks, FEntry.Flags & kCanChooseMask);
    EnableControls(FWindow, {602, 603, 608}, FEntry.Type != kMicroQrType);
    FWindow.Enable(632, FEntry.Type == kMicroQrType);
    CheckEnabledRadio(FWindow, kModels, 0);
    CheckRadio(FWindow, kCorrections, 0);
    CheckRadio(FWindow, kMasks, kNoMask);
  }

  void Show(const BarcodeFontRecord& font) override {
    CheckEnabledRadio(FWindow, kModels, font.QR.Model == 2);
    SelectItemData(FWindow, kExpansion, font.QR.Expansion);
    const size_t level = kLevels.find(static_cast<char>(font.QR.Correction));
    if (level != kLevels.npos) CheckEnabledRadio(FWindow, kCorrections, static_cast<int>(level));
    CheckRadio(FWindow, kMasks, font.QR.Mask);
  }

  void Store(BarcodeFontRecord& font, uint32_t flags) override {
    font.QR = {static_cast<int16_t>(CheckedRadio(FWindow, kModels, 2) + 1),
               kLevels[CheckedRadio(FWindow, kCorrections)],
               static_cast<int16_t>(CheckedRadio(FWindow, kMasks, kNoMask)), Selected(kExpansion),
               static_cast<int32_t>(flags)};
  }

 private:
  static constexpr int kExpansion = 631;
  static constexpr ControlList kModels = {602, 603, 632};
  static constexpr ControlList kCorrections = {605, 606, 607, 608};
  static constexpr std::string_view kLevels = "LMQH";
  static constexpr ControlList kMasks = {620, 621, 622, 623, 624, 625, 626, 627, 628, 629};
  static constexpr int kNoMask = 8;
};

}  // namespace

std::unique_ptr<SymbolPanel> MakeMatrixPanel(Window& window, const PageData& data,
                                             const ModelBarcode& entry) {
  if (entry.Kind == kPdf417) return std::make_unique<Pdf417Panel>(window, data, entry);
  if (entry.Kind == kDataMatrix) return std::make_unique<DataMatrixPanel>(window, data, entry);
  if (entry.Kind == kMaxiCode) return std::make_unique<MaxiCodePanel>(window, data, entry);
  return std::make_unique<QrPanel>(window, data, entry);
}

}  // namespace thermui
