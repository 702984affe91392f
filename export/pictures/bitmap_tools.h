// Prepares a rendered picture for sending. All functions take images of 32 bits a pixel.
#pragma once

#include <QImage>

namespace orv {

class TzelColorManagementProperties;

// A plain sum of the pixels. The names of pictures on users' printers are made of it, so it has to
// stay as it is, although it cannot tell a picture from its mirror image. 0 for a null image.
qint64 PictureChecksum(const QImage& image);

// Whether the image has other colours than black and white.
bool HasHalftones(const QImage& image);

// Removes the pixels of the split colour from `image`, and returns the picture for the colour head.
QImage SplitPicture(QImage& image, const TzelColorManagementProperties& properties);

// Turns every pixel that is not white black, so that no halftone breaks letters and thin lines.
void MakeSolid(QImage& image);

// Whether `cover`, a pixel of what was painted above on a transparent ground, hides `dot`. Solid
// dots of the same ink hide nothing.
bool IsHidden(QRgb dot, QRgb cover, bool isColorPrinter);
// Makes the pixels white that `covers` hides, an image of the same size.
void LeaveOutHidden(QImage& image, const QImage& covers, bool isColorPrinter);

// Applies gamma correction and automatic levels, as far as `properties` switch them on.
void CorrectLevels(QImage& image, const TzelColorManagementProperties& properties);

}  // namespace orv
