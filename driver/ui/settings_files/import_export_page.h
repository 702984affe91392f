// The page that saves a printer's settings to a file and loads them into another printer of the
// same family.
#pragma once

#include "driver/ui/frame/page.h"

namespace thermui {

class ImportExportPage : public Page {
 public:
  explicit ImportExportPage(PageData& data) : Page(data, 133) {}

 private:
  void Init() override {}
  void OnCommand(int control, Notification notification) override;

  void Export(const std::string& file);
  void Import(const std::string& file);
};

}  // namespace thermui
