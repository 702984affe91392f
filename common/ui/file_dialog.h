// Common settings of all file dialogs in the desktop programs.
#pragma once

#include <QString>

#include "zelcommon_export.h"

class QFileDialog;
class QWidget;

namespace orv {

// Improves Qt's own dialog: it gets more room for the names of places and for the columns with
// sizes and dates, and icons for which the listed files need not be read.
ZELCOMMON_EXPORT void PrepareFileDialog(QFileDialog& dialog);

// Chooses an existing file; empty when the user cancels. `start` is a file or a folder. `filters`
// has descriptions and patterns in turn, with "|" between them.
ZELCOMMON_EXPORT QString AskForFile(QWidget* parent, const QString& title, const QString& start,
                                    const QString& filters = {});

}  // namespace orv
