// Estimates the work of decoding a JPEG picture. A progressive file refines the picture in several
// scans, usually ten, but a small file can have thousands.
#pragma once

#include <QByteArrayView>
#include <QSize>

#include "orvdrawengr_export.h"

namespace orv {

// The limit for the pixels of a picture, each counted once for every scan.
inline constexpr int64_t kMostScannedPixels = 4'000'000'000;

// Returns the number of pixels that are decoded in all scans, or 0 when the file is no JPEG.
ORVDRAWENGR_EXPORT int64_t ScannedPixels(QByteArrayView file, QSize size);

}  // namespace orv
