#include "drawing/pictures/vectors/dxf/dxf_colors.h"

namespace orv::dxf {
namespace {

constexpr int kByBlock = 0;
constexpr int kByLayer = 256;

// Returns a colour by its index. There are nine named colours, 24 hues in five shades, each full
// and pale, and six greys.
QColor IndexedColor(int index) {
  constexpr QRgb kNamed[] = {0xff0000, 0xffff00, 0x00ff00, 0x00ffff, 0x0000ff,
                             0xff00ff, 0xffffff, 0x808080, 0xc0c0c0};
  constexpr int kShades[] = {255, 204, 153, 127, 76};
  constexpr int kGreys[] = {51, 91, 132, 173, 214, 255};
  if (index < 10) return kNamed[index - 1];
  if (index < 250)
    return QColor::fromHsv((index / 10 - 1) * 15, index % 2 ? 128 : 255, kShades[index % 10 / 2])
        .toRgb();
  return index < 256 ? QColor::fromHsv(0, 0, kGreys[index - 250]).toRgb() : QColor(Qt::black);
}

QColor OnPaper(QColor color) {
  return color == Qt::white ? Qt::black : color;
}

}  // namespace

QColor ColorOf(const TRecord& record, QColor ofLayer, QColor ofBlock) {
  if (record.Find(420)) return OnPaper(static_cast<QRgb>(record.Integer(420)));
  const int index = std::abs(record.Integer(62, kByLayer));
  if (index == kByLayer) return ofLayer;
  return index == kByBlock ? ofBlock : OnPaper(IndexedColor(index));
}

}  // namespace orv::dxf
