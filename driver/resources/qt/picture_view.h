// Shows one of the driver's drawings, or a picture file with texts on it.
#pragma once

#include <QImage>
#include <QWidget>

#include "driver/resources/interface/window.h"

namespace thermui {

class PictureView : public QWidget {
 public:
  PictureView(bool large, QWidget* parent);

  void SetPicture(const Picture& picture);

 protected:
  void paintEvent(QPaintEvent* event) override;

 private:
  void PaintFile(QPainter& painter) const;

  Picture FPicture;
  QImage FImage;
};

}  // namespace thermui
