#include "driver/ui/advanced_setup/cutter_group.h"

#include "driver/resources/interface/setup_controls.h"

namespace thermui {
namespace {

using namespace setup_page;

// Values of the capability CutEnabled.
enum CutterKind { kSimpleCutter = 1, kBatchCutter = 2 };

int32_t Cutter(const SetupWindow& page) {
  return page.Param("Cutter"_param);
}

// True for a cutter that can only be on or off; its page has a check box in place of the count.
bool CutsEachLabel(const SetupWindow& page) {
  return page.Capability("CutValue"_param) == 1;
}

void ShowCount(const SetupWindow& page, int32_t count) {
  page.SetNumber(kCount, count);
  page.Enable({kCount}, count != 0);
}

void InitBatchCutter(const SetupWindow& page) {
  const bool cutsBatch = page.Param("BatchCut"_param) != 0;
  // These families have no button for cutting after the batch.
  if (cutsBatch && IsOneOf(page.Family(), kCompact, kMobile, 203, 237, 239, 248))
    page.SetParam("AdvancedCut"_param, 1);
  page.Uncheck({kBatch, kEvery, kNever, kAdvanced});
  if (page.Param("AdvancedCut"_param) != 0) {
    page.Check({kAdvanced});
    page.SetNumber(kCount, Cutter(page));  // StoreCutterGroup reads it from there
    page.Disable({kCount});
    return;
  }
  page.Check({cutsBatch ? kBatch : Cutter(page) != 0 ? kEvery : kNever});
  ShowCount(page, cutsBatch ? 0 : Cutter(page));
}

void InitAdvancedCut(const SetupWindow& page) {
  const int family = page.Family();
  page.SetNumber(kCount, 0);
  if (family == 201) page.Uncheck({101, 102, 103, 105, 155});
  if (family == 224) page.Uncheck({108, 109, 110});
  if (family == 218) page.Uncheck({126, 131});
  if (IsOneOf(family, 201, 224, 218)) {
    page.SetParam("Cutter"_param, 0);
    page.Uncheck({kEvery});
    page.Disable({kCount});
  }
  if (page.Controls().Has(kNever)) page.Uncheck({kNever, kEvery});
}

// For families in which cutting is one of several modes, whose buttons are handled by the binding
// tables.
void InitCutAmongModes(const SetupWindow& page, ControlList otherModes, int fallback) {
  page.Check({kEvery}, Cutter(page) != 0);
  if (Cutter(page) != 0)
    page.Uncheck(otherModes);
  else if (CheckedRadio(page.Controls(), otherModes, -1) < 0)
    page.Check({fallback});
}

void InitFamily201(const SetupWindow& page) {
  const bool cuts = Cutter(page) > 0;
  if (!cuts && !page.IsChecked(kEvery)) return;
  page.Check({101}, !cuts);
  page.Check({kEvery}, cuts);
  page.Enable({kCount}, cuts);
  if (!cuts) page.SetParam("PrintMode"_param, 0);
}

void InitSimpleCutter(const SetupWindow& page) {
  const int family = page.Family();
  const bool isAdvanced = page.Param("AdvancedCut"_param) != 0;
  page.Check({kAdvanced}, isAdvanced);
  if (CutsEachLabel(page)) return page.Check({kCount}, !isAdvanced && Cutter(page) > 0);
  if (family == 201) InitFamily201(page);
  if (isAdvanced) return InitAdvancedCut(page);
  page.SetNumber(kCount, Cutter(page));
  if (IsOneOf(family, 243, 245, 515)) {
    CheckRadio(page.Controls(), {kNever, kEvery}, Cutter(page) != 0);
    page.Enable({kCount}, Cutter(page) != 0);
  }
  if (family == 224) InitCutAmongModes(page, {108, 109, 110}, 108);
  if (family == 218) InitCutAmongModes(page, {126, 131}, kNever);
}

void StoreBatchCutter(const SetupWindow& page) {
  const bool cutsBatch = page.IsChecked(kBatch);
  const bool hasOtherMode = page.Family() == 218 && (page.IsChecked(126) || page.IsChecked(131));
  const bool counts = !cutsBatch && !page.IsChecked(kNever) && !hasOtherMode;
  page.SetParam("Cutter"_param, counts ? GetDlgItemUnsigned(page.Controls(), kCount) : 0);
  page.SetParam("BatchCut"_param, cutsBatch);
  page.SetParam("AdvancedCut"_param, page.IsChecked(kAdvanced));
}

void StoreSimpleCutter(const SetupWindow& page) {
  if (!page.Controls().Has(kAdvanced) || page.IsChecked(kAdvanced)) return;
  page.SetParam("AdvancedCut"_param, 0);
  // In some templates the count itself has the number of the button.
  const int count = page.IsChecked(kEvery) ? kCount : kEvery;
  if (CutsEachLabel(page))
    page.SetParam("Cutter"_param, page.IsChecked(kCount) ? std::max(Cutter(page), 1) : 0);
  else
    page.SetParam("Cutter"_param, GetDlgItemUnsigned(page.Controls(), count));
}

}  // namespace

void InitCutterGroup(const SetupWindow& page) {
  page.Disable({kAdvanced});
  switch (page.Capability("CutEnabled"_param)) {
    case kBatchCutter:
      return InitBatchCutter(page);
    case kSimpleCutter:
      return InitSimpleCutter(page);
    default:
      CheckRadio(page.Controls(), {kNever, kEvery, kBatch}, 0);
      page.Disable({kBatch, kEvery, kCount});
  }
}

void OnCutterCommand(const SetupWindow& page, int control) {
  if (IsOneOf(control, kBatch, kEvery, kNever) && page.IsChecked(control)) {
    ShowCount(page, control == kEvery);
    page.Uncheck({kAdvanced});
  }
  if (control != kCount) return;
  const bool isChanged =
      CutsEachLabel(page)
          ? page.IsChecked(kCount) && page.Capability("CutEnabled"_param) == kSimpleCutter
          : page.LeadingNumber(kCount, 16) != Cutter(page);
  if (isChanged) page.Uncheck({kAdvanced});
}

void StoreCutterGroup(const SetupWindow& page) {
  page.SetParam("BatchCut"_param, 0);
  if (page.Capability("CutEnabled"_param) == kBatchCutter) StoreBatchCutter(page);
  if (page.Capability("CutEnabled"_param) == kSimpleCutter) StoreSimpleCutter(page);
  if (IsOneOf(page.Family(), 203, 239)) page.SetParam("PrintMode"_param, Cutter(page));
  if (page.Family() == 201 && Cutter(page) == 0 && page.Param("PrintMode"_param) == 3)
    page.SetParam("PrintMode"_param, 0);
  page.SetParam("CutterUsed"_param, Cutter(page) > 0 || page.Param("BatchCut"_param) > 0);
}

}  // namespace thermui
