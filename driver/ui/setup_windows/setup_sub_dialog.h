// The windows Options, Other and Colors, and further ones whose controls are mostly handled by the
// binding tables.
#pragma once

#include "driver/resources/interface/setup_controls.h"
#include "driver/ui/setup_bindings/setup_window.h"

namespace thermui {

class SetupSubDialog : public SetupWindow {
 public:
  using SetupWindow::SetupWindow;

 private:
  void Init() override;
  void Apply() override;
  void OnCommand(int control, Notification notification) override;

  bool HasColors() const { return TemplateNumber() == kIndustrialColors; }
  bool HasDelimiters() const { return IsOneOf(Family(), 201, 203, 231, 508); }
  void InitDelimiters() const;
  void InitApplicator() const;
  void EnableApplicatorGroups() const;
  void InitRfidReader() const;
  void OnFamilyCommand(int control);
  void SendTemplateCommand(int control) const;
  void SendPeripheralCommand() const;
};

}  // namespace thermui
