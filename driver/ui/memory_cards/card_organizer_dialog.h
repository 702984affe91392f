// Installs, updates and deletes the images of memory cards. Files change at once, not with the
// sheet's OK.
#pragma once

#include "driver/ui/frame/page.h"

namespace thermui {

class CardOrganizerDialog : public Page {
 public:
  explicit CardOrganizerDialog(PageData& data) : Page(data, 111) {}

 private:
  void Init() override { FillCards({}); }
  void OnCommand(int control, Notification notification) override;

  std::string SelectedCard() const;
  void FillCards(std::string_view selected) const;
  void ShowSelectedCard() const;
  void ChooseAndInstall() const;
  void Install(const std::string& source) const;
  void Uninstall(const std::string& name) const;
};

}  // namespace thermui
