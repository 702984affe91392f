// The file and folder dialogs behind the button of a TzelButtonEdit.
#pragma once

#include "packages/framework/controls/button_edit.h"

class QFileDialog;

namespace orv {

// Chooses an existing file. `title` is a key; so is `filters`, which has descriptions and patterns
// in turn, with "|" between them.
ZELCOREPLUGINFRAMEWORK_EXPORT TzelButtonEdit::TBrowse FileChooser(const char* title,
                                                                  QByteArray filters);

// For Qt's own dialog: room for the names of the places beside the list, and icons that do not need
// the listed files to be read.
ZELCOREPLUGINFRAMEWORK_EXPORT void PrepareFileDialog(QFileDialog& dialog);

ZELCOREPLUGINFRAMEWORK_EXPORT std::optional<QString> ChooseFolder(QWidget& window,
                                                                  const QString& present);

}  // namespace orv
