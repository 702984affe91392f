// Prepares a rendered picture for sending. All functions take images of 32 bits a pixel.
#pragma once

#include <QImage>

namespace orv {

class TzelColorManagementProperties;

// Returns the sum of all pixels, or 0 for a null image. The algorithm must not be changed, although
// it cannot distinguish a picture from its mirror image, because the names of pictures in the
// users' printers contain this checksum.
qint64 PictureChecksum(const QImage& image);

// Returns whether the image contains other colours than black and white.
bool HasHalftones(const QImage& image);

// Removes the pixels of the split colour from `image`, and returns the picture for the colour head.
QImage SplitPicture(QImage& image, const TzelColorManagementProperties& properties);

// Turns every pixel that is not white black, so that no halftone breaks letters and thin lines.
void MakeSolid(QImage& image);

// Returns whether the pixel `cover` hides the pixel `dot` below it. Solid pixels with the same ink
// hide nothing.
bool IsHidden(QRgb dot, QRgb cover, bool isColorPrinter);
// Makes the pixels white that `covers` hides, an image of the same size.
void LeaveOutHidden(QImage& image, const QImage& covers, bool isColorPrinter);

// Applies gamma correction and automatic levels, as far as `properties` switch them on.
void CorrectLevels(QImage& image, const TzelColorManagementProperties& properties);

}  // namespace orv
