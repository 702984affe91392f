#include "packages/framework/binder/align_captions.h"

#include <QFormLayout>
#include <QWidget>

namespace orv {

void AlignCaptions(QWidget& window) {
  QWidgetList captions;
  int width = 0;
  for (const QFormLayout* const form : window.findChildren<QFormLayout*>()) {
    for (int row = 0; row < form->rowCount(); ++row) {
      const QLayoutItem* const item = form->itemAt(row, QFormLayout::LabelRole);
      if (!item || !item->widget()) continue;
      captions += item->widget();
      width = std::max(width, item->widget()->sizeHint().width());
    }
  }
  for (QWidget* const caption : captions) caption->setMinimumWidth(width);
}

}  // namespace orv
