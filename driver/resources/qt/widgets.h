// The widget that stands for a control.
#pragma once

#include <QDialogButtonBox>

#include "driver/resources/templates/template.h"

namespace thermui {

// Not for the kinds that only arrange others.
QWidget* MakeWidget(const templates::Control& control, QWidget* parent);

// It has the style's icon, but its text is in the driver's language and not in the program's.
QPushButton* AddStandardButton(QDialogButtonBox& box, QDialogButtonBox::StandardButton kind,
                               const char* text);

}  // namespace thermui
