// Lists of line styles and fill styles, each with a sample in the shape's colour. As with any
// QComboBox, `activated` is emitted when the user has chosen.
#pragma once

#include <QComboBox>
#include <span>

#include "drawing/styles/shape_brush.h"
#include "drawing/styles/shape_pen.h"
#include "zelcorepluginframework_export.h"

namespace orv {

// The base class of both lists. An item's index is the number of its style.
class ZELCOREPLUGINFRAMEWORK_EXPORT TzelStyleSelector : public QComboBox {
  Q_OBJECT

 public:
  void SetSampleColor(TColor color);

 protected:
  using TPaintSample = void (*)(QPainter& painter, const QRectF& r, int style, TColor color);
  TzelStyleSelector(std::span<const char* const> names, TPaintSample paint, QWidget* parent);

 private:
  TPaintSample FPaint;
  TColor FSampleColor = clNone;
};

class ZELCOREPLUGINFRAMEWORK_EXPORT TzelPenStyleSelector : public TzelStyleSelector {
  Q_OBJECT

 public:
  explicit TzelPenStyleSelector(QWidget* parent = nullptr);
  // The chosen style. For a style that only old documents have, the list shows no item, and the
  // style is kept until the user chooses another.
  TPenStyle Style() const { return currentIndex() < 0 ? FUnlisted : TPenStyle(currentIndex()); }
  void SetStyle(TPenStyle value);

 private:
  TPenStyle FUnlisted = TPenStyle::psSolid;
};

class ZELCOREPLUGINFRAMEWORK_EXPORT TzelBrushStyleSelector : public TzelStyleSelector {
  Q_OBJECT

 public:
  explicit TzelBrushStyleSelector(QWidget* parent = nullptr);
  TBrushStyle Style() const { return TBrushStyle(currentIndex()); }
  void SetStyle(TBrushStyle value) { setCurrentIndex(static_cast<int>(value)); }
};

}  // namespace orv
