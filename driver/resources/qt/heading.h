// The caption of a group, with a line from its end to the right edge.
#pragma once

#include <QLabel>

namespace thermui {

class Heading : public QLabel {
 public:
  Heading(QString caption, QWidget* parent);

 protected:
  void paintEvent(QPaintEvent* event) override;
};

}  // namespace thermui
