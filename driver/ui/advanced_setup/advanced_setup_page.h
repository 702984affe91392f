// The page "Advanced Setup" with the printer's media, cutter and mode settings. The number of its
// template is the model's family.
#pragma once

#include "driver/ui/setup_bindings/setup_window.h"

namespace thermui {

class AdvancedSetupPage : public SetupWindow {
 public:
  explicit AdvancedSetupPage(PageData& data) : SetupWindow(data, data.Family(), data.Family()) {}

 private:
  void Init() override;
  void Apply() override;
  void OnCommand(int control, Notification) override;

  void OpenWindow(int control);
  void ShowSetupOptionsDialog();
  void ShowExtraWindow();
  void ApplyAndShowPrinterSetup(int control);
  void TalkToPrinter(int control);
  void StartOutsideProgram(int control) const;

  template <typename Dialog, typename... Arguments>
  void Run(Arguments... arguments) const {
    Dialog(Data(), arguments...).ShowModal(Controls());
  }
};

}  // namespace thermui
