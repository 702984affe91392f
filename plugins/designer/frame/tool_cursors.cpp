#include "plugins/designer/frame/tool_cursors.h"

#include <QGuiApplication>
#include <QPainter>
#include <QPixmapCache>

#include "packages/framework/look/icons.h"
#include "plugins/designer/frame/object_inserter.h"

namespace orv {
namespace {

constexpr int kSide = 32;
constexpr int kHotSpot = 4;

// Icons of the tools, by the class of the object that a tool creates. A text that is linked to a
// new widget has the icon of that widget.
constexpr std::pair<std::string_view, const char*> kToolIcons[] = {
    {"TzelText", "label-text"},           {"TzelRuvo", "label-code"},
    {"TzelCounter", "label-counter"},     {"TzelDateTime", "label-date"},
    {"TzelPrompt", "label-prompt"},       {"TzelFormula", "label-formula"},
    {"TzelPicture", "label-picture"},     {"TzelArc", "label-arc"},
    {"TzelRectangle", "label-rectangle"}, {"TzelPolyLine", "label-line"},
    {"TzelPolygon", "label-polygon"},     {"TzelCircle", "label-circle"},
    {"TzelEllipse", "label-ellipse"}};

const char* IconOfTool(const TZWDeEditor& editor, const TObjectInserter& inserter) {
  if (editor.EditState() == TZWDeEditState::zwesZoomRect) return "label-zoom-rectangle";
  if (!editor.NewShapeClass()) return nullptr;
  const TZWDeShapeBase* const widget = inserter.LinkedWidget();
  if (!widget && inserter.IsInsertingBarcode()) return "label-barcode";
  const std::string_view name = widget ? widget->ClassName() : editor.NewShapeClass()->Name;
  for (const auto& [className, icon] : kToolIcons)
    if (className == name) return icon;
  return nullptr;
}

// Draws the cursor with white edges, so that it is visible on black objects, too.
QPixmap DrawCursor(const char* icon, double ratio) {
  QPixmap pixmap(QSize(kSide, kSide) * ratio);
  pixmap.setDevicePixelRatio(ratio);
  pixmap.fill(Qt::transparent);
  QPainter painter(&pixmap);
  const QRect across(0, kHotSpot, 2 * kHotSpot + 1, 1);
  const QRect down(kHotSpot, 0, 1, 2 * kHotSpot + 1);
  for (const QRect& hair : {across, down}) painter.fillRect(hair.adjusted(-1, -1, 1, 1), Qt::white);
  for (const QRect& hair : {across, down}) painter.fillRect(hair, Qt::black);
  painter.setRenderHint(QPainter::Antialiasing);
  painter.setPen(Qt::gray);
  painter.setBrush(Qt::white);
  painter.drawRoundedRect(QRectF(10.5, 10.5, 21, 21), 3, 3);
  Icon(icon).paint(&painter, QRect(13, 13, 16, 16));
  return pixmap;
}

}  // namespace

std::optional<QCursor> GetLabelCursor(const TZWDeEditor& editor, const TObjectInserter& inserter) {
  const char* const icon = IconOfTool(editor, inserter);
  if (!icon) return std::nullopt;
  // The editor calls this function for each mouse movement, so the cursors are cached.
  const double ratio = editor.devicePixelRatioF();
  const QString key = QStringLiteral("cursor %1 %2").arg(QLatin1StringView(icon)).arg(ratio);
  QPixmap pixmap;
  if (!QPixmapCache::find(key, &pixmap))
    QPixmapCache::insert(key, pixmap = DrawCursor(icon, ratio));
  if (editor.cursor().pixmap().cacheKey() == pixmap.cacheKey()) return editor.cursor();
  // The hot spot is in device-independent pixels, but Qt passes it to X11 unchanged, which expects
  // physical pixels.
  const bool isX11 = QGuiApplication::platformName() == QLatin1StringView("xcb");
  const int hotSpot = isX11 ? qRound(kHotSpot * ratio) : kHotSpot;
  return QCursor(pixmap, hotSpot, hotSpot);
}

}  // namespace orv
