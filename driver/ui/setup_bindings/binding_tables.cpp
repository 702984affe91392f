#include "driver/ui/setup_bindings/binding_tables.h"

#include "driver/modeldb/parameters/vocabulary.h"
#include "driver/modeldb/shared_names.h"

namespace thermui {
namespace {

using enum RangeKind;
using enum EnableRule::While;

// clang-format off
SetupBindings IndustrialPage() {
  return {
      .Lengths = {{124, "PaperOut"_param, 123, Tenths, 0, 10000},
                  {111, "GapLen"_param, 113, Tenths, -9999, 9999},
                  {112, "GapOffset"_param, 114, Tenths, 0, 9999},
                  {144, "Unit4"_param, 145, Tenths, -99, 99},
                  {143, "Unit3"_param, 146, Tenths, -99, 99},
                  {142, "Unit2"_param, 147, Tenths, -99, 99}},
      .Ints = {{132, "Switch4"_param, true, 0, 10}},
      .Buttons = {{100, "SensorType"_param, 0}, {103, "SensorType"_param, 2},
                  {101, "SensorType"_param, 1}, {102, "SensorType"_param, 3},
                  {105, "PrintMode"_param}, {106, "RibbonSaver"_param}, {109, "SlashedZero"_param},
                  {108, "PauseLabel"_param}, {104, "DrawMode"_param, 3}, {128, "Switch3"_param},
                  {303, "CutEnabled"_param, 0}, {302, "CutEnabled"_param, 1},
                  {141, "Switch11"_param}, {133, "Switch6"_param}, {134, "Switch5"_param}},
      .EnableRules = {{124, Unchecked, 100}, {142, Checked, 134}, {143, Checked, 133},
                      {144, Checked, 141}},
      .DisableRules = {{{106}, "UseRibbonSaver"_param, 0},
                       {{301, 302, 304, 111, 112, 113, 114, 129, 130, 131}, "CutValue"_param, 0},
                       {{101}, "PrinterSpecifics"_param, 1},
                       {{105, 101, 102, 103}, "ConstPar8"_param, 1},
                       {{132, 134, 133, 141}, "ConstPar7"_param, 0}}};
}

SetupBindings IndustrialOptions() {
  return {
      .Lengths = {{107, "PeelOff"_param, 115, Tenths, -250, 250},
                  {119, "FormEdge"_param, 120, Tenths, -99, 990},
                  {135, "Unit1"_param, 140, Tenths, -99, 99},
                  {155, "Unit6"_param, 156, Tenths, 0, 20000}},
      .Buttons = {{125, "NativeGr"_param, 1}, {126, "NativeGr"_param, 0},
                  {110, "Switch2"_param, 0}, {117, "Switch2"_param, 1}, {121, "Switch2"_param, 2},
                  {116, "Switch1"_param, 0}, {118, "Switch1"_param, 1}, {122, "Switch1"_param, 2},
                  {138, "Switch9"_param}, {139, "Switch10"_param}, {137, "Switch8"_param},
                  {136, "Switch7"_param}, {161, "Switch16"_param}, {153, "Switch13"_param},
                  {150, "DualBuffer"_param, 0}, {148, "DualBuffer"_param, 1},
                  {149, "DualBuffer"_param, 2},
                  {157, "Switch14"_param, 0}, {158, "Switch14"_param, 1},
                  {159, "Switch14"_param, 2}},
      .EnableRules = {{107, Checked, 122}},
      .DisableRules = {{{139, 117, 121}, "ConstPar8"_param, 1},
                       {{138}, "Pause"_param, 0},
                       {{110, 121}, "ConstPar9"_param, 1},
                       {{118}, "ConstPar5"_param, 1},
                       {{122}, "ConstPar3"_param, 1},
                       {{136}, "ConstPar2"_param, 1},
                       {{137}, "ConstPar6"_param, 1},
                       {{135, 140}, "ConstPar4"_param, 0},
                       {{155, 154, 156}, "ConstPar10"_param, 0},
                       {{148, 150}, "Switch12"_param, 1},
                       {{149}, "Switch15"_param, 1}}};
}

SetupBindings IndustrialColors() {
  return {.Lengths = {{151, "Unit5"_param, 152, Tenths, -10, 10},
                      {160, "Unit7"_param, 156, Tenths, -10, 10}}};
}

SetupBindings CompactPage() {
  return {
      .Lengths = {{110, "PaperOut"_param, 107, Tenths, -999, 999},
                  {102, "GapOffset"_param, 103, Tenths, -999, 999},
                  {114, "FormLength"_param, 123, Tenths, -999, 999},
                  {115, "FormEdge"_param, 122, Tenths, -999, 999}},
      .Ints = {{304, "Cutter"_param}},
      .Buttons = {{101, "PrintMode"_param, 0}, {108, "PrintMode"_param, 1},
                  {109, "MediaType"_param, 0}, {112, "MediaType"_param, 1},
                  {113, "MediaType"_param, 2},
                  {125, "ImmediatePrint"_param, 1}, {126, "ImmediatePrint"_param, 0}},
      .DisableRules = {{{101, 108}, "FontBuffer"_param, 0}, {{109, 108}, "ConstPar1"_param, 1}}};
}

SetupBindings CompactOther() {
  return {
      .Lengths = {{124, "PeelOff"_param, 117, Tenths, 0, 800},
                  {121, "GapLen"_param, 118, Tenths, 0, 999},
                  {119, "Unit1"_param, 120, Tenths, 0, 999}},
      .Buttons = {{127, "PauseLabel"_param, 0}, {105, "PauseLabel"_param, 1},
                  {106, "PauseLabel"_param, 2}},
      .DisableRules = {{{106}, "ConstPar2"_param, 0}}};
}

SetupBindings MobilePage() {
  return {
      .Lengths = {{107, "GapLen"_param, 108}, {109, "GapOffset"_param, 110}},
      .Ints = {{304, "Switch4"_param}},
      .Buttons = {{101, "MediaType"_param, 0}, {102, "MediaType"_param, 1},
                  {104, "GroupCount"_param, 0}, {105, "GroupCount"_param, 1},
                  {106, "GroupCount"_param, 2},
                  {115, "ImmediatePrint"_param, 1}, {116, "ImmediatePrint"_param, 0},
                  {303, "Switch5"_param, 0}, {302, "Switch5"_param, 1}},
      .Lists = {{103, "SensorType"_param, 1}}};
}

SetupBindings Page523() {
  SetupBindings page = MobilePage();
  page.Lists.clear();
  page.Lengths = {{125, "Unit1"_param, 121, DotsAcross, -999, 1000},
                  {124, "Unit2"_param, 120, DotsAcross, -300, 1000},
                  {123, "Unit3"_param, 119, DotsAcross, -999, 1000},
                  {122, "Unit4"_param, 118, DotsAcross, -300, 1000}};
  return page;
}

SetupBindings Page228() {
  return {
      .Lengths = {{109, "GapOffset"_param, 108, Tenths, -60, 250},
                  {106, "PeelOff"_param, 107, DotsDown, -127, 127}},
      .Buttons = {{105, "PrintMode"_param},
                  {103, "SensorType"_param, 0}, {104, "SensorType"_param, 1},
                  {100, "SensorType"_param, 2},
                  {102, "MediaType"_param, 1}, {101, "MediaType"_param, 0}},
      .DisableRules = {{{104}, "PrinterSpecifics"_param, 1}}};
}

SetupBindings PrinterSetup() {
  return {
      .Lengths = {{175, "Unit5"_param, 127, DotsAcross, -299, 299},
                  {174, "Unit6"_param, 128, DotsDown, -999, 999},
                  {209, "Unit7"_param, 129, DotsDown, 0, 64},
                  {171, "Unit1"_param, 130, DotsDown, -99, 99},
                  {173, "Unit2"_param, 131, DotsDown, -99, 99},
                  {172, "Unit3"_param, 112, DotsDown, -99, 99},
                  {210, "Unit4"_param, 114, DotsDown, -99, 99}},
      .Ints = {{110, "Switch10"_param, true, 0, 999}, {213, "Switch14"_param, true, 5, 200}},
      .Lists = {{200, "SensorType"_param, 5}, {115, "Switch5"_param, 7},
                {202, "Switch15"_param, 12}, {205, "Switch7"_param, 8}, {206, "Switch8"_param, 9},
                {207, "Switch9"_param, 11}, {113, "PauseLabel"_param, 10}}};
}

SetupBindings PrinterSetupVariant16() {
  return {
      .Lengths = {{332, "XOffset"_param, 0, DotsAcross, -792, 792},
                  {334, "YOffset"_param, 0, DotsDown, -792, 792},
                  {336, "GapLen"_param, 0, DotsAcross, -792, 792},
                  {338, "FormEdge"_param, 0, DotsDown, -792, 792}},
      .Lists = {{200, "SensorType"_param, 5}, {326, "Switch8"_param, 3}, {330, "Switch9"_param, 3},
                {324, "Switch10"_param, 4}, {328, "Switch11"_param, 4}}};
}
// clang-format on

}  // namespace

void SetupBindings::SetLengthRange(int control, int32_t minimum, int32_t maximum) {
  for (LengthBinding& row : Lengths) {
    if (row.Control != control) continue;
    row.Minimum = minimum;
    row.Maximum = maximum;
  }
}

void SetupBindings::SetIntMaximum(int control, int32_t maximum) {
  for (IntBinding& row : Ints)
    if (row.Control == control) row.Maximum = maximum;
}

SetupBindings BindingsOf(int templateNumber) {
  switch (templateNumber) {
    case 213:
      return IndustrialPage();
    case 263:
      return IndustrialOptions();
    case 313:
      return IndustrialColors();
    case 232:
      return CompactPage();
    case 282:
      return CompactOther();
    case 506:
      return MobilePage();
    case 523:
      return Page523();
    case 228:
      return Page228();
    case 255:
      return PrinterSetup();
    case 305:
      return PrinterSetupVariant16();
    case 202:
    case 518:
      return {.EnableRules = {{128, ItemIsNot, 146, 2}, {128, ItemIsNot, 146, 3}}};
    case 206:
      return {.Scrolls = {{113, "RibbonSaver"_param, 0, 400}, {114, "DualBuffer"_param, 0, 6000}}};
    case 273:
      return {.Scrolls = {{502, "Switch6"_param, 0, 255}}};
    default:
      return {};
  }
}

}  // namespace thermui
