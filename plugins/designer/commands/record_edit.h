// The ribbon's field with the number of the record that the label shows. When the user types
// another number, the label shows that record.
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
