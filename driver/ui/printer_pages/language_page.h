// The page that sets the language of the driver's windows. It applies to all printers of the
// driver, from the next sheet on.
#pragma once

#include "driver/ui/frame/page.h"

namespace thermui {

class LanguagePage : public Page {
 public:
  explicit LanguagePage(PageData& data) : Page(data, kLanguagePage) {}

 private:
  void Init() override;
  void Apply() override;

  int FWritten = 0;
};

}  // namespace thermui
