// Blocks the user's input while a driver is working and events are processed. As long as this
// object exists, only progress windows and modal dialogs accept input.
#pragma once

#include <QObject>

namespace orv {

class TInputBlock : public QObject {
 public:
  TInputBlock();
  ~TInputBlock() override;

 protected:
  bool eventFilter(QObject* watched, QEvent* event) override;
};

}  // namespace orv
