// The page with the driver's version and the picture, texts and link from the driver's data file.
#pragma once

#include "driver/ui/frame/page.h"

namespace thermui {

// Returns the web or mail address for a link. Returns nullopt for any other link, because it comes
// from a data file and must not open a file or start a program.
std::optional<std::u16string> LinkAddress(std::string_view link);

class AboutPage : public Page {
 public:
  explicit AboutPage(PageData& data) : Page(data, data.Capability("AboutDlg"_param), 300) {}

 private:
  void Init() override;
  void Reload() override {}
  void OnCommand(int control, Notification notification) override;

  void SetPrinterNameText();
  std::string Link() const;
};

}  // namespace thermui
