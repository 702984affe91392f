// From the font name that a label stores to the installed face that stands for it.
#pragma once

#include <QFont>
#include <QRawFont>

#include "drawing/fonts/font_style.h"
#include "orvdrawengr_export.h"

namespace orv {

// The face that the font manager chooses, never one that Qt slips in for a missing one, without
// hinting. Its size is left to the caller.
ORVDRAWENGR_EXPORT QFont FontOf(const QString& name, TFontStyles styles = {});

// The same at the size at which a pixel is one unit of the font's design grid, so that outlines and
// measures come out in whole units.
ORVDRAWENGR_EXPORT QRawFont DesignFontOf(const QFont& font);

}  // namespace orv
