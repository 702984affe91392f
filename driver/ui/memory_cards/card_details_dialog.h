// Shows the fonts and graphics that the image of a memory card lists.
#pragma once

#include "driver/ui/frame/page.h"

namespace thermui {

class CardDetailsDialog : public Page {
 public:
  CardDetailsDialog(PageData& data, std::string_view cardName);

 private:
  void Init() override;
  void OnCommand(int control, Notification notification) override;

  std::string Value(std::string_view section, std::string_view key) const;
  void FillList(int list, std::string_view prefix) const;
  std::u16string DownloadText(std::string_view section) const;
  void ShowFont() const;
  void ShowGraphic() const;

  const std::string FImage;
};

}  // namespace thermui
