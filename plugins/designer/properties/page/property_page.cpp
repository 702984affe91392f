#include "plugins/designer/properties/page/property_page.h"

namespace orv {

void TPropertyPage::Open(TEditSession& session, TZWDeShapeBase& object) {
  FSession = &session;
  Load(object);
}

void TPropertyPage::Close() {
  if (IsOpen()) Unload();
  FSession = nullptr;
}

bool TPropertyPage::IsTouched() const {
  return std::ranges::any_of(Fields(), &TFormField::IsTouched);
}

}  // namespace orv
