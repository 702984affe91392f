#include "plugins/designer/properties/links/var_list_dialog.h"

#include <QVBoxLayout>

#include "model/base/errors.h"
#include "model/document/links/data_link.h"
#include "packages/framework/forms/task_dialog.h"
#include "plugins/designer/base/base_dialog.h"
#include "plugins/designer/fields/source_linker.h"
#include "plugins/designer/fields/source_tree.h"

namespace orv {

TModalResult ShowVarListDlg(QWidget* owner, TSourceLinker& linker, TzelDatalink& link,
                            TzelWidgetCategories categories) {
  TfrmBaseDialog dialog("frmVarListDlg", N_("Variable list"), owner);
  auto* const tree = new TSourceTree;
  dialog.Content().addWidget(tree);
  dialog.resize(420, 440);
  QObject::connect(tree, &QTreeView::doubleClicked, &dialog, [&] {
    if (tree->Selected() && tree->Selected()->Children().empty()) dialog.accept();
  });
  tree->Show(linker.Document(), categories.IsEmpty() ? kAllWidgetCategories : categories);
  tree->ShowDataLink(link);

  const TModalResult result = dialog.ShowModal();
  const TSourceNode* const source = tree->Selected();
  if (result != TModalResult::mrOk || !source) return result;
  if (source->Category()) {
    link.ClearLink();
  } else if (!linker.Link(link, *source)) {
    ShowError(owner, EzelRegisterClientSelf().Message());
  }
  return result;
}

}  // namespace orv
