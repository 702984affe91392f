#include "plugins/designer/base/base_dialog.h"

#include <QLayout>

#include "plugins/designer/base/designer_context.h"

namespace orv {

TfrmBaseDialog::TfrmBaseDialog(const char* name, const char* caption, QWidget* parent)
    : TzelOKCancelForm(name, caption, parent ? parent->window() : nullptr) {
  GetjvFormStorage().AppStorage = DesignerContext().IniFileStorage;
}

void TfrmBaseDialog::UseFixedSize() {
  layout()->setSizeConstraint(QLayout::SetFixedSize);
}

}  // namespace orv
