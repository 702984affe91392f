// The Options window of family 227, and the printer checks of family 220.
#pragma once

#include "driver/ui/setup_bindings/setup_window.h"

namespace thermui {

// Sends settings for the printer's two serial interfaces at once; stores nothing in the DEVMODE.
class SerialSetupDialog : public SetupWindow {
 public:
  explicit SerialSetupDialog(PageData& data) : SetupWindow(data, 277) {}

 private:
  void Init() override;
  void OnCommand(int control, Notification) override;
};

class PrinterChecksDialog : public SetupWindow {
 public:
  explicit PrinterChecksDialog(PageData& data) : SetupWindow(data, 370) {}

 private:
  void Init() override;
  void Apply() override;
  void OnCommand(int, Notification) override { Enable({146, 147}, IsChecked(145)); }
};

}  // namespace thermui
