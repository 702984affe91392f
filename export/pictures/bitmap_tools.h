// What is done to a rendered picture before it is sent. All of these take images of 32 bits a
// pixel.
#pragma once

#include <QImage>

namespace orv {

class TzelColorManagementProperties;

// A plain sum of the pixels. The names of pictures on users' printers are made of it, so it has to
// stay as it is, although it cannot tell a picture from its mirror image. 0 for a null image.
qint64 PictureChecksum(const QImage& image);

// Takes what has the split colour out of `image`, and gives the picture for the colour head.
QImage SplitPicture(QImage& image, const TzelColorManagementProperties& properties);

// Makes all that is not white black, so that no halftone breaks letters and thin lines.
void MakeSolid(QImage& image);

// Gamma and automatic levels, as far as they are switched on.
void CorrectLevels(QImage& image, const TzelColorManagementProperties& properties);

}  // namespace orv
