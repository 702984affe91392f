// The file types of a dialog, written as descriptions and patterns in turn: "Images
// (*.png)|*.png|...".
#pragma once

#include <QStringList>

#include "zelcommon_export.h"

namespace orv::TzelUtils {

// Returns one entry for each file type, in the form for QFileDialog::setNameFilters.
ZELCOMMON_EXPORT QStringList DialogNameFilters(const QString& filter);

}  // namespace orv::TzelUtils
