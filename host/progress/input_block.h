// Blocks the user's input while a driver works and events are handled in between. Only progress
// windows and modal dialogs take input for as long as this object lives.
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
