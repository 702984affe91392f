// Shows a picture as large as it fits, in its own proportions.
#pragma once

#include <QImage>
#include <QWidget>

namespace orv {

class TPicture;

class TPictureView : public QWidget {
 public:
  // It gets at least that much room.
  explicit TPictureView(QSize size, QWidget* parent = nullptr);

  // Keeps a copy. Null shows nothing.
  void SetPicture(const TPicture* picture);
  bool IsEmpty() const { return FImage.isNull(); }

 protected:
  void paintEvent(QPaintEvent* event) override;

 private:
  QImage FImage;
};

}  // namespace orv
