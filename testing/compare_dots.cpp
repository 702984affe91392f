#include "testing/compare_dots.h"

#include <QDir>
#include <QPainter>
#include <set>
#include <span>

namespace orv::testing {
namespace {

constexpr int kMostStrayDots = 16;

// Returns the picture on a white background that is at least as large as `size`.
QImage Enlarged(const QImage& picture, QSize size) {
  QImage enlarged(size.expandedTo(picture.size()), QImage::Format_RGB32);
  enlarged.fill(Qt::white);
  QPainter(&enlarged).drawImage(0, 0, picture);
  return enlarged;
}

std::span<const QRgb> RowOf(const QImage& picture, int y) {
  return {reinterpret_cast<const QRgb*>(picture.constScanLine(y)), size_t(picture.width())};
}

// The distance from each dot to the nearest dot of a colour, in steps to one of the eight
// neighbours.
class DistanceMap {
 public:
  DistanceMap(const QImage& picture, QRgb color)
      : FWidth(picture.width() + 2), FDistances(size_t(FWidth) * (picture.height() + 2), kFar) {
    for (int y = 0; y < picture.height(); ++y) {
      const std::span row = RowOf(picture, y);
      for (int x = 0; x < picture.width(); ++x)
        if (row[x] == color) FDistances[IndexOf(x, y)] = 0;
    }
    // The first pass spreads distances from above and from the left, the second from below and from
    // the right.
    const int steps[] = {-FWidth - 1, -FWidth, -FWidth + 1, -1};
    const int first = int(IndexOf(0, 0));
    const int last = int(IndexOf(picture.width() - 1, picture.height() - 1));
    for (int i = first; i <= last; ++i)
      for (const int step : steps) Shorten(i, i + step);
    for (int i = last; i >= first; --i)
      for (const int step : steps) Shorten(i, i - step);
  }

  int At(int x, int y) const { return FDistances[IndexOf(x, y)]; }

 private:
  static constexpr int kFar = 1 << 20;

  size_t IndexOf(int x, int y) const { return size_t(y + 1) * FWidth + x + 1; }
  void Shorten(int dot, int neighbour) {
    FDistances[dot] = std::min(FDistances[dot], FDistances[neighbour] + 1);
  }

  int FWidth;  // including a border on each side
  std::vector<int> FDistances;
};

std::set<QRgb> ColorsOf(const QImage& picture) {
  std::set<QRgb> colors;
  for (int y = 0; y < picture.height(); ++y) {
    const std::span row = RowOf(picture, y);
    colors.insert(row.begin(), row.end());
  }
  return colors;
}

void AddDifferences(const QImage& picture, const QImage& other, std::vector<DotDifference>& all) {
  const int farthest = std::max(picture.width(), picture.height());
  for (const QRgb color : ColorsOf(picture)) {
    const DistanceMap distances(other, color);
    for (int y = 0; y < picture.height(); ++y) {
      const std::span row = RowOf(picture, y);
      for (int x = 0; x < picture.width(); ++x) {
        if (row[x] == color && distances.At(x, y) > 0)
          all.push_back({std::min(distances.At(x, y), farthest), {x, y}});
      }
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

DotDifference GreatestDifference(const QImage& printed, const QImage& expected) {
  const QImage a = Enlarged(printed, expected.size());
  const QImage b = Enlarged(expected, printed.size());
  std::vector<DotDifference> all;
  AddDifferences(a, b, all);
  AddDifferences(b, a, all);
  if (all.size() <= kMostStrayDots) return {};
  std::ranges::nth_element(all, all.begin() + kMostStrayDots, std::greater(),
                           &DotDifference::Distance);
  return all[kMostStrayDots];
}

::testing::AssertionResult AgreeWithinADot(const QImage& printed, const QImage& expected) {
  SaveIfWanted(printed, expected);
  const QSize difference = printed.size() - expected.size();
  if (std::abs(difference.width()) > 1 || std::abs(difference.height()) > 1) {
    return ::testing::AssertionFailure()
           << "the sizes differ by " << difference.width() << " x " << difference.height();
  }
  const auto [distance, place] = GreatestDifference(printed, expected);
  if (distance <= 1) return ::testing::AssertionSuccess();
  return ::testing::AssertionFailure()
         << "dots are " << distance << " dots astray, as at " << place.x() << ", " << place.y();
}

double ShareOf(QColor color, const QImage& picture, const QRect& area) {
  int count = 0;
  for (int y = area.top(); y <= area.bottom(); ++y)
    for (int x = area.left(); x <= area.right(); ++x) count += picture.pixel(x, y) == color.rgb();
  return double(count) / (area.width() * area.height());
}

}  // namespace orv::testing
