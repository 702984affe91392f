// Finds the installed font face for the font name in a label.
#pragma once

#include <QFont>
#include <QRawFont>

#include "drawing/fonts/font_style.h"
#include "orvdrawengr_export.h"

namespace orv {

// The face that the font manager chooses, without hinting, and without Qt's own substitutes for
// missing fonts. The caller sets its size.
ORVDRAWENGR_EXPORT QFont FontOf(const QString& name, TFontStyles styles = {});

// The font at the size at which a pixel is one unit of its design grid, so that outlines and
// measures come out in whole units.
ORVDRAWENGR_EXPORT QRawFont DesignFontOf(const QFont& font);

}  // namespace orv
