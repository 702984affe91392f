// The file and folder dialogs behind the button of a TzelButtonEdit.
#pragma once

#include "packages/framework/controls/button_edit.h"

namespace orv {

// Returns a function that lets the user choose an existing file. `title` and `filters` are
// translation keys. `filters` contains alternating descriptions and patterns, separated by "|".
ZELCOREPLUGINFRAMEWORK_EXPORT TzelButtonEdit::TBrowse FileChooser(const char* title,
                                                                  QByteArray filters);

ZELCOREPLUGINFRAMEWORK_EXPORT std::optional<QString> ChooseFolder(QWidget& window,
                                                                  const QString& present);

}  // namespace orv
