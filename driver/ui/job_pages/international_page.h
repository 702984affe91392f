// The page that selects the code pages for the printer's fonts in a job.
#pragma once

#include "driver/ui/frame/page.h"

namespace thermui {

class InternationalPage : public Page {
 public:
  explicit InternationalPage(PageData& data) : Page(data, kInternationalPage) {}

 private:
  void Init() override;
  void Apply() override;
};

}  // namespace thermui
