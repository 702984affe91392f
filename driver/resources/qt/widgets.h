// The widget that stands for a control.
#pragma once

#include <QWidget>

#include "driver/resources/templates/template.h"

namespace thermui {

// Not for the kinds that only arrange others.
QWidget* MakeWidget(const templates::Control& control, QWidget* parent);

}  // namespace thermui
