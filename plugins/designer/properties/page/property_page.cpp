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
  // A tab gives the focus back to the control that had it last, even to a hidden one.
  setEnabled(false);
}

bool TPropertyPage::IsTouched() const {
  return std::ranges::any_of(Fields(), &TFormField::IsTouched);
}

}  // namespace orv
