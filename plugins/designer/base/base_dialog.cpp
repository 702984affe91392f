#include "plugins/designer/base/base_dialog.h"

#include <QBoxLayout>

#include "plugins/designer/base/designer_context.h"

namespace orv {

TfrmBaseDialog::TfrmBaseDialog(const char* name, const char* caption, QWidget* parent)
    : TzelOKCancelForm(name, caption, parent ? parent->window() : nullptr) {
  GetjvFormStorage().AppStorage = DesignerContext().IniFileStorage;
}

void TfrmBaseDialog::UseFixedSize() {
  // Leaves enough room for the title between the icon and the buttons of the title bar.
  const QFontMetrics metrics = fontMetrics();
  Content().addStrut(metrics.horizontalAdvance(windowTitle()) + 10 * metrics.height());
  layout()->setSizeConstraint(QLayout::SetFixedSize);
}

}  // namespace orv
