// Holds back the drawing of controls while many of their children change.
#pragma once

#include <QList>

#include "zelcommon_export.h"

class QWidget;

namespace orv::TzelUtils {

ZELCOMMON_EXPORT void DisableRedraw(const QList<QWidget*>& controls);

// With `repaint`, the controls and their children are painted immediately, otherwise when the
// program is idle.
ZELCOMMON_EXPORT void EnableRedraw(const QList<QWidget*>& controls, bool repaint);

}  // namespace orv::TzelUtils
