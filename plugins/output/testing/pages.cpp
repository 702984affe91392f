#include "plugins/output/testing/pages.h"

#include <cups/raster.h>

#include <QDebug>
#include <QDir>
#include <QRegularExpression>

#include "barcode/testing/symbol_reader.h"
#include "base/testing/shell.h"
#include "base/testing/temporary_root.h"

namespace orv::testing {
namespace {

using base::testing::RunShell;

std::string Quoted(const std::filesystem::path& file) {
  return '\'' + file.string() + '\'';
}

QTransform ToDots(const TPage& page) {
  return QTransform::fromScale(page.DotsPerInch / 25.4, page.DotsPerInch / 25.4);
}

QRect DotsOf(const TPage& page, const QRectF& area) {
  return ToDots(page).mapRect(area).toRect() & page.Dots.rect();
}

QImage ReadPage(cups_raster_t& pages, const cups_page_header2_t& page) {
  QImage dots(page.cupsWidth, page.cupsHeight, QImage::Format_Mono);
  dots.setColorTable({qRgb(255, 255, 255), qRgb(0, 0, 0)});
  std::vector<uint8_t> row(page.cupsBytesPerLine);
  for (int y = 0; y < dots.height(); ++y) {
    cupsRasterReadPixels(&pages, row.data(), page.cupsBytesPerLine);
    std::copy_n(row.data(), std::min<size_t>(row.size(), dots.bytesPerLine()), dots.scanLine(y));
  }
  return dots;
}

}  // namespace

QColor TPage::ColorAt(QPointF point) const {
  return Dots.pixelColor(ToDots(*this).map(point).toPoint());
}

QRectF TPage::InkIn(const QRectF& area) const {
  const QRect dots = DotsOf(*this, area);
  QRect ink;
  for (int y = dots.top(); y <= dots.bottom(); ++y)
    for (int x = dots.left(); x <= dots.right(); ++x)
      if (qGray(Dots.pixel(x, y)) < 128) ink |= QRect(x, y, 1, 1);
  return ToDots(*this).inverted().mapRect(QRectF(ink));
}

TPage TPage::Part(const QRectF& area) const {
  return {Dots.copy(DotsOf(*this, area)), DotsPerInch};
}

std::string TPage::Barcode(const std::string& format) const {
  barq::testing::SymbolImage image(Dots.width(), Dots.height());
  for (int y = 0; y < Dots.height(); ++y)
    for (int x = 0; x < Dots.width(); ++x) image.Fill(x, y, 1, 1, qGray(Dots.pixel(x, y)));
  const auto symbol = barq::testing::ReadWithZXing(image, format);
  return symbol ? symbol->Text : "";
}

std::vector<TPage> PagesOf(const std::filesystem::path& pdf, int dotsPerInch) {
  const base::testing::TemporaryFolder folder;
  RunShell("qpdf --check " + Quoted(pdf));
  RunShell("pdftoppm -r " + std::to_string(dotsPerInch) + ' ' + Quoted(pdf) + ' ' +
           Quoted(folder / "page"));
  std::vector<TPage> pages;
  for (const QFileInfo& file : QDir(folder.Path()).entryInfoList(QDir::Files, QDir::Name))
    pages.push_back({QImage(file.filePath()), dotsPerInch});
  return pages;
}

std::vector<TPage> PrintedPagesOf(const std::filesystem::path& pdf, int dotsPerInch) {
  const base::testing::TemporaryFolder folder;
  RunShell("gs -q -dBATCH -dNOPAUSE -dNOINTERPOLATE -sDEVICE=cups -r" +
           std::to_string(dotsPerInch) + " -o " + Quoted(folder / "dots") + ' ' + Quoted(pdf));
  QFile file(folder / "dots");
  if (!file.open(QIODevice::ReadOnly)) throw std::runtime_error("Ghostscript has drawn nothing");
  const std::unique_ptr<cups_raster_t, void (*)(cups_raster_t*)> raster(
      cupsRasterOpen(file.handle(), CUPS_RASTER_READ), cupsRasterClose);
  std::vector<TPage> pages;
  for (cups_page_header2_t page; cupsRasterReadHeader2(raster.get(), &page);)
    pages.push_back({ReadPage(*raster, page), dotsPerInch});
  return pages;
}

QString PdfInfo(const std::filesystem::path& pdf, const QString& key) {
  const QString lines = QString::fromStdString(RunShell("pdfinfo -enc UTF-8 " + Quoted(pdf)));
  const QRegularExpression line("^" + key + ": *(.*)$", QRegularExpression::MultilineOption);
  return line.match(lines).captured(1);
}

QSizeF PageSizeOf(const std::filesystem::path& pdf) {
  const QStringList words = PdfInfo(pdf, "Page size").split(' ');  // "595 x 842 pts"
  return QSizeF(words.value(0).toDouble(), words.value(2).toDouble()) * 25.4 / 72;
}

::testing::AssertionResult LiesAt(const QRectF& found, const QRectF& expected) {
  const double worst =
      std::max({qAbs(found.left() - expected.left()), qAbs(found.top() - expected.top()),
                qAbs(found.right() - expected.right()), qAbs(found.bottom() - expected.bottom())});
  if (worst <= 0.2) return ::testing::AssertionSuccess();
  return ::testing::AssertionFailure() << QDebug::toString(found).toStdString() << " should be "
                                       << QDebug::toString(expected).toStdString();
}

}  // namespace orv::testing
