// The page that sets how shades of grey are converted to dots.
#pragma once

#include "driver/ui/frame/page.h"

namespace thermui {

class DitheringPage : public Page {
 public:
  explicit DitheringPage(PageData& data) : Page(data, 132) {}

 private:
  void Init() override;
  void Apply() override;
  void OnCommand(int, Notification) override { ShowPreview(); }
  void ShowPreview();
};

}  // namespace thermui
