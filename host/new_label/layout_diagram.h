// Two rows of labels on their liner, to scale, with the point where printing starts.
#pragma once

#include <QWidget>

#include "host/new_label/label_sizes.h"

namespace orv {

class TLayoutDiagram : public QWidget {
 public:
  TLayoutDiagram() { setMinimumSize(220, 180); }

  void Show(const TLabelSizes& sizes, bool isLandscape);

 protected:
  void paintEvent(QPaintEvent* event) override;

 private:
  void PaintSampleText(QPainter& painter, const QRectF& label) const;

  TLabelSizes FSizes;
  bool FIsLandscape = false;
};

}  // namespace orv
