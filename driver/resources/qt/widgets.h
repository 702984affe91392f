// Creates the widget for a control of a template.
#pragma once

#include <QDialogButtonBox>

#include "driver/resources/templates/template.h"

namespace thermui {

// Must not be called for controls that only lay out others, such as Row and Group.
QWidget* MakeWidget(const templates::Control& control, QWidget* parent);

// Adds a button such as OK to a dialog. It has the icon of Qt's style, but its text is in the
// driver's language, not the program's.
QPushButton* AddStandardButton(QDialogButtonBox& box, QDialogButtonBox::StandardButton kind,
                               const char* text);

}  // namespace thermui
