// The settings of linear barcodes and of RSS, which has a subtype in place of a ratio.
#include <algorithm>

#include "base/one_of.h"
#include "driver/modeldb/text/numbers.h"
#include "driver/resources/texts/strings.h"
#include "driver/ui/fonts/symbol_panel.h"
#include "driver/ui/frame/length_fields.h"
#include "driver/ui/lists/font_lists.h"
#include "driver/ui/printer/user_locale.h"

namespace thermui {
namespace {

using base::IsOneOf;

constexpr int kHeight = 202, kHeightUnit = 203, kUseFontHeight = 226;
constexpr int kModule = 205, kMils = 225;
constexpr int kRatio = 227, kNarrowBar = 215, kWideBar = 216, kNarrowSpace = 217, kWideSpace = 218;
constexpr ControlList kRatioEdits = {kNarrowBar, kWideBar, kNarrowSpace, kWideSpace};
constexpr ControlList kTextRadios = {220, 221, 222};  // none, below, above
constexpr int kSubtype = 706;

// Ratio kinds whose widths the user may type: bars and spaces, or bars that the spaces follow.
constexpr int32_t kFreeWidths = 5, kFreeBars = 6;
constexpr int32_t kHeightOfFontSize = 200;

class LinearPanel : public SymbolPanel {
 public:
  using SymbolPanel::SymbolPanel;

  int FirstControl() const override { return 200; }

  void ShowDefaults() override {
    ShowControls(FWindow, {705, kSubtype, 707}, IsRss());
    ShowControls(FWindow, {206, kRatio, 223, 224, 211, 212, 213, 214}, !IsRss());
    ShowControls(FWindow, kRatioEdits, !IsRss());
    SetDlgItemUnitName(FWindow, kHeightUnit, FData.DevMode);
    for (const int edit : {kHeight, kNarrowBar, kWideBar, kNarrowSpace, kWideSpace})
      FWindow.LimitText(edit, 10);
    if (FWindow.Text(kHeight).empty()) {  // else the height outlasts the change of symbology
      FWindow.SetText(kHeight, std::u16string{u'0', ReadUserLocale().DecimalSeparator, u'5'});
      FWindow.SetChecked(kUseFontHeight, true);
    }
    FWindow.Enable(kUseFontHeight, !IsPostnet());
    FillModules();
    FillRatios();
    FillSubtypes();
    FWindow.Enable(221, FEntry.Flags & kTextBelow);
    FWindow.Enable(222, FEntry.Flags & kTextAbove);
    CheckEnabledRadio(FWindow, kTextRadios, 1);
    ShowDependents();
  }

  void Show(const BarcodeFontRecord& font) override {
    FWindow.SetChecked(kUseFontHeight, font.UseHeight != 0);
    FStoredDots = IsRss() ? font.RSS.Height : font.Linear.Height;
    const int32_t lowest = FEntry.Bound3, highest = FEntry.Bound2;
    SetDlgItemLength(FWindow, kHeight, FData.DevMode,
                     std::max(std::min(DotsToLength(FStoredDots, Resolution()), highest), lowest));
    SelectItemData(FWindow, kModule, IsRss() ? font.RSS.Expansion : font.Linear.Expansion);
    const uint32_t flags = IsRss() ? font.RSS.Flags : font.Linear.Flags;
    CheckEnabledRadio(FWindow, kTextRadios, flags & kTextBelow ? 1 : flags & kTextAbove ? 2 : 0);
    if (IsRss())
      SelectItemData(FWindow, kSubtype, font.RSS.RSSType);
    else
      ShowStoredRatio(font.Linear.Ratio, font.Type == FEntry.Type);
    ShowDependents();
  }

  void OnCommand(int control, Notification notification) override {
    if (notification == Notification::FocusLost && std::ranges::count(kRatioEdits, control) > 0)
      LimitWidth(control);
    if (IsOneOf(control, kModule, kUseFontHeight, kRatio)) ShowDependents();
  }

  void Store(BarcodeFontRecord& font, uint32_t flags) override {
    constexpr uint32_t kTextFlags[] = {0, kTextBelow, kTextAbove};
    const auto allFlags =
        static_cast<int32_t>(flags | kTextFlags[CheckedRadio(FWindow, kTextRadios)]);
    font.UseHeight = FWindow.IsChecked(kUseFontHeight);
    const int32_t length =
        font.UseHeight ? kHeightOfFontSize : GetDlgItemLength(FWindow, FData.DevMode, kHeight);
    // A fine head has several dots to the tenth of a millimetre.
    const bool unchanged = FStoredDots > 0 && length == DotsToLength(FStoredDots, Resolution());
    const int32_t dots = unchanged ? FStoredDots : LengthToDots(length, Resolution());
    if (IsRss())
      font.RSS = {dots, Selected(kSubtype), Selected(kModule, 1), allFlags};
    else
      font.Linear = {dots, ReadRatio(), Selected(kModule, 1), allFlags};
  }

 private:
  bool IsRss() const { return FEntry.Kind == kRss; }
  bool IsPostnet() const { return IsOneOf(FEntry.Type, 13, 14, 15, 16, 69); }
  bool HasFreeWidths() const { return IsOneOf(RatioKind(FEntry), kFreeWidths, kFreeBars); }
  int32_t Resolution() const { return FData.Param("VDPI"_param); }

  void FillModules() {
    const int32_t before = SelectedItemData(FWindow, kModule);
    if (FData.Capability("PrinterType"_param) == 980)
      FillNumbers(kModule, {1, 2, 4, 6, 8, 10, 15, 20, 30, 40, 60, 99});
    else
      FillNumbers(kModule, Range(SmallestModule(FEntry), LargestModule(FEntry)));
    SelectItemData(FWindow, kModule, HasFreeWidths() ? 1 : before);
    FWindow.Enable(kModule, !IsPostnet() && !HasFreeWidths());
  }

  void AddRatio(int32_t ratio) {
    FWindow.AddItem(kRatio,
                    ratio == kVariableRatio ? Translate("Variable")
                                            : FillIn(u"%d:%d", {Decimal(ratio >> 24 & 0xFF),
                                                                Decimal(ratio >> 16 & 0xFF)}),
                    ratio);
  }

  void FillRatios() {
    FWindow.ClearItems(kRatio);
    for (const int32_t ratio : RatiosOf(RatioKind(FEntry))) AddRatio(ratio);
    FWindow.Select(kRatio, 0);
  }

  void FillSubtypes() {
    const std::vector<std::u16string> names =
        SplitFields(Translate("Normal|Truncated|Limited|Expanded"));
    constexpr int32_t kSubtypes[] = {1, 2, 5, 6};
    FWindow.ClearItems(kSubtype);
    for (size_t i = 0; i < std::min(names.size(), std::size(kSubtypes)); ++i)
      FWindow.AddItem(kSubtype, names[i], kSubtypes[i]);
    FWindow.Select(kSubtype, 0);
  }

  // A font keeps a ratio that the list lacks, unless it gets a symbology that cannot have it.
  void ShowStoredRatio(int32_t ratio, bool sameSymbology) {
    if (ratio == kVariableRatio) return;
    const bool listed = FindItemData(FWindow, kRatio, ratio) >= 0;
    if (!listed && !HasFreeWidths() && sameSymbology) AddRatio(ratio);
    SelectItemData(FWindow, kRatio, listed || !HasFreeWidths() ? ratio : kVariableRatio);
    ShowWidths(ratio);
  }

  void ShowWidths(int32_t ratio) {
    for (int shift = 32; const int edit : kRatioEdits)
      SetDlgItemInt(FWindow, edit, ratio >> (shift -= 8) & 0xFF);
  }

  void ShowDependents() {
    FWindow.Enable(kHeight, !IsPostnet() && !FWindow.IsChecked(kUseFontHeight));
    const int32_t across = std::max(FData.Param("HDPI"_param), 1);
    FWindow.SetText(kMils, Decimal((across / 2 + Selected(kModule, 1) * 1000) / across) + u" mils");
    const int32_t ratio = SelectedItemData(FWindow, kRatio);
    const bool variable = ratio == kVariableRatio;
    if (!variable) ShowWidths(ratio);
    EnableControls(FWindow, {kNarrowBar, kWideBar}, variable);
    EnableControls(FWindow, {kNarrowSpace, kWideSpace},
                   variable && RatioKind(FEntry) == kFreeWidths);
  }

  int32_t LimitWidth(int edit) {
    const int32_t typed = ParseDecimal(GetDlgItemTextA(FWindow, edit));
    const int32_t width =
        std::min(std::max(std::min(typed, LargestModule(FEntry)), SmallestModule(FEntry)), 0xFF);
    SetDlgItemInt(FWindow, edit, width);
    if (RatioKind(FEntry) == kFreeBars && edit <= kWideBar)
      SetDlgItemInt(FWindow, edit + (kNarrowSpace - kNarrowBar), width);
    return width;
  }

  int32_t ReadRatio() {
    int32_t ratio = SelectedItemData(FWindow, kRatio);
    if (ratio == kVariableRatio)
      for (const int edit : kRatioEdits) ratio = ratio << 8 | LimitWidth(edit);
    return ratio;
  }

  int32_t FStoredDots = 0;
};

}  // namespace

std::unique_ptr<SymbolPanel> MakeLinearPanel(Window& window, const PageData& data,
                                             const ModelBarcode& entry) {
  return std::make_unique<LinearPanel>(window, data, entry);
}

}  // namespace thermui
