// The placeholder for pictures that cannot be shown.
#pragma once

#include <QImage>

#include "orvdrawengr_export.h"

namespace orv {

ORVDRAWENGR_EXPORT const QImage& EmptyPicture();

}  // namespace orv
