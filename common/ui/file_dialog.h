// What all file dialogs of the desktop side share.
#pragma once

#include <QString>

#include "zelcommon_export.h"

class QFileDialog;
class QWidget;

namespace orv {

// Improves Qt's own dialog: it gets room for the names of the places beside the list and for the
// columns of sizes and dates, and icons that do not need the listed files to be read.
ZELCOMMON_EXPORT void PrepareFileDialog(QFileDialog& dialog);

// Chooses an existing file; empty when the user cancels. `start` is a file or a folder. `filters`
// has descriptions and patterns in turn, with "|" between them.
ZELCOMMON_EXPORT QString AskForFile(QWidget* parent, const QString& title, const QString& start,
                                    const QString& filters = {});

}  // namespace orv
