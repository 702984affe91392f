// The user's options for an export to PDF.
#pragma once

#include "drawing/colors/color.h"

namespace orv {

enum class TPdfPage { Layout, A4, A3 };
enum class TPdfQuality { Highest, Standard, Low };

struct TPdfOptions {
  TPdfPage Page = TPdfPage::Layout;
  TColor BrushColor = clWhite;
  TPdfQuality Quality = TPdfQuality::Standard;
  bool PrintBackground = false;

  // The resolution of pictures and barcodes, in dots per inch.
  int ImageResolution() const { return Quality == TPdfQuality::Highest ? 1200 : 600; }
  // Shapes other than pictures and barcodes are rounded to a screen pixel divided by this number.
  int TextOverSampling() const { return Quality == TPdfQuality::Highest ? 10 : 5; }
  int JpegQuality() const {
    constexpr int kByQuality[] = {100, 80, 50};
    return kByQuality[static_cast<int>(Quality)];
  }
};

}  // namespace orv
