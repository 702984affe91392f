// The four right angles as radio buttons, and a field for any other angle.
#pragma once

#include <QWidget>

#include "packages/framework/binder/field_control.h"

class QButtonGroup;

namespace orv {

class TRotationEdit : public QWidget {
 public:
  static TFieldControl Control(const std::function<void()>& edited);

  double GetRotation() const;
  void DoRotation(double angle);

  void SetRightAnglesOnly(bool value);

 private:
  explicit TRotationEdit(const std::function<void()>& edited);
  void ChoiceChanged();

  QButtonGroup* FChoices;
  TzelSpinEdit* FAngle;
};

}  // namespace orv
