// Estimates the work of decoding a picture file. A small one can keep Qt busy for minutes:
// - A progressive JPEG refines the picture in several scans, usually ten, but can have thousands.
// - Qt walks through all texts and profiles of a JPEG to add another one.
// - The packed texts and profiles of a PNG, also of one in an icon, can fill gigabytes.
// - An MNG can contain an endless loop. It is always too much work, because the program does not
//   offer this format. Such a file only gets here under another name.
#pragma once

#include <QByteArrayView>

#include "orvdrawengr_export.h"

namespace orv {

// Qt does so much work in some seconds.
inline constexpr int64_t kMostDecodingWork = 4'000'000'000;

// Returns the work that the pixels of a JPEG, and the texts and profiles of any picture, make. Call
// it before QImageReader::size, which reads these texts.
ORVDRAWENGR_EXPORT int64_t DecodingWork(QByteArrayView file);

}  // namespace orv
