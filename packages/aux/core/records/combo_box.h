// A combo box for values from documents and databases, which may be long and many.
#pragma once

#include <QComboBox>

#include "zelcore09_export.h"

namespace orv {

class ZELCORE09_EXPORT TAdvComboBox : public QComboBox {
  Q_OBJECT

 public:
  explicit TAdvComboBox(QWidget* parent = nullptr);

  // Whether the drop-down list can be wider than the box if its items require that.
  bool AutoDropWidth = true;
  int MaxDropWidth = QWIDGETSIZE_MAX;

  // Typed texts are never added to the items.
  void SetTypingAllowed(bool value);

  void showPopup() override;

 protected:
  // The width of the widest item, without the frame and the scroll bar.
  virtual int ItemsWidth();
  void wheelEvent(QWheelEvent* event) override;
};

}  // namespace orv
