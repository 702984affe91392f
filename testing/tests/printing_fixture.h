// Paints the same content on a printer and on an image, to compare them.
#pragma once

#include <gtest/gtest.h>

#include <QPainter>
#include <functional>
#include <optional>

#include "base/testing/temporary_root.h"
#include "common/printers/driver_printer/driver_printer.h"
#include "driver/modeldb/parameters/vocabulary.h"
#include "testing/compare_dots.h"
#include "testing/test_printer.h"

namespace orv::testing {

using namespace thermdrv;
using Painting = std::function<void(QPainter&)>;

class Printing : public ::testing::Test {
 protected:
  // Installs the printer for labels of 50 x 40 mm.
  void Install(const std::string& model = "ORVT104300", const std::string& dataFile = {}) {
    FPrinter.emplace(model, PrinterSettings{{"PageWidth"_param, 500}, {"PageHeight"_param, 400}},
                     dataFile);
  }

  PrintedLabel Print(const Painting& paint, const PrinterSettings& settings = {}) {
    TDriverPrinter printer(FPrinter->Name(), FPrinter->DevMode(settings));
    QPainter painter;
    if (!painter.begin(&printer)) throw std::runtime_error(printer.ErrorText().toStdString());
    FPageSize = {printer.width(), printer.height()};
    paint(painter);
    EXPECT_TRUE(painter.end()) << printer.ErrorText().toStdString();
    return FPrinter->TakeLabels().at(0);
  }

  // Paints without antialiasing, on an image with the size of the last printed page.
  QImage PaintImage(const Painting& paint) const {
    QImage image(FPageSize, QImage::Format_RGB32);
    image.fill(Qt::white);
    QPainter painter(&image);
    painter.setRenderHint(QPainter::TextAntialiasing, false);
    paint(painter);
    return image;
  }

  ::testing::AssertionResult PrintsAsPainted(const Painting& paint) {
    const QImage printed = Print(paint).Dots;
    return AgreeWithinADot(printed, PaintImage(paint));
  }

  const base::testing::TemporaryRoot FRoot;
  std::optional<TestPrinter> FPrinter;
  QSize FPageSize;
};

inline QFont FontOf(const QString& family, int pixelSize) {
  QFont font(family);
  font.setPixelSize(pixelSize);
  font.setHintingPreference(QFont::PreferNoHinting);
  font.setStyleStrategy(QFont::NoAntialias);
  return font;
}

}  // namespace orv::testing
