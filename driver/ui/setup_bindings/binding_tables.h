// Tables that bind the controls of set-up windows to parameters. A parameter is a job setting of
// the DEVMODE or a capability of the model; capabilities are read-only.
#pragma once

#include <cstdint>
#include <vector>

namespace thermui {

// The unit of a length's minimum and maximum.
enum class RangeKind { None, Tenths, DotsAcross, DotsDown };

struct LengthBinding {
  int Control;
  int Param;
  int UnitLabel;
  RangeKind Kind = RangeKind::None;
  int32_t Minimum = 0;
  int32_t Maximum = 0;
};

struct IntBinding {
  int Control;
  int Param;
  bool IsClamped = false;
  int32_t Minimum = 0;
  int32_t Maximum = 0;
};

// A check box or radio button that is checked while the parameter has this value.
struct ButtonBinding {
  int Control;
  int Param;
  int32_t Value = 1;
};

// A list whose selected index is the parameter. `List` is the number of the model's list with its
// items, counted from 1.
struct ListBinding {
  int Control;
  int Param;
  int List;
};

struct ScrollBinding {
  int Control;
  int Param;
  int32_t Minimum;
  int32_t Maximum;
};

struct EnableRule {
  enum class While { Checked, Unchecked, ItemIs, ItemIsNot };

  int Dependent;
  While Condition;
  int Control;
  int Item = 0;
};

// Controls that are disabled while the parameter has this value.
struct DisableRule {
  std::vector<int> Controls;
  int Param;
  int32_t Value;
};

struct SetupBindings {
  std::vector<LengthBinding> Lengths = {};
  std::vector<IntBinding> Ints = {};
  std::vector<ButtonBinding> Buttons = {};
  std::vector<ListBinding> Lists = {};
  std::vector<ScrollBinding> Scrolls = {};
  std::vector<EnableRule> EnableRules = {};
  std::vector<DisableRule> DisableRules = {};

  void SetLengthRange(int control, int32_t minimum, int32_t maximum);
  void SetIntMaximum(int control, int32_t maximum);
};

// Returns the bindings of a window. The result is a copy, because a window adapts the ranges to its
// model.
SetupBindings BindingsOf(int templateNumber);

}  // namespace thermui
