#include "plugins/designer/properties/page/property_page.h"

namespace orv {

void TPropertyPage::Open(TEditSession& session, TZWDeShapeBase& object) {
  FSession = &session;
  setEnabled(true);
  Load(object);
}

void TPropertyPage::Close() {
  if (IsOpen()) Unload();
  FSession = nullptr;
  // The page is disabled, because a tab would otherwise give the focus back to its last control,
  // even if that is hidden.
  setEnabled(false);
}

bool TPropertyPage::IsTouched() const {
  return std::ranges::any_of(Fields(), &TFormField::IsTouched);
}

}  // namespace orv
