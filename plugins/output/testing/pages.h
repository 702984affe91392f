// Looks at finished pages with programs and readers that are not ours.
#pragma once

#include <gtest/gtest.h>

#include <QImage>
#include <filesystem>

namespace orv::testing {

struct TPage {
  QImage Dots;
  int DotsPerInch = 300;

  // All lengths are millimetres.
  QColor ColorAt(QPointF point) const;
  // The box around all that is dark within the area; empty for nothing.
  QRectF InkIn(const QRectF& area = {0, 0, 1000, 1000}) const;
  // What ZXing reads, by its name of the format; empty for nothing.
  std::string Barcode(const std::string& format) const;
  TPage Part(const QRectF& area) const;
  // Clockwise by a quarter.
  TPage Turned() const { return {Dots.transformed(QTransform().rotate(90)), DotsPerInch}; }
};

// These throw when poppler or qpdf find fault with the file.
std::vector<TPage> PagesOf(const std::filesystem::path& pdf, int dotsPerInch = 300);
// The dots that CUPS makes of the file for a black printer.
std::vector<TPage> PrintedPagesOf(const std::filesystem::path& pdf, int dotsPerInch);
// A line of pdfinfo, such as "Subject".
QString PdfInfo(const std::filesystem::path& pdf, const QString& key);
QSizeF PageSizeOf(const std::filesystem::path& pdf);

// Each edge within 0.2 mm.
::testing::AssertionResult LiesAt(const QRectF& found, const QRectF& expected);

}  // namespace orv::testing
