// Which control of a set-up window shows which parameter. A parameter is a job setting of the
// DEVMODE, or else a capability of the model, which is only read.
#pragma once

#include <cstdint>
#include <vector>

namespace thermui {

// What the bounds of a length count in.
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

// The button is checked while the parameter has the value.
struct ButtonBinding {
  int Control;
  int Param;
  int32_t Value = 1;
};

// The parameter is an index into one of the model's lists, which count from 1.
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

// The controls are disabled while the parameter has the value.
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

// A copy, so that ranges which a window changes for its model end with that window.
SetupBindings BindingsOf(int templateNumber);

}  // namespace thermui
