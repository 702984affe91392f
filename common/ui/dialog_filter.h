// The file types of a dialog, written as descriptions and patterns in turn: "Images
// (*.png)|*.png|...".
#pragma once

#include <QStringList>

#include "zelcommon_export.h"

namespace orv::TzelUtils {

// One entry for each type, as QFileDialog::setNameFilters takes them.
ZELCOMMON_EXPORT QStringList DialogNameFilters(const QString& filter);

}  // namespace orv::TzelUtils
