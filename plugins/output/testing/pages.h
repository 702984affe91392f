// Checks finished pages with independent programs and libraries.
#pragma once

#include <gtest/gtest.h>

#include <QImage>
#include <filesystem>

namespace orv::testing {

struct TPage {
  QImage Dots;
  int DotsPerInch = 300;

  // Returns the colour at a point. All lengths here are in millimetres.
  QColor ColorAt(QPointF point) const;
  // Returns the bounds of all dark pixels in the area, empty if there are none.
  QRectF InkIn(const QRectF& area = {0, 0, 1000, 1000}) const;
  // Reads the barcode with ZXing. `format` is ZXing's name. Returns an empty text when none is
  // found.
  std::string Barcode(const std::string& format) const;
  TPage Part(const QRectF& area) const;
  // Returns the page, rotated clockwise by 90 degrees.
  TPage Turned() const { return {Dots.transformed(QTransform().rotate(90)), DotsPerInch}; }
};

// Return the pages of a PDF file. Both functions throw when poppler or qpdf report an error in the
// file.
std::vector<TPage> PagesOf(const std::filesystem::path& pdf, int dotsPerInch = 300);
// Returns the pages as CUPS would print them on a black-and-white printer.
std::vector<TPage> PrintedPagesOf(const std::filesystem::path& pdf, int dotsPerInch);
// Returns the value of a line in pdfinfo's output, such as "Subject".
QString PdfInfo(const std::filesystem::path& pdf, const QString& key);
QSizeF PageSizeOf(const std::filesystem::path& pdf);

// Succeeds when each edge is within 0.2 mm of the expected one.
::testing::AssertionResult LiesAt(const QRectF& found, const QRectF& expected);

}  // namespace orv::testing
