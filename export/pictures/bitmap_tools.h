// What is done to a rendered picture before it is sent. All of these take images of 32 bits a
// pixel.
#pragma once

#include <QImage>

namespace orv {

class TzelColorManagementProperties;

// A plain sum of the pixels. The names of pictures on users' printers are made of it, so it has to
// stay as it is, although it cannot tell a picture from its mirror image. 0 for a null image.
qint64 PictureChecksum(const QImage& image);

// Whether it has other colours than black and white.
bool HasHalftones(const QImage& image);

// Takes what has the split colour out of `image`, and gives the picture for the colour head.
QImage SplitPicture(QImage& image, const TzelColorManagementProperties& properties);

// Makes all that is not white black, so that no halftone breaks letters and thin lines.
void MakeSolid(QImage& image);

// Whether a dot lies under another ink. The cover is a dot of what was painted above it, on a
// transparent ground. Solid dots may well lie on others of the same ink.
bool IsHidden(QRgb dot, QRgb cover, bool isColorPrinter);
// Makes white what the covers hide, which are an image of the same size.
void LeaveOutHidden(QImage& image, const QImage& covers, bool isColorPrinter);

// Gamma and automatic levels, as far as they are switched on.
void CorrectLevels(QImage& image, const TzelColorManagementProperties& properties);

}  // namespace orv
