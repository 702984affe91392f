#include "driver/ui/stocks/label_fields.h"

#include <algorithm>

#include "driver/modeldb/paper/label_length.h"
#include "driver/ui/family_lists/speed_lock.h"
#include "driver/ui/frame/controls.h"
#include "driver/ui/frame/length_fields.h"
#include "driver/ui/stocks/value_lists.h"

namespace thermui {
namespace {

struct LengthField {
  int Control;
  int Param;
  uint16_t StockRecord::*OfStock;
};

constexpr LengthField kWidth{108, "PageWidth"_param, &StockRecord::Width};
constexpr LengthField kHeight{109, "PageHeight"_param, &StockRecord::Height};
constexpr LengthField kLeft{142, "LeftMargin"_param, &StockRecord::MarginLeft};
constexpr LengthField kTop{143, "TopMargin"_param, &StockRecord::MarginTop};
constexpr LengthField kBottom{144, "BottomMargin"_param, &StockRecord::MarginBottom};
constexpr LengthField kRight{145, "RightMargin"_param, &StockRecord::MarginRight};
constexpr LengthField kLengths[] = {kWidth, kHeight, kLeft, kTop, kBottom, kRight};

constexpr int kDarknessLabel = 1104, kSpeedLabel = 1106, kSpeedUnit = 115;

void FillValues(Window& window, int list, const std::vector<ListValue>& values,
                ControlList beside) {
  window.ClearItems(list);
  for (const ListValue& value : values) window.AddItem(list, value.Text, value.Value);
  window.Show(list, !values.empty());
  ShowControls(window, beside, !values.empty());
}

}  // namespace

struct LabelFields::Direction {
  LengthField Size, First, Second;
  int Smallest, Mode, Fixed;  // capabilities
};

const LabelFields::Direction LabelFields::kAcross{
    kWidth, kLeft, kRight, "MinWidth"_param, "HorzUAMode"_param, "FixedHorzUA"_param};
const LabelFields::Direction LabelFields::kAlong{
    kHeight, kTop, kBottom, "MinHeight"_param, "VertUAMode"_param, "FixedVertUA"_param};

void LabelFields::FillDarknessSpeedCombos() {
  FillValues(FWindow, kDarkness, DarknessValues(*FData.Model), {kDarknessLabel});
  const SpeedList speeds = SpeedValues(*FData.Model, FData.Param("UnitMM"_param));
  FillValues(FWindow, kSpeed, speeds.Values, {kSpeedLabel, kSpeedUnit});
  FWindow.SetText(kSpeedUnit, speeds.UnitText);
}

void LabelFields::ShowStock(int position, bool disable) {
  const auto& stocks = FData.Model->Stocks;
  const StockRecord* const stock =
      position >= 1 && position <= std::ssize(stocks) ? &stocks[position - 1] : nullptr;
  for (const LengthField& field : kLengths) {
    SetDlgItemLength(FWindow, field.Control, FData.DevMode,
                     stock ? stock->*field.OfStock : FData.Param(field.Param));
    if (disable) FWindow.Enable(field.Control, !stock);
  }
  // The record's words are unsigned, but darkness and named speeds can be negative.
  SelectValue(kDarkness,
              stock ? static_cast<int16_t>(stock->Darkness) : FData.Param("Darkness"_param));
  SelectValue(kSpeed, stock ? static_cast<int16_t>(stock->Speed) : FData.Param("Speed"_param));
  if (disable) LockSpeedControls(FData);
}

void LabelFields::OnFocusLost(int control, Reserve reserve) {
  for (const Direction* const direction : {&kAcross, &kAlong}) {
    const auto clampMargin = [&](const LengthField& margin, const LengthField& opposite) {
      const int32_t room =
          Largest(*direction, reserve) - GetDlgItemLength(FWindow, FData.DevMode, opposite.Control);
      GetDlgItemParamClamped(FWindow, FData.DevMode, control, margin.Param, 0, std::max(room, 0));
    };
    if (control == direction->Size.Control)
      ClampSize(*direction, reserve);
    else if (control == direction->First.Control)
      clampMargin(direction->First, direction->Second);
    else if (control == direction->Second.Control)
      clampMargin(direction->Second, direction->First);
    else
      continue;
    Fit(*direction);
  }
}

void LabelFields::FitMarginsToPrintable() {
  Fit(kAlong);
  Fit(kAcross);
}

void LabelFields::ReadSizes() {
  ClampSize(kAlong, Reserve::Always);
  ClampSize(kAcross, Reserve::Always);
  Fit(kAcross);
  StoreLengths();
}

void LabelFields::StoreLengths() {
  for (const LengthField& field : kLengths)
    SetParamFromDlgItem(FWindow, FData.DevMode, field.Control, field.Param);
}

void LabelFields::ShowLengths() {
  for (const LengthField& field : kLengths)
    SetDlgItemParamLength(FWindow, field.Control, FData.DevMode, field.Param);
}

int32_t LabelFields::SelectedValue(int list) const {
  if (FWindow.ItemCount(list) == 0) return kNoListValue;
  return FWindow.ItemData(list, std::max(FWindow.Selection(list), 0));
}

int32_t LabelFields::Largest(const Direction& direction, Reserve reserve) const {
  return &direction == &kAcross ? MaxLabelWidth(*FData.Model, FData.DevMode, reserve)
                                : MaxLabelLength(*FData.Model, FData.DevMode);
}

void LabelFields::ClampSize(const Direction& direction, Reserve reserve) {
  GetDlgItemParamClamped(FWindow, FData.DevMode, direction.Size.Control, direction.Size.Param,
                         FData.Capability(direction.Smallest), Largest(direction, reserve));
}

void LabelFields::Fit(const Direction& direction) {
  const auto read = [&](const LengthField& field) {
    return GetDlgItemLength(FWindow, FData.DevMode, field.Control);
  };
  const auto store = [&](const LengthField& field, int32_t length) {
    FData.SetParam(field.Param, length);
    SetDlgItemLength(FWindow, field.Control, FData.DevMode, length);
  };
  const int32_t printable = &direction == &kAcross
                                ? GetMaxPrintWidth(*FData.Model, FData.DevMode)
                                : GetMaxLabelLength(FData.Model.get(), &FData.DevMode);
  const Margins fitted =
      FitMargins({read(direction.First), read(direction.Second)}, read(direction.Size), printable,
                 FData.Capability(direction.Mode), FData.Capability(direction.Fixed));
  store(direction.First, fitted.First);
  store(direction.Second, fitted.Second);
}

void LabelFields::SelectValue(int list, int32_t value) {
  int index = FWindow.ItemCount(list) - 1;
  while (index > 0 && FWindow.ItemData(list, index) != value) --index;
  FWindow.Select(list, index);
}

}  // namespace thermui
