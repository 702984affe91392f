// Makes images smaller without losing thin dark lines, such as those of codes and drawings.
#pragma once

#include <QImage>

#include "orvdrawengr_export.h"

namespace orv {

// Each pixel has the colour bits that all the pixels behind it share. An image that is smaller than
// the size in a direction stays as it is there.
ORVDRAWENGR_EXPORT QImage ShrinkKeepingBlack(const QImage& image, QSize size);

}  // namespace orv
