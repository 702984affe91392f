#include "driver/ui/fonts/barcode_fonts_page.h"

#include "base/one_of.h"
#include "driver/modeldb/loading/model_barcodes.h"

namespace thermui {
namespace {

using base::IsOneOf;

constexpr int kPlainTemplate = 109, kVerifyingTemplate = 147;
constexpr int kSymbologies = 102, kDescenderBox = 104, kCheckDigitBox = 105, kStripBox = 115;
constexpr ControlList kRotations = {106, 107, 108, 109};
constexpr ControlList kVerifications = {118, 116, 117};
constexpr int kFirstPanelControl = 200, kLastPanelControl = 800;

bool CanVerify(const PageData& data) {
  return data.Capability("PrinterType"_param) == 850 && data.Capability("ConstPar10"_param) != 0;
}

uint32_t FlagsOf(const BarcodeFontRecord& font) {
  return BarcodeFontFields(font.Kind).back().ValueIn(font);
}

std::u16string DescribeSettings(const BarcodeFontRecord& font, int32_t resolution) {
  switch (font.Kind) {
    case kLinear:
      return FillIn(Translate("y dimension %ldmm, x dimension %d"),
                    {Decimal(DotsToLength(font.Linear.Height, resolution) / 10),
                     Decimal(font.Linear.Expansion)});
    case kPdf417:
      return FillIn(Translate("Height %ld, Width %ld"),
                    {Decimal(font.Pdf417.Height), Decimal(font.Pdf417.Width)});
    case kMaxiCode:
      return FillIn(Translate("Mode %ld"), {Decimal(font.MaxiCode.Mode)});
    case kDataMatrix:
      return FillIn(Translate("ECC %ld"), {Decimal(font.DataMatrix.ECC)});
    case kQr:
      return FillIn(Translate("Expansion %ld, Model %ld, Correction %ld, Mask %ld"),
                    {Decimal(font.QR.Expansion), Decimal(font.QR.Model),
                     Decimal(font.QR.Correction), Decimal(font.QR.Mask)});
    default:
      return {};
  }
}

}  // namespace

BarcodeFontDialog::BarcodeFontDialog(PageData& data, BarcodeFontList& fonts, int index)
    : FontDialog(data, CanVerify(data) ? kVerifyingTemplate : kPlainTemplate, kPlainTemplate, fonts,
                 index) {}

void BarcodeFontDialog::Init() {
  FontDialog::Init();
  for (int type = 0; type <= kLastSymbology; ++type) {
    const ModelBarcode* const entry = FindModelBarcode(&Model(), type);
    const std::u16string name = SymbologyName(Model(), type);
    if (entry && entry->Kind <= kRss && !name.empty()) Controls().AddItem(kSymbologies, name, type);
  }
  Controls().Select(kSymbologies, 0);
  if (Stored()) SelectItemData(Controls(), kSymbologies, Stored()->Type);
  ApplySymbology();
}

void BarcodeFontDialog::OnCommand(int control, Notification notification) {
  if (control == kSymbologies)
    ApplySymbology();
  else if (FPanel)
    FPanel->OnCommand(control, notification);
}

void BarcodeFontDialog::ApplySymbology() {
  Window& window = Controls();
  const bool hasSymbology = window.Selection(kSymbologies) >= 0;
  if (hasSymbology) {
    FEntry = FindModelBarcode(&Model(), SelectedItemData(window, kSymbologies));
    FPanel = (IsOneOf(FEntry->Kind, kLinear, kRss) ? MakeLinearPanel : MakeMatrixPanel)(
        window, Data(), *FEntry);
  }
  // Hides all panels first, so that the dialog does not grow to fit two of them.
  for (int control = kFirstPanelControl; control <= kLastPanelControl; ++control)
    window.Show(control, false);
  if (!hasSymbology) return window.Enable(kOk, false);
  for (int offset = 0; offset < 100; ++offset) window.Show(FPanel->FirstControl() + offset, true);

  FPanel->ShowDefaults();
  const BarcodeFontRecord* const font = Stored();
  if (!font)
    return ShowCommonSettings(FEntry->Flags & (kDescenders | kCheckDigit), 0,
                              FEntry->Kind == kLinear);
  if (font->Kind == FEntry->Kind) FPanel->Show(*font);
  ShowCommonSettings(FlagsOf(*font), font->JoinMode, font->StripTrailingSpaces != 0);
}

void BarcodeFontDialog::ShowCommonSettings(uint32_t flags, int32_t joinMode, bool stripsSpaces) {
  Window& window = Controls();
  window.Enable(kDescenderBox, FEntry->Flags & kCanDescend);
  window.Enable(kCheckDigitBox, FEntry->Flags & kCanAddCheckDigit);
  window.SetChecked(kDescenderBox, flags & kDescenders);
  window.SetChecked(kCheckDigitBox, flags & kCheckDigit);
  window.SetChecked(kStripBox, stripsSpaces);
  int chosenTurn = 0;
  for (int turn = static_cast<int>(kRotations.size()) - 1; turn >= 0; --turn) {
    window.Enable(kRotations.begin()[turn], FEntry->Flags & kUpright << turn);
    if (flags & kUpright << turn) chosenTurn = turn;
  }
  CheckEnabledRadio(window, kRotations, chosenTurn);
  CheckRadio(window, kVerifications, flags & kVerify ? 1 : flags & kCheckReadability ? 2 : 0);
  const bool takesWholeLabel = IsOneOf(FEntry->Type, kPdf417Type, kDataMatrixType, kMaxiCodeType,
                                       kQrType, kMicroPdfType, kMicroQrType);
  CheckRadio(window, kMergeRadios,
             IsOneOf(joinMode, 1, 2, 3) ? joinMode - 1
             : takesWholeLabel          ? 2
                                        : 1);
}

uint32_t BarcodeFontDialog::ReadFlags() const {
  const Window& window = Controls();
  constexpr uint32_t kVerificationFlags[] = {0, kVerify, kCheckReadability};
  uint32_t flags = kUpright << CheckedRadio(window, kRotations) |
                   kVerificationFlags[CheckedRadio(window, kVerifications)];
  if (window.IsChecked(kDescenderBox)) flags |= kDescenders;
  if (window.IsChecked(kCheckDigitBox) && FEntry->Flags & kCanAddCheckDigit) flags |= kCheckDigit;
  return flags;
}

std::optional<BarcodeFontRecord> BarcodeFontDialog::ReadSettings() {
  BarcodeFontRecord font{.Kind = FEntry->Kind,
                         .Type = FEntry->Type,
                         .JoinMode = CheckedRadio(Controls(), kMergeRadios) + 1,
                         .StripTrailingSpaces = Controls().IsChecked(kStripBox)};
  FPanel->Store(font, ReadFlags());
  return font;
}

std::u16string BarcodeFontsPage::DescriptionOf(int index) const {
  const Font<BarcodeFontRecord>& font = FontAt(index);
  return FillIn(Translate("%s - Barcode %s, "),
                {base::DecodeBytes(font.Name), SymbologyName(Model(), font.Settings.Type)}) +
         DescribeSettings(font.Settings, Param("VDPI"_param));
}

// Returns false for a font whose symbology the dialog does not offer, because OK would change the
// symbology.
bool BarcodeFontsPage::CanChange(int index) const {
  const ModelBarcode* const entry = FindModelBarcode(&Model(), FontAt(index).Settings.Type);
  return entry && entry->Kind <= kRss && !SymbologyName(Model(), entry->Type).empty();
}

}  // namespace thermui
