// The dialog in which the user chooses the source of a data link.
#pragma once

#include "packages/framework/forms/ok_cancel_form.h"
#include "plugins/tools/symbology_wizard/sources/data_tree.h"

namespace orv::bcwizard {

class TfrmVarListDlg : public TzelOKCancelForm {
 public:
  // OK on a category clears the link. `label` may be null.
  static TModalResult ShowVarListDlg(QWidget* owner, TzelObjectsDB* label, TzelDatalink& link);

 private:
  TfrmVarListDlg(QWidget* owner, TzelObjectsDB* label);

  TDataTree* FTree;
};

}  // namespace orv::bcwizard
