#include "driver/ui/job_pages/options_page.h"

#include <algorithm>

#include "base/one_of.h"
#include "driver/modeldb/database/model_library.h"
#include "driver/modeldb/paper/label_length.h"
#include "driver/ui/family_lists/stock_media.h"
#include "driver/ui/frame/length_fields.h"
#include "driver/ui/lists/stock_list.h"
#include "driver/ui/stocks/stocks_page.h"

namespace thermui {
namespace {

using base::IsOneOf;

constexpr int kCopies = 100, kStocks = 134, kHeight = 109, kGap = 130;
constexpr int kPortrait = 105, kLandscape = 106, kRotated = 120, kPicture = 121;
constexpr ControlList kUnitRadios = {138, 140, 139};
constexpr LengthUnit kUnits[] = {kCentimetre, kMillimetre, kInch};

// Buttons that the shipped template lacks. Each shows another page as a dialog.
constexpr int kAboutButton = 112, kAdvancedButton = 116, kMemoryButton = 124;
constexpr int kBarcodesButton = 125, kLanguageButton = 132, kStocksButton = 135;
constexpr int kInternationalButton = 136, kCommandsButton = 137;

constexpr int kFamilyWithGap = 208;

// Some printers feed the label in the opposite direction.
bool PictureIsInverted(int32_t unprintableMode, int32_t oppositeHanded) {
  if (unprintableMode == 0 || (unprintableMode == 1 && oppositeHanded == 0)) return false;
  return !(IsOneOf(unprintableMode, 2, 3) && oppositeHanded == 1);
}

}  // namespace

void OptionsPage::Init() {
  Window& window = Controls();
  ShiftOldDarkness();
  ResolveLocaleUnit(DevMode());
  const int32_t unit = Param("UnitMM"_param);
  CheckRadio(window, kUnitRadios, unit == kCentimetre ? 0 : unit == kMillimetre ? 1 : 2);
  SetDlgItemParamLength(window, kGap, DevMode(), "GapLen"_param);
  StoreGap();
  const int32_t orientation = Param("Orientation"_param);
  CheckRadio(window, {kPortrait, kLandscape}, orientation % 2);
  window.SetChecked(kRotated, orientation > 1);
  ShowOrientation();
  window.LimitText(kCopies, static_cast<int>(Decimal(Capability("MaxCopies"_param)).size()));
  SetDlgItemInt(window, kCopies, Param("Quantity"_param));
  Fields().FillDarknessSpeedCombos();
  FillStocksCombo();
  HideWhatTheModelLacks();
}

void OptionsPage::Apply() {
  StoreGap();
  if (const auto copies = FindDlgItemInt(Controls(), kCopies); copies && *copies >= 0)
    SetParam("Quantity"_param, std::clamp(*copies, 1, std::max(Capability("MaxCopies"_param), 1)));
  SetDlgItemInt(Controls(), kCopies, Param("Quantity"_param));
  Fields().ReadSizes();
  SetParam("Speed"_param, Fields().SelectedValue(LabelFields::kSpeed));
  SetParam("Darkness"_param, Fields().SelectedValue(LabelFields::kDarkness));
  SetParam("Orientation"_param,
           Controls().IsChecked(kLandscape) + 2 * Controls().IsChecked(kRotated));
  CheckStored(SaveModifiedStocks(Data()));
  ApplyStockToDevMode(Model().Stocks, DevMode(), Data().StockIndex);
}

void OptionsPage::OnCommand(int control, Notification notification) {
  if (notification == Notification::FocusLost) {
    if (control == kGap) StoreGap();
    return Fields().OnFocusLost(control, Reserve::ByFamily);
  }
  if (control == LabelFields::kSpeed) SetParam("Speed"_param, Fields().SelectedValue(control));
  if (control == LabelFields::kDarkness)
    SetParam("Darkness"_param, Fields().SelectedValue(control));
  if (IsOneOf(control, kPortrait, kLandscape, kRotated)) ShowOrientation();
  if (control == kStocks) ChooseStock();
  if (std::ranges::count(kUnitRadios, control) > 0) ChangeUnit();
  if (notification == Notification::Clicked) OpenPageAsDialog(control);
  if (control == kStocksChanged) FillStocksCombo();
  if (IsOneOf(control, kClampHeight, kMemoryButton))
    GetDlgItemParamClamped(Controls(), DevMode(), kHeight, "PageHeight"_param,
                           Capability("MinHeight"_param), GetMaxLabelLength(&Model(), &DevMode()));
}

// This family's darkness formerly began at -15. Switch11 is set in a DEVMODE with the newer scale.
void OptionsPage::ShiftOldDarkness() {
  if (Family() != 201 || Param("Switch11"_param) != 0) return;
  SetParam("Darkness"_param, std::min(Param("Darkness"_param) + 15, 30));
  SetParam("Switch11"_param, 1);
}

void OptionsPage::HideWhatTheModelLacks() {
  Window& window = Controls();
  const int32_t turns = Capability("HWRotPage"_param);
  EnableControls(window, {kPortrait, kLandscape}, turns & 2);
  window.Enable(kRotated, turns & 4);
  const bool callsItPaper = Family() == 248 && GetInstallNumber(107) == 326;
  window.Show(107, !callsItPaper);
  window.Show(147, callsItPaper);
  window.Show(117, false);
  ShowControls(window, {kAboutButton, 113}, Capability("AboutDlg"_param) != 0);
  window.Show(kLanguageButton, !Data().IsLabelProgram());
  window.Show(kMemoryButton, Model().MemoryCards[0].Flags != 0);
  window.Show(kBarcodesButton, Model().Barcodes.empty() || Capability("UseBarDlg"_param) == 0);
}

void OptionsPage::FillStocksCombo() {
  Controls().ClearItems(kStocks);
  for (int position = 0; position <= std::ssize(Model().Stocks); ++position) {
    const StockRecord stock = GetStockRecord(Model().Stocks, DevMode(), position);
    // The user-defined size stays in the list. Without it, the user could not correct a size that
    // does not fit.
    if (position == 0)
      Controls().AddItem(kStocks, Translate("User defined"), position);
    else if (StockFits(Model(), stock, DevMode()))
      Controls().AddItem(kStocks, StockName(stock), position);
  }
  SelectItemData(Controls(), kStocks, Data().StockIndex);
  Fields().ShowStock(Data().StockIndex, true);
}

void OptionsPage::ChooseStock() {
  Data().StockIndex = SelectedItemData(Controls(), kStocks);
  Fields().ShowStock(Data().StockIndex, true);
  if (Window* const advanced = Data().WindowOf(Family()))
    UpdateStockMediaControls(*advanced, Data(), Data().StockIndex, true);
}

void OptionsPage::ChangeUnit() {
  Fields().StoreLengths();
  StoreGap();
  Data().Send(Family(), kUnitChanging);
  SetParam("UnitMM"_param, kUnits[CheckedRadio(Controls(), kUnitRadios)]);
  Data().Send(Family(), kUnitChanged);
  Fields().FillDarknessSpeedCombos();
  FillStocksCombo();
  Fields().ShowLengths();
  SetDlgItemParamLength(Controls(), kGap, DevMode(), "GapLen"_param);
}

void OptionsPage::ShowOrientation() {
  constexpr Bitmap kPictures[2][2] = {{Bitmap::Portrait, Bitmap::RotatedPortrait},
                                      {Bitmap::Landscape, Bitmap::RotatedLandscape}};
  const bool inverted =
      PictureIsInverted(Capability("HorzUAMode"_param), Capability("OppositeHanded"_param));
  const bool rotated = Controls().IsChecked(kRotated) != inverted;
  Controls().SetPicture(kPicture, {kPictures[Controls().IsChecked(kLandscape)][rotated]});
}

void OptionsPage::StoreGap() {
  if (Family() == kFamilyWithGap && Controls().Has(kGap))
    GetDlgItemParamClamped(Controls(), DevMode(), kGap, "GapLen"_param, 30, 160);
}

void OptionsPage::OpenPageAsDialog(int control) {
  const std::pair<int, int> pages[] = {{kAboutButton, Capability("AboutDlg"_param)},
                                       {kAdvancedButton, Family()},
                                       {kMemoryButton, kPrinterMemoryPage},
                                       {kBarcodesButton, kBarcodeFontsPage},
                                       {kLanguageButton, kLanguagePage},
                                       {kStocksButton, kStocksPage},
                                       {kInternationalButton, kInternationalPage},
                                       {kCommandsButton, kCustomCommandsPage}};
  for (const auto& [button, templateNumber] : pages)
    if (const auto page = button == control ? Data().MakePage(templateNumber) : nullptr)
      page->ShowModal(Controls());
}

}  // namespace thermui
