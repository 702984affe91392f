// The ribbon's field that shows which record the label shows, and goes to the one that is typed.
#pragma once

#include <QLineEdit>

#include "plugins/designer/commands/actions.h"

namespace orv {

class TRecordEdit : public QLineEdit {
 public:
  explicit TRecordEdit(const TDesignerActions& actions);

 protected:
  void focusInEvent(QFocusEvent* event) override;

 private:
  void UpdateRecNo(const TDesignerState& state);
  void GoToRecord();

  TfrmDesMain& FWindow;
};

}  // namespace orv
