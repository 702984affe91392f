// The page for the user's custom commands at the start and end of document and page. It shows the
// commands of one position at a time.
#pragma once

#include "driver/ui/frame/page.h"

namespace thermui {

class CustomCommandsPage : public Page {
 public:
  explicit CustomCommandsPage(PageData& data) : Page(data, kCustomCommandsPage) {}

 private:
  void Init() override;
  void Apply() override;
  void OnCommand(int control, Notification notification) override;

  int FPosition = 0;
};

}  // namespace thermui
