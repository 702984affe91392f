#include "drawing/pictures/vectors/converted/hpgl_reader.h"

#include <QRegularExpression>
#include <QXmlStreamReader>

#include "drawing/pictures/vectors/converted/converter.h"
#include "drawing/pictures/vectors/lines/line_art.h"

namespace orv {
namespace {

// hp2xx writes coordinates in points and widths in millimetres.
constexpr double kPointsPerMm = 72 / 25.4;
// The pens of a plotter are made for large sheets and would be too thick on a label.
constexpr double kLineWeightScale = 0.1;

// Checks the file, because hp2xx finds instructions in any text and reports success.
bool IsHpgl(const QByteArray& file) {
  static const QRegularExpression kEntersHpgl(R"(\e%-?\d*B|ENTER LANGUAGE *= *HPGL)");
  static const QRegularExpression kStartsWithInstruction(
      R"(^(?:\e\..[\d;]*:?|\eE|[\s;\x00\x03])*+(?:(?:[A-Z]{2}\s*){1,4}[-+;\d"]|[a-z]{2};))");
  constexpr qsizetype kHeadBytes = 64 * 1024;
  const QString head = QString::fromLatin1(file.left(kHeadBytes));
  return head.contains(kStartsWithInstruction) || head.contains(kEntersHpgl);
}

// Parses a style such as "stroke:rgb(0,0,0); fill:none; stroke-width:0.1mm".
TMark PenOf(const QString& style) {
  static const QRegularExpression kStyle(R"(rgb\((\d+),(\d+),(\d+)\).*width: *([\d.]+))");
  const QRegularExpressionMatch match = kStyle.match(style);
  const auto part = [&](int index) { return match.capturedView(index).toInt(); };
  return {.Path = {},
          .Color = qRgb(part(1), part(2), part(3)),
          .Width = match.capturedView(4).toDouble() * kPointsPerMm * kLineWeightScale,
          .Rounded = true};
}

// Parses a path such as "M 1.0, 2.0 L 3.0, 4.0".
QPainterPath PathOf(const QString& data) {
  QPainterPath path;
  const QString plain = data.simplified().remove(u',');
  const QList<QStringView> words = QStringView(plain).split(u' ');
  for (qsizetype i = 0; i + 2 < words.size(); i += 3) {
    bool hasX = false, hasY = false;
    const QPointF p(words[i + 1].toDouble(&hasX), words[i + 2].toDouble(&hasY));
    if (!hasX || !hasY || !std::isfinite(p.x() + p.y())) ThrowDamagedDrawing();
    if (words[i] == u"M")
      path.moveTo(p);
    else
      path.lineTo(p);
  }
  return path;
}

// Converts the plot. hp2xx fills an area with hundreds of horizontal lines per millimetre. This
// class turns them into areas again, which are painted much faster and have no gaps when they are
// enlarged.
class TPlot {
 public:
  void SetPen(TMark pen) {
    CloseAreas();
    FPen = std::move(pen);
  }

  void Draw(const QPainterPath& path) {
    if (FPen.Color == Qt::white) return;  // white stands for a pen that was put away
    if (path.elementCount() == 2 && path.elementAt(0).y == path.elementAt(1).y)
      return AddLevelLine(path.controlPointRect());
    CloseAreas();
    AddStroke(path);
  }

  TVectorImage Finish() && {
    CloseAreas();
    return std::move(FArt).Finish();
  }

 private:
  static constexpr double kWidestGap = 0.1;  // between the lines of an area, in points
  static constexpr size_t kMostOpenAreas = 256;
  using TArea = QList<QRectF>;  // the lines that fill an area

  void AddLevelLine(const QRectF& line) {
    const auto area = std::ranges::find_if(FAreas, [&](const TArea& lines) {
      const QRectF& last = lines.last();
      const double gap = std::abs(line.y() - last.y());
      return gap > 0 && gap <= kWidestGap && std::abs(line.left() - last.left()) <= 1 &&
             std::abs(line.right() - last.right()) <= 1;
    });
    if (area == FAreas.end()) {
      if (FAreas.size() == kMostOpenAreas) CloseAreas();
      FAreas.push_back({line});
    } else if (area->size() > 1 && std::abs(line.y() - area->end()[-2].y()) < kWidestGap) {
      area->last() = line;
    } else {
      area->append(line);
    }
  }

  void CloseAreas() {
    for (const TArea& lines : FAreas) {
      QPainterPath outline(lines.first().topLeft());
      for (const QRectF& line : lines) outline.lineTo(line.topRight());
      if (lines.size() == 1) {
        AddStroke(outline);
        continue;
      }
      for (auto line = lines.rbegin(); line != lines.rend(); ++line)
        outline.lineTo(line->topLeft());
      FArt.Add({.Path = outline, .Color = FPen.Color, .Filled = true});
    }
    FAreas.clear();
  }

  void AddStroke(const QPainterPath& path) {
    TMark stroke = FPen;
    stroke.Path = path;
    FArt.Add(std::move(stroke));
  }

  TLineArt FArt;
  TMark FPen;
  std::vector<TArea> FAreas;
};

}  // namespace

TVectorImage ReadHpgl(const QByteArray& file) {
  // Converts the plot at its true size, whatever paper size it requests.
  static const TConverter kConverter{
      "hp2xx", {"-q", "-t", "-N", "-m", "svg", "-f", "out.svg", "in.plt"}, "in.plt", "out.svg"};
  if (!IsHpgl(file)) ThrowDamagedDrawing();
  TPlot plot;
  QXmlStreamReader svg(Convert(kConverter, file));
  while (!svg.atEnd()) {
    if (svg.readNext() != QXmlStreamReader::StartElement) continue;
    if (svg.name() == u"g") plot.SetPen(PenOf(svg.attributes().value("style").toString()));
    if (svg.name() == u"path") plot.Draw(PathOf(svg.attributes().value("d").toString()));
  }
  return std::move(plot).Finish();
}

}  // namespace orv
