#include "plugins/tools/symbology_wizard/sources/variable_list_dialog.h"

#include <QVBoxLayout>

#include "common/text/translate.h"
#include "model/document/links/data_link.h"

namespace orv::bcwizard {

TfrmVarListDlg::TfrmVarListDlg(QWidget* owner, TzelObjectsDB* label)
    : TzelOKCancelForm("frmVarListDlg", N_("Variable list"), owner), FTree(new TDataTree(label)) {
  Content().addWidget(FTree);
  connect(FTree, &QTreeWidget::itemDoubleClicked, this, [this](const QTreeWidgetItem* entry) {
    if (entry->childCount() == 0 && entry->childIndicatorPolicy() != QTreeWidgetItem::ShowIndicator)
      accept();
  });
  resize(420, 380);
}

TModalResult TfrmVarListDlg::ShowVarListDlg(QWidget* owner, TzelObjectsDB* label,
                                            TzelDatalink& link) {
  TfrmVarListDlg dialog(owner, label);
  TDataTree& tree = *dialog.FTree;
  tree.ShowDataLink(link);
  const TModalResult result = dialog.ShowModal();
  // When the tree gets the focus, its first entry becomes the current one, but it is only selected
  // if the user has clicked it.
  if (result != TModalResult::mrOk || tree.selectedItems().isEmpty()) return result;
  if (tree.currentItem()->parent())
    tree.LinkToCurrent(link);
  else
    link.ClearLink();
  return result;
}

}  // namespace orv::bcwizard
