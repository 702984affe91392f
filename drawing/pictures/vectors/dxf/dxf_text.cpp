#include "drawing/pictures/vectors/dxf/dxf_text.h"

#include <QFontDatabase>
#include <QFontMetricsF>
#include <QRegularExpression>
#include <QTransform>
#include <QtMath>

namespace orv::dxf {
namespace {

// Laying out a letter takes as much time as this many points of a path.
constexpr double kStepsPerLetter = 30;
// The width of a letter's stems, as a part of the height of a capital letter.
constexpr double kStemWidth = 0.1;
constexpr double kDescent = 0.3;
constexpr double kLinePitch = 5.0 / 3;

// Lays out text. Lengths are in heights of a capital letter, and the y axis points up.
class TLettering {
 public:
  explicit TLettering(const TRecord& style) {
    constexpr int kItalic = 1 << 24, kBold = 1 << 25;
    const QString family = style.Text(1000);
    FFont.setFamily(QFontDatabase::hasFamily(family) ? family : QStringLiteral("Liberation Sans"));
    FFont.setPixelSize(200);
    FFont.setHintingPreference(QFont::PreferNoHinting);
    FFont.setItalic(style.Integer(1071) & kItalic);
    FFont.setBold(style.Integer(1071) & kBold);
    FScale = 1 / std::max(QFontMetricsF(FFont).capHeight(), 1.0);
  }

  double Width(const QString& text) const {
    return QFontMetricsF(FFont).horizontalAdvance(text) * FScale;
  }

  TMark Mark(const QString& text, const QTransform& placement) const {
    QPainterPath path;
    path.setFillRule(Qt::WindingFill);
    path.addText(0, 0, FFont, text);
    if (path.isEmpty()) return {};
    return {.Path = (QTransform::fromScale(FScale, -FScale) * placement).map(path),
            .Filled = true,
            .Width = kStemWidth * std::sqrt(std::abs(placement.determinant()))};
  }

 private:
  QFont FFont;
  double FScale;
};

template <typename Replacement>
QString Replaced(const QString& text, const QRegularExpression& pattern, Replacement replacement) {
  QString result;
  qsizetype done = 0;
  for (const QRegularExpressionMatch& match : pattern.globalMatch(text)) {
    result += text.sliced(done, match.capturedStart() - done) + replacement(match);
    done = match.capturedEnd();
  }
  return result + text.sliced(done);
}

// Replaces codes such as "\U+00E4", "%%065" and "%%d", and removes those that switch underlining
// and similar formats.
QString WithSymbols(const QString& text) {
  static const QRegularExpression kCode(R"(\\U\+([0-9A-Fa-f]{4})|%%(\d{3})|%%(.))");
  static const QHash<QString, QString> kSymbols{{"c", "Ø"}, {"d", "°"}, {"p", "±"}, {"%", "%"}};
  return Replaced(text, kCode, [](const QRegularExpressionMatch& match) -> QString {
    if (match.hasCaptured(1)) return QChar(match.captured(1).toUShort(nullptr, 16));
    if (match.hasCaptured(2)) return QChar(match.captured(2).toUShort());
    return kSymbols.value(match.captured(3).toLower());
  });
}

QString WithoutFormatting(const QString& text) {
  static const QRegularExpression kCode(
      R"(\\([\\{}])|(\\[PNX]|\^J)|(\\~|\^I)|\\S([^;]{0,99});|\\[ACcFfHQTWp][^;]{0,255};|\\[LlOoKk]|[{}])");
  return Replaced(text, kCode, [](const QRegularExpressionMatch& match) -> QString {
    if (match.hasCaptured(2)) return "\n";
    if (match.hasCaptured(3)) return QChar(QChar::Nbsp);
    if (match.hasCaptured(4)) return match.captured(4).replace(u'#', u'/').replace(u'^', u' ');
    return match.captured(1);
  });
}

// Splits the text into lines of at most this width. With a width of 0, lines are not wrapped.
QStringList Wrapped(const QString& text, const TLettering& lettering, double width) {
  if (!(width > 0)) return text.split(u'\n');
  const double space = lettering.Width(" ");
  QStringList lines;
  for (const QString& paragraph : text.split(u'\n')) {
    std::optional<double> used;
    for (const QString& word : paragraph.split(u' ')) {
      const double needed = lettering.Width(word);
      if (used && *used + space + needed <= width) {
        lines.last() += u' ' + word;
        *used += space + needed;
      } else {
        lines << word;
        used = needed;
      }
    }
  }
  return lines;
}

double DegreesOf(QPointF direction) {
  return qRadiansToDegrees(std::atan2(direction.y(), direction.x()));
}

}  // namespace

QList<TMark> TextMarks(const TRecord& textOrAttribute, const TRecord& style, TLineArt& art) {
  enum { kLeft, kCenter, kRight, kAligned, kMiddle, kFit };
  enum { kBaseline, kBottom, kHalfway, kTop };
  constexpr int kBackward = 2, kUpsideDown = 4;
  const TRecord& entity = textOrAttribute;
  art.Spend(kStepsPerLetter * static_cast<double>(entity.Text(1).size() + 1));
  const QString text = WithSymbols(entity.Text(1));
  const TLettering lettering(style);
  const double width = lettering.Width(text);
  if (width <= 0) return {};

  const int across = entity.Integer(72);
  const int upright =
      across == kMiddle ? kHalfway : entity.Integer(entity.Type == u"TEXT" ? 73 : 74);
  QPointF anchor = entity.Point(entity.Find(11) && (across || upright) ? 11 : 10);
  double angle = entity.Number(50);
  QSizeF scale = QSizeF(entity.Number(41, 1), 1) * entity.Number(40, 1);
  if (across == kAligned || across == kFit) {  // the text lies between its two points
    const QPointF span = anchor - entity.Point(10);
    const double stretch = std::hypot(span.x(), span.y()) / (width * scale.width());
    scale = {scale.width() * stretch, scale.height() * (across == kAligned ? stretch : 1)};
    anchor = entity.Point(10);
    angle = DegreesOf(span);
  }
  if (!(scale.width() > 0 && std::isfinite(scale.width()))) return {};

  const int mirrors = entity.Integer(71);
  QTransform placement = QTransform::fromTranslate(anchor.x(), anchor.y()).rotate(angle);
  placement.scale(mirrors & kBackward ? -1 : 1, mirrors & kUpsideDown ? -1 : 1);
  placement.shear(std::tan(qDegreesToRadians(entity.Number(51))), 0);
  placement.scale(scale.width(), scale.height());
  placement.translate(across == kRight                         ? -width
                      : across == kCenter || across == kMiddle ? -width / 2
                                                               : 0,
                      upright == kTop       ? -1
                      : upright == kHalfway ? -0.5
                      : upright == kBottom  ? kDescent
                                            : 0);
  return {lettering.Mark(text, placement)};
}

QList<TMark> ParagraphMarks(const TRecord& mtext, const TRecord& style, TLineArt& art) {
  QString text;
  for (const TGroup& group : mtext.Before(1).Groups) {
    if (group.Code == 3) text += group.Text;
  }
  text += mtext.Text(1);
  art.Spend(kStepsPerLetter * static_cast<double>(text.size() + 1));
  const double height = mtext.Number(40, 1);
  if (height <= 0) return {};
  const TLettering lettering(style);
  const QStringList lines =
      Wrapped(WithSymbols(WithoutFormatting(text)), lettering, mtext.Number(41) / height);

  // The anchor is one of nine points, numbered by rows from the top left.
  const int anchor = std::clamp(mtext.Integer(71, 1), 1, 9) - 1;
  const double shareAcross = anchor % 3 * 0.5, shareDown = (anchor - anchor % 3) / 6.0;
  const double pitch = kLinePitch * mtext.Number(44, 1);
  QTransform placement = QTransform::fromTranslate(mtext.Number(10), mtext.Number(20));
  placement.rotate(mtext.Find(11) ? DegreesOf(mtext.Point(11)) : mtext.Number(50));
  placement.scale(height, height);
  double baseline = shareDown * (1 + pitch * static_cast<double>(lines.size() - 1)) - 1;
  QList<TMark> marks;
  for (const QString& line : lines) {
    marks << lettering.Mark(
        line,
        QTransform::fromTranslate(-shareAcross * lettering.Width(line), baseline) * placement);
    baseline -= pitch;
  }
  return marks;
}

}  // namespace orv::dxf
