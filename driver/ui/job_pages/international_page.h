// The code pages of a job's printer fonts.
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
