#include "driver/ui/setup_bindings/setup_window.h"

#include "driver/modeldb/loading/load_model.h"
#include "driver/ui/family_lists/media_presets.h"
#include "driver/ui/family_lists/print_modes.h"
#include "driver/ui/frame/length_fields.h"

namespace thermui {
namespace {

constexpr int kSlotBeforeLists = 43;

}  // namespace

int32_t Truncate(double value) {
  return static_cast<int32_t>(std::clamp<double>(value, -INT32_MAX, INT32_MAX));
}

void SetupWindow::Command(int control, Notification notification) {
  if (control == kUnitChanging) return StoreLengths();
  if (control == kUnitChanged) return ShowLengths();
  if (notification == Notification::Scrolled) return OnSetupScroll(Controls(), control);
  FollowFamilyLists(control);
  StoreClickedSetupButton(control);
  if (notification == Notification::FocusLost) ValidateSetupEdits(control);
  Page::Command(control, notification);
}

void SetupWindow::LoadSetupControls() {
  for (const ScrollBinding& row : FBindings.Scrolls) {
    Controls().SetRange(row.Control, row.Minimum, row.Maximum);
    Controls().SetPosition(row.Control, Value(row.Param));
    OnSetupScroll(Controls(), row.Control);
  }
  ShowLengths();
  for (const IntBinding& row : FBindings.Ints) SetNumber(row.Control, Value(row.Param));
  for (const ButtonBinding& row : FBindings.Buttons)
    Check({row.Control}, Value(row.Param) == row.Value);
  for (const ListBinding& row : FBindings.Lists)
    FillListFromModel(Controls(), row.Control,
                      GetEscapeTemplate(&Model(), kSlotBeforeLists + row.List), Value(row.Param));
  ApplySetupEnableRules();
}

void SetupWindow::ReadSetupControls() {
  ValidateSetupEdits(kAllControls);
  for (const ButtonBinding& row : FBindings.Buttons) Store(row.Param, 0);
  for (const ButtonBinding& row : FBindings.Buttons)
    if (IsChecked(row.Control)) Store(row.Param, row.Value);
  StoreLengths();
  for (const IntBinding& row : FBindings.Ints) Store(row.Param, Number(row.Control));
  for (const ListBinding& row : FBindings.Lists) Store(row.Param, Selection(row.Control));
  for (const ScrollBinding& row : FBindings.Scrolls)
    Store(row.Param, Controls().Position(row.Control));
}

void SetupWindow::ApplySetupEnableRules() {
  // Each control is enabled or disabled only once, because a control that is disabled for a moment
  // would lose the focus.
  std::map<int, bool> enabled;
  for (const EnableRule& rule : FBindings.EnableRules)
    enabled.try_emplace(rule.Dependent, true).first->second &= Holds(rule);
  for (const DisableRule& rule : FBindings.DisableRules)
    if (Value(rule.Param) == rule.Value)
      for (const int control : rule.Controls) enabled[control] = false;
  for (const auto& [control, isEnabled] : enabled) Controls().Enable(control, isEnabled);
}

int32_t SetupWindow::Value(int param) const {
  return kJobParams.Holds(param) ? Param(param) : Capability(param);
}

void SetupWindow::Store(int param, int32_t value) const {
  if (kJobParams.Holds(param)) SetParam(param, value);
}

void SetupWindow::ShowLengths() const {
  for (const LengthBinding& row : FBindings.Lengths) {
    ShowLength(row.Control, Value(row.Param));
    SetDlgItemUnitName(Controls(), row.UnitLabel, DevMode());
  }
}

void SetupWindow::StoreLengths() const {
  for (const LengthBinding& row : FBindings.Lengths) Store(row.Param, Length(row.Control));
}

void SetupWindow::StoreClickedSetupButton(int control) {
  for (const ButtonBinding& row : FBindings.Buttons)
    if (row.Control == control) Store(row.Param, IsChecked(control) ? row.Value : 0);
  ApplySetupEnableRules();
}

void SetupWindow::ValidateSetupEdits(int control) const {
  for (const LengthBinding& row : FBindings.Lengths) {
    if (row.Kind == RangeKind::None || !IsOneOf(control, row.Control, kAllControls)) continue;
    const auto [minimum, maximum] = RangeOf(row);
    GetDlgItemParamClamped(Controls(), DevMode(), row.Control, row.Param, minimum, maximum);
  }
  for (const IntBinding& row : FBindings.Ints) {
    if (!row.IsClamped || !IsOneOf(control, row.Control, kAllControls)) continue;
    Store(row.Param, std::clamp(Number(row.Control), row.Minimum, row.Maximum));
    SetNumber(row.Control, Value(row.Param));
  }
}

std::pair<int32_t, int32_t> SetupWindow::RangeOf(const LengthBinding& row) const {
  if (TemplateNumber() == 205 && row.Control == 174 && Param("HDPI"_param) < 300)
    return {-3003, 3003};
  const auto tenths = [&](int32_t bound) {
    if (row.Kind == RangeKind::Tenths) return bound;
    const int32_t dpi = Param(row.Kind == RangeKind::DotsAcross ? "HDPI"_param : "VDPI"_param);
    return Truncate(bound * 254.0 / std::max(dpi, 1) + 0.5);
  };
  const bool isSymmetric =
      Family() == 226 && (Param("MediaType"_param) == 1 || Param("Switch3"_param) == 1);
  return {isSymmetric ? -tenths(row.Maximum) : tenths(row.Minimum), tenths(row.Maximum)};
}

bool SetupWindow::Holds(const EnableRule& rule) const {
  using enum EnableRule::While;
  if (IsOneOf(rule.Condition, Checked, Unchecked))
    return IsChecked(rule.Control) == (rule.Condition == Checked);
  return (Selection(rule.Control) == rule.Item) == (rule.Condition == ItemIs);
}

void SetupWindow::FollowFamilyLists(int control) const {
  Window& window = Controls();
  switch (Family()) {
    case 210:
      if (IsOneOf(control, 103, 106)) FillMediaList(window, Data(), true);
      if (control == 124) ShowListPresets(window, Data());
      break;
    case 211:
    case 216:
    case 522:
      if (IsOneOf(control, 113, 114)) FillMediaList(window, Data(), true);
      if (control == 111) ShowListPresets(window, Data());
      if (IsOneOf(control, 134, 127, 128, 133, 132)) ShowRadioPresets(window, Data());
      break;
    case 217:
    case 223:
    case 514:
      if (control == 152 && window.ItemCount(152) > 0) FillStopPositions(window, Data());
      break;
    case 226:
      if (control == 120 || (control == 130 && !IsChecked(130))) ShowMediaPresets(window, Data());
      if (IsOneOf(control, 113, 114)) LockThermalRadios(window, Data());
      break;
    case 512:
      if (control == 134) FillFamily512List(window, Data());
      break;
  }
}

}  // namespace thermui
