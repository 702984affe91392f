#include "driver/ui/setup_windows/small_dialogs.h"

#include "driver/ui/setup_windows/frames.h"

namespace thermui {
namespace {

// The button is selected for the value 0, and the button with the next number for any other value.
constexpr std::pair<int, int> kRadioPairs[] = {{146, "Switch8"_param},
                                               {148, "Switch9"_param},
                                               {150, "Switch10"_param},
                                               {154, "RibbonSaver"_param},
                                               {156, "SlashedZero"_param}};

}  // namespace

void SerialSetupDialog::Init() {
  FillListW(Controls(), 120, u"4800|9600|19200|38400", -1);
  FillListW(Controls(), 123, u"9600|19200|38400|57600", -1);
  Disable({127, 128});
}

void SerialSetupDialog::OnCommand(int control, Notification) {
  Enable({127}, (IsChecked(119) || IsChecked(121) || IsChecked(122)) && Selection(120) >= 0);
  Enable({128}, Selection(123) >= 0);
  const char* const parity = IsChecked(122) ? "200" : IsChecked(121) ? "100" : "000";
  if (control == 127) Send(u"SET RS232", InLines("I1" + std::to_string(Selection(120)) + parity));
  if (control == 128)
    Send(u"SET RS232", InLines("I3" + std::to_string(Selection(123) + 1) + "000"));
}

void PrinterChecksDialog::Init() {
  LoadSetupControls();
  Check({144}, Param("ImmediatePrint"_param));
  Check({145}, Param("DualBuffer"_param));
  for (const auto& [radio, param] : kRadioPairs)
    CheckRadio(Controls(), {radio, radio + 1}, Param(param) != 0);
  Enable({146, 147}, IsChecked(145));
  SetNumber(152, Param("Switch11"_param));
  SetNumber(153, Param("CutterTime"_param));
}

void PrinterChecksDialog::Apply() {
  SetParam("ImmediatePrint"_param, IsChecked(144));
  SetParam("DualBuffer"_param, IsChecked(145));
  for (const auto& [radio, param] : kRadioPairs) SetParam(param, !IsChecked(radio));
  SetParam("Switch11"_param, LeadingNumber(152, 9));
  SetParam("CutterTime"_param, LeadingNumber(153, 9));
  if (Window* const page = PageWindow()) {
    page->SetChecked(115, IsChecked(144));
    page->SetChecked(116, IsChecked(145));
  }
  ReadSetupControls();
}

}  // namespace thermui
