// The dialog with set-up and maintenance commands that are sent to the printer at once, not with a
// job. It never changes the DEVMODE.
#pragma once

#include "driver/ui/setup_bindings/setup_window.h"

namespace thermui {

class ImmediateCommandsDialog : public SetupWindow {
 public:
  using SetupWindow::SetupWindow;

 private:
  void Init() override;
  void OnCommand(int control, Notification notification) override;

  bool SpeaksInFrames() const { return IsOneOf(Family(), 206, 223); }
  void InitFramedCommands() const;
  bool AnyChecked(ControlList radios) const { return CheckedRadio(Controls(), radios, -1) >= 0; }
  void SendFramedCommand(int control) const;
  void SendLanguageCommand(int control) const;
  std::string InterfaceFrame() const;
  std::string SettingFrames() const;
  std::string SerialSettings() const;
  std::string LabelDimensions() const;
  std::string KdConfiguration() const;
};

}  // namespace thermui
