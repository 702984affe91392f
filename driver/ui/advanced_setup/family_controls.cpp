#include "driver/ui/advanced_setup/family_controls.h"

#include "driver/modeldb/database/model_library.h"
#include "driver/resources/interface/setup_controls.h"
#include "driver/ui/family_lists/media_presets.h"
#include "driver/ui/family_lists/print_modes.h"
#include "driver/ui/family_lists/speed_lock.h"
#include "driver/ui/family_lists/stock_media.h"
#include "driver/ui/setup_windows/setup_senders.h"

namespace thermui {
namespace {

using namespace setup_page;

constexpr int kDriverBrand = 107;  // of the build settings
constexpr int kModuleCount = 101;

bool HasColorButtons(const SetupWindow& page) {
  return IsOneOf(page.Family(), 237, 243, 245, 504, 515);
}

// The control number of the family's media list; 0 when it has none.
int MediaListOf(int family) {
  return family == 210 ? 124 : IsOneOf(family, 211, 216, 522) ? 111 : 0;
}

// The extra button opens the colours, the RFID settings or the printer checks.
bool HasExtraWindow(const SetupWindow& page) {
  const int family = page.Family();
  if (IsOneOf(family, kIndustrial, 246)) return page.Capability("GDIColors"_param) == 3;
  if (IsOneOf(family, 223, 520)) return page.Capability("RFIDSupport"_param) == 4;
  if (family == 220) return page.Capability("UseRibbonSaver"_param) == 5;
  return IsOneOf(family, 201, 244, 248, 508, 512);
}

void ShowOptionalControls(const SetupWindow& page) {
  const int family = page.Family();
  const auto has = [&](int capability) { return page.Capability(capability) != 0; };
  page.Show({kExtraButton}, HasExtraWindow(page));
  if (IsOneOf(family, 200, 205, 206, 217, 223, 227, 505, 514, 517, 520))
    page.Show({181}, has("ConstPar8"_param));
  switch (family) {
    case 202:
    case 518:
      return page.Show({133}, has("FontBuffer"_param));
    case kIndustrial:
      return page.Show(
          {industrial_page::kPrinterSettings},
          GetInstallNumber(kDriverBrand) == 318 && page.Capability("ConstPar1"_param) == 1);
    case 217:
      return page.Show({180}, page.Capability("RFIDSupport"_param) == 2);
    case 221:
      return page.Show({104, 105}, GetInstallNumber(kDriverBrand) == 319);
    case 224:
      return page.Show({1280, 1281, 1282}, has("ConstPar2"_param));
    case 239:
      return page.Show({317}, page.Capability("ConstPar3"_param) == 1);
    case 245:
      return page.Show({147, 148, 149, 150, 151, 152, 153}, has("ConstPar16"_param));
    case 246:
      page.Show({169}, has("ConstPar5"_param));
      return page.Show({198}, has("ConstPar6"_param));
    case 502:  // the second says that rights are missing, and the sheet's printer has them all
      page.Enable({kOptionsButton});
      return page.Show({468}, false);
    case 510:
      page.Show({115, 116}, page.Param("Switch4"_param) >= 0);
      return page.Show({117, 118, 119}, page.Param("Switch5"_param) >= 0);
  }
}

void InitLists(const SetupWindow& page) {
  Window& window = page.Controls();
  const int family = page.Family();
  if (IsOneOf(family, 217, 514)) FillModeLists(window, page.Data());
  if (family == 523) page.FillList(126, 610, page.Param("SensorType"_param));
  if (const int list = MediaListOf(family)) {
    FillMediaList(window, page.Data(), false);
    window.Select(list, page.Param("MediaType"_param));
    ShowListPresets(window, page.Data());
  }
  if (IsOneOf(family, 236, 238) && !page.Data().Model->Stocks.empty())
    UpdateStockMediaControls(window, page.Data(), page.Data().StockIndex, true);
  else if (family == 236 && IsOneOf(page.Param("PrintMode"_param), 0, 2))
    page.Disable({151, 150, 141});
}

void InitModules(const SetupWindow& page) {
  const int32_t module = page.Param("DefaultModule"_param);
  if (GetInstallNumber(kModuleCount) >= 1)
    page.Check({module < 0 ? 127 : 123 + module});
  else
    page.Show({122, 123, 124, 125, 126, 127}, false);
}

// For families 202 and 518: shows the lengths that belong to the stop position in list 146.
void ShowStopLengths(const SetupWindow& page) {
  constexpr int32_t kTenths[] = {0, 178, 127, 178, 178};
  const size_t chosen = page.Selection(146);
  if (chosen < std::size(kTenths)) page.ShowLength(chosen == 1 ? 148 : 113, kTenths[chosen]);
}

void OnCutterChoice(const SetupWindow& page, int control) {
  const int family = page.Family();
  if (family == 201 && IsOneOf(control, 101, 102, 103, 105, 155)) page.Uncheck({kAdvanced});
  if ((family == 224 && IsOneOf(control, 108, 109, 110)) ||
      (family == 218 && IsOneOf(control, 126, 131))) {
    page.Disable({kCount});
    page.Uncheck({kAdvanced});
    if (family == 218) page.Uncheck({kEvery, kNever});
  }
  if (family == 501 && control == 128) {
    CheckRadio(page.Controls(), {kEvery, kAdvanced}, 0);
    if (page.Number(kCount) == 0) page.SetNumber(kCount, 1);
  }
  if (family == 204 && IsOneOf(control, kBatch, kEvery)) CheckRadio(page.Controls(), {110, 111}, 0);
  if (family == 202 && IsOneOf(control, kBatch, kEvery, kNever) &&
      page.Capability("ConstPar7"_param)) {
    page.ShowLength(113, 254);
    if (control == kNever) page.ShowLength(119, 0);
    if (control == kNever) ShowStopLengths(page);
  }
  if (IsOneOf(family, 200, 217, 514) && control == 316) {
    page.Enable({kBatch, kEvery, kNever}, !page.IsChecked(316));
    page.Enable({kCount}, !page.IsChecked(316) && page.IsChecked(kEvery));
  }
}

}  // namespace

void InitFamilyControls(const SetupWindow& page) {
  const int family = page.Family();
  ShowOptionalControls(page);
  FollowSizeList(page);
  InitLists(page);
  if (HasColorButtons(page)) page.ShowColors();
  if (IsOneOf(family, 223, 520)) page.Controls().SetText(166, Translate("Not connected"));
  if (IsOneOf(family, 200, 217, 514) && page.Param(406) != 0)
    page.Disable({kBatch, kEvery, kNever, kCount});
  if (family == 206)
    page.Enable({171, 172, 173}, GetObjectCapability(page.Data().Model.get(), 646) & 1);
  if (family == 207) InitModules(page);
  if (family == 217 && page.Param("CutterTime"_param) == 1 &&
      page.Capability("UseDrawMode"_param) != 2) {
    page.Show({509});
    page.Disable({108});
  }
  if (family == 501 && page.Param("PrintMode"_param) == 0) page.Enable({kCount});
  if (family == 204 && CheckedRadio(page.Controls(), {kBatch, kEvery, kAdvanced}, -1) >= 0) {
    CheckRadio(page.Controls(), {110, 111}, 0);
    page.Disable({111});
  }
  if (family == 204 && page.IsChecked(207) && page.Capability("ConstPar2"_param))
    page.Enable({131});
  if (IsOneOf(family, 203, 239)) page.SetParam("PrintMode"_param, page.Param("Cutter"_param));
}

void OnFamilyControl(const SetupWindow& page, int control) {
  const int family = page.Family();
  OnCutterChoice(page, control);
  if (family == 236 && IsOneOf(control, 107, 130, 152, 153))
    page.Enable({150, 141, 151}, IsOneOf(control, 107, 130));
  if (family == 238 && control == 115) page.Uncheck({137, 132});
  if (HasColorButtons(page) && IsOneOf(control, 138, 139, 140, 141, 143)) page.ChooseColor(control);
  if (IsOneOf(family, 202, 518) && control == 146) {
    if (IsOneOf(page.Selection(146), 2, 3)) page.Check({128});
    if (page.Capability("ConstPar7"_param)) ShowStopLengths(page);
  }
  if (control == 207 && page.Capability("ConstPar2"_param)) {
    page.Enable({131}, page.IsChecked(207));
    if (!page.IsChecked(207)) page.Uncheck({131});
  }
  if (IsOneOf(family, 201, 202, 508, 516, 518) && control == 316) {
    page.SetParam("Switch6"_param, page.IsChecked(316));
    LockSpeedControls(page.Data());
  }
}

void StoreFamilyControls(const SetupWindow& page) {
  const int family = page.Family();
  if (family == 207 && GetInstallNumber(kModuleCount) > 0)
    for (int slot = 0; slot < 4; ++slot)
      page.SetParam("MCSlotType1"_param + slot, page.IsChecked(123 + slot) ? kMemorySlot : 0);
  if (const int list = MediaListOf(family)) page.SetParam("MediaType"_param, page.Selection(list));
  if (family == 523) page.SetParam("SensorType"_param, page.Selection(126));
  if (IsOneOf(family, 217, 514) || HasModeLists223(page.Data()))
    StoreModeSelection(page.Controls(), page.Data());
}

void FollowSizeList(const SetupWindow& page) {
  if (page.Capability("TCSupport"_param) == 0) return;
  const bool isInUse = page.Param("TCSel0"_param) != 0;
  page.Show({149});
  page.EnableRange(144, 148, !isInUse);
  if (isInUse) CheckRadio(page.Controls(), {147, 148, 144, 145, 146}, 0);
}

}  // namespace thermui
