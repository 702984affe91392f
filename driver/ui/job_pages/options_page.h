// The document sheet's first page: copies, speed, darkness, stock, unit, orientation and size.
#pragma once

#include "driver/ui/frame/page.h"
#include "driver/ui/stocks/label_fields.h"

namespace thermui {

class OptionsPage : public Page {
 public:
  explicit OptionsPage(PageData& data) : Page(data, kOptionsPage) {}

 private:
  void Init() override;
  void Apply() override;
  void OnCommand(int control, Notification notification) override;

  LabelFields Fields() const { return {Controls(), Data()}; }
  void ShiftOldDarkness();
  void HideWhatTheModelLacks();
  void FillStocksCombo();
  void ChooseStock();
  void ChangeUnit();
  void ShowOrientation();
  void StoreGap();
  void OpenPageAsDialog(int control);
};

}  // namespace thermui
