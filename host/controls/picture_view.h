// Shows a picture in the largest size that fits, without changing its proportions.
#pragma once

#include <QImage>
#include <QWidget>

namespace orv {

class TPicture;

class TPictureView : public QWidget {
 public:
  // `size` is the view's minimum size.
  explicit TPictureView(QSize size, QWidget* parent = nullptr);

  // Shows a copy of the picture; null clears the view.
  void SetPicture(const TPicture* picture);
  bool IsEmpty() const { return FImage.isNull(); }

 protected:
  void paintEvent(QPaintEvent* event) override;

 private:
  QImage FImage;
};

}  // namespace orv
