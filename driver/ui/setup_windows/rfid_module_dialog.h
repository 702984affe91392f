// The dialog for the settings of a printer's RFID module. They are sent to the printer at once and
// not stored in the DEVMODE.
#pragma once

#include "driver/ui/setup_bindings/setup_window.h"

namespace thermui {

inline constexpr int kRfidModule = 250;
inline constexpr int kSwitchedRfidModule = 573;  // variant with an on/off switch

class RfidModuleDialog : public SetupWindow {
 public:
  using SetupWindow::SetupWindow;

 private:
  void Init() override;
  void OnCommand(int control, Notification notification) override;

  bool IsSwitched() const { return TemplateNumber() == kSwitchedRfidModule; }
  void FollowModuleSwitch() const;
  std::string Digit(int list, int first = 0) const;
  void SendSettings() const;
  void SendSwitchedSettings() const;
  void ReadSettings() const;
};

}  // namespace thermui
