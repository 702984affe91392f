// A group of radio buttons of which the user can check only one. Qt's exclusive buttons cannot be
// used here, because code must be able to uncheck all of them.
#pragma once

#include <QObject>
#include <vector>

class QAbstractButton;

namespace thermui {

class RadioGroup : public QObject {
 public:
  void Add(QAbstractButton* radio);

 protected:
  // The arrow keys choose the next or previous button that is enabled.
  bool eventFilter(QObject* watched, QEvent* event) override;

 private:
  std::vector<QAbstractButton*> FRadios;
};

}  // namespace thermui
