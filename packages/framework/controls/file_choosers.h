// The file and folder dialogs behind the button of a TzelButtonEdit.
#pragma once

#include "packages/framework/controls/button_edit.h"

namespace orv {

// Chooses an existing file. `title` is a key; so is `filters`, which has descriptions and patterns
// in turn, with "|" between them.
ZELCOREPLUGINFRAMEWORK_EXPORT TzelButtonEdit::TBrowse FileChooser(const char* title,
                                                                  QByteArray filters);

ZELCOREPLUGINFRAMEWORK_EXPORT std::optional<QString> ChooseFolder(QWidget& window,
                                                                  const QString& present);

}  // namespace orv
