#include "plugins/tools/token_catalog/dialog/user_page.h"

#include <QHeaderView>
#include <QKeyEvent>
#include <QLineEdit>
#include <QSortFilterProxyModel>

#include "packages/framework/forms/showing_errors.h"
#include "plugins/tools/grid_parts/grid_navigator.h"
#include "plugins/tools/wizard_parts/controls.h"

namespace orv::keywords {
namespace {

using enum TUserModel::TColumn;

class TKeywordDelegate : public TGridDelegate {
 public:
  using TGridDelegate::TGridDelegate;

  QWidget* createEditor(QWidget* parent, const QStyleOptionViewItem&,
                        const QModelIndex&) const override {
    auto* const edit = new QLineEdit(parent);
    edit->setMaxLength(kLongestKeyword);
    return edit;
  }
};

// A table in which the Enter key selects the next cell instead of closing the dialog.
class TUserGrid : public TGridView {
 public:
  using TGridView::TGridView;

 private:
  void keyPressEvent(QKeyEvent* event) override {
    const bool isEnter = event->key() == Qt::Key_Return || event->key() == Qt::Key_Enter;
    if (!isEnter || IsEditing()) return TGridView::keyPressEvent(event);
    setCurrentIndex(moveCursor(MoveNext, {}));
  }

  void closeEditor(QWidget* editor, QAbstractItemDelegate::EndEditHint hint) override {
    const bool isEnter = hint == QAbstractItemDelegate::SubmitModelCache;
    TGridView::closeEditor(editor, isEnter ? QAbstractItemDelegate::EditNextItem : hint);
  }
};

}  // namespace

TUserPage::TUserPage(TUserKeywords& keywords)
    : FModel(new TUserModel(keywords, this)), FSorted(new QSortFilterProxyModel(this)) {
  FSorted->setSourceModel(FModel);
  FSorted->setSortRole(TUserModel::kSortRole);
  FSorted->setSortCaseSensitivity(Qt::CaseInsensitive);
  FView = new TUserGrid(*FSorted);
  FView->setObjectName("userGrid");
  FView->setItemDelegateForColumn(kKeyword, new TKeywordDelegate(FView));
  QHeaderView& header = *FView->horizontalHeader();
  header.setSectionResizeMode(kKeyword, QHeaderView::Stretch);
  header.setSectionResizeMode(kModification, QHeaderView::ResizeToContents);
  header.setDefaultSectionSize(fontMetrics().averageCharWidth() * 22);
  header.setSortIndicator(kKeyword, Qt::AscendingOrder);
  FView->setSortingEnabled(true);
  (new QVBoxLayout(this))->addWidget(FView);
  AddCommands();

  // Both handlers are called after the table has closed its editor. A message would take the focus
  // from the editor, which would then store its value again.
  connect(FModel, &TUserModel::Refused, this, [this](const QString& reason) {
    FRefusal = reason;
    QMetaObject::invokeMethod(this, &TUserPage::ShowRefusal, Qt::QueuedConnection);
  });
  const auto dropEmptyRow = [this] {
    if (!FView->IsEditing()) FModel->DropUnstoredRow();
  };
  connect(FView, &TGridView::StatusChanged, this, dropEmptyRow, Qt::QueuedConnection);
}

void TUserPage::AddCommands() {
  auto* const navigator = new TGridNavigator(*FView);
  layout()->addWidget(navigator);
  navigator->AddCommand(
      {"actAppend", N_("Add keyword"), "", "list-add", "Ins", [this] { Append(); }});
  QAction* const remove = navigator->AddCommand(
      {"actDelete", N_("Delete keyword"), "", "list-remove", "Del", [this] { Delete(); }});
  QAction* const edit = navigator->AddCommand(
      {"actEdit", N_("Edit keyword"), "", "document-edit", "F2", [this] { Edit(); }});
  connect(FView, &TGridView::StatusChanged, navigator, [this, remove, edit] {
    remove->setEnabled(FView->currentIndex().isValid());
    edit->setEnabled(FView->currentIndex().isValid());
  });
}

void TUserPage::Load() {
  FModel->Load();
  FView->GoToRow(0);
}

bool TUserPage::Post() {
  FView->CommitEditor();
  FModel->DropUnstoredRow();
  return !ShowRefusal();
}

void TUserPage::Append() {
  if (!Post()) return;
  FView->setCurrentIndex(FSorted->mapFromSource(FModel->Append()));
  Edit();
}

void TUserPage::Edit() {
  FView->setCurrentIndex(FView->currentIndex().siblingAtColumn(kKeyword));
  FView->EditCurrent();
}

void TUserPage::Delete() {
  const QPersistentModelIndex cell = FSorted->mapToSource(FView->currentIndex());
  FView->RevertEditor();
  FModel->DropUnstoredRow();
  if (cell.isValid() && wizards::Confirm(this, N_("Delete record?")))
    RunShowingErrors(this, [&] { FModel->Delete(cell.row()); });
}

bool TUserPage::ShowRefusal() {
  if (FRefusal.isEmpty()) return false;
  ShowError(this, std::exchange(FRefusal, {}));
  return true;
}

}  // namespace orv::keywords
