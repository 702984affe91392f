// The page with the switches that apply to all jobs of a printer. They are stored when the user
// leaves the page.
#pragma once

#include "driver/ui/frame/page.h"

namespace thermui {

class PrinterSettingsPage : public Page {
 public:
  explicit PrinterSettingsPage(PageData& data) : Page(data, 110) {}

 private:
  void Init() override;
  void Apply() override;
  void OnCommand(int control, Notification notification) override;

  int32_t StoredOrModel(const char* name) const;
  void EnableZeroCount();
};

}  // namespace thermui
