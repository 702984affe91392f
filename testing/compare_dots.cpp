#include "testing/compare_dots.h"

#include <QDir>

namespace orv::testing {
namespace {

constexpr int kMostStrayDots = 16;

QRgb ColorAt(const QImage& picture, QPoint dot) {
  return picture.valid(dot) ? reinterpret_cast<const QRgb*>(picture.constScanLine(dot.y()))[dot.x()]
                            : qRgb(255, 255, 255);
}

void AddStrayDots(const QImage& picture, const QImage& other, QList<QPoint>& strays) {
  static constexpr QPoint kNear[] = {{0, 0}, {-1, 0},  {1, 0},  {0, -1}, {0, 1},
                                     {1, 1}, {-1, -1}, {1, -1}, {-1, 1}};
  for (QPoint dot; dot.y() < picture.height(); dot = {0, dot.y() + 1}) {
    for (; dot.x() < picture.width(); ++dot.rx()) {
      const QRgb color = ColorAt(picture, dot);
      if (std::ranges::none_of(kNear,
                               [&](QPoint step) { return ColorAt(other, dot + step) == color; }))
        strays += dot;
    }
  }
}

void SaveIfWanted(const QImage& printed, const QImage& expected) {
  static int count = 0;
  const QString folder = qEnvironmentVariable("ORV_TEST_PICTURES");
  if (folder.isEmpty()) return;
  const QString name =
      QString(::testing::UnitTest::GetInstance()->current_test_info()->name()).replace('/', '_') +
      QString("-%1-").arg(++count);
  printed.save(QDir(folder).filePath(name + "printed.png"));
  expected.save(QDir(folder).filePath(name + "expected.png"));
}

}  // namespace

::testing::AssertionResult AgreeWithinADot(const QImage& printed, const QImage& expected) {
  SaveIfWanted(printed, expected);
  const QSize difference = printed.size() - expected.size();
  if (std::abs(difference.width()) > 1 || std::abs(difference.height()) > 1) {
    return ::testing::AssertionFailure()
           << "the sizes differ by " << difference.width() << " x " << difference.height();
  }
  const QImage a = printed.convertToFormat(QImage::Format_RGB32);
  const QImage b = expected.convertToFormat(QImage::Format_RGB32);
  QList<QPoint> strays;
  AddStrayDots(a, b, strays);
  AddStrayDots(b, a, strays);
  if (strays.size() <= kMostStrayDots) return ::testing::AssertionSuccess();
  const QPoint dot = strays.front();
  return ::testing::AssertionFailure()
         << strays.size() << " dots are astray: at " << dot.x() << ", " << dot.y()
         << " the label is " << QColor(ColorAt(a, dot)).name().toStdString() << " and should be "
         << QColor(ColorAt(b, dot)).name().toStdString();
}

double ShareOf(QColor color, const QImage& picture, const QRect& area) {
  int count = 0;
  for (int y = area.top(); y <= area.bottom(); ++y)
    for (int x = area.left(); x <= area.right(); ++x) count += picture.pixel(x, y) == color.rgb();
  return double(count) / (area.width() * area.height());
}

}  // namespace orv::testing
