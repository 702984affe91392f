// Tool tips that explain kerning and the measures of a font with a picture.
#pragma once

#include <QWidget>

#include "drawing/styles/zel_font.h"

namespace orv {

enum class TfhType { fhKerning, fhTypography };

// Is shown in place of the tool tip of `control`, which owns it.
class TFontHelpHint : public QWidget {
 public:
  TFontHelpHint(QWidget& control, TfhType type, std::function<TZWDeShapeFontRec2()> font);

 protected:
  bool eventFilter(QObject* watched, QEvent* event) override;
  void paintEvent(QPaintEvent* event) override;

 private:
  const TfhType FType;
  const std::function<TZWDeShapeFontRec2()> FFont;
};

}  // namespace orv
