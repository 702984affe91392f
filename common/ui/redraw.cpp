#include "common/ui/redraw.h"

#include <QWidget>

namespace orv::TzelUtils {

void DisableRedraw(const QList<QWidget*>& controls) {
  for (QWidget* const control : controls) control->setUpdatesEnabled(false);
}

void EnableRedraw(const QList<QWidget*>& controls, bool repaint) {
  for (QWidget* const control : controls) {
    control->setUpdatesEnabled(true);
    if (repaint) control->repaint();
  }
}

}  // namespace orv::TzelUtils
