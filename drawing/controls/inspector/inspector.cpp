#include "drawing/controls/inspector/inspector.h"

#include <QHeaderView>
#include <QKeyEvent>
#include <QScopedValueRollback>

#include "drawing/controls/inspector/inspector_delegate.h"
#include "drawing/controls/inspector/inspector_model.h"

namespace orv {
namespace {

constexpr int kNameColumn = TInspectorModel::kNameColumn;
constexpr int kValueColumn = TInspectorModel::kValueColumn;

// Finds a property's row among the children of `parent`, also in categories.
QModelIndex FindChild(const QAbstractItemModel& model, const QModelIndex& parent,
                      const QString& name) {
  for (int i = 0; i < model.rowCount(parent); ++i) {
    const QModelIndex child = model.index(i, kNameColumn, parent);
    const TPropertyData& row = TInspectorModel::RowOf(child);
    if (row.PropInfo()) {
      if (row.Name() == name) return child;
    } else if (const QModelIndex found = FindChild(model, child, name); found.isValid()) {
      return found;
    }
  }
  return {};
}

}  // namespace

TzelInspector::TzelInspector(QWidget* parent)
    : QTreeView(parent),
      FModel(new TInspectorModel(*this, this)),
      FDelegate(new TInspectorDelegate(*this, this)) {
  setModel(FModel);
  setItemDelegate(FDelegate);
  setEditTriggers(NoEditTriggers);
  setUniformRowHeights(true);
  setAllColumnsShowFocus(true);
  setIndentation(12);
  setHorizontalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
  header()->setSectionsMovable(false);
  connect(header(), &QHeaderView::sectionResized, this, [this](int column, int, int size) {
    if (column == kNameColumn && header()->underMouse())
      FNameShare = static_cast<double>(size) / std::max(viewport()->width(), 1);
  });
  FModel->OnWritten = [this] { Refresh(); };
  FNotifier.OnChange = [this](auto&, auto&) { Refresh(); };
  FNotifier.OnDestroy = [this](auto&, auto&) {
    CancelEditNode();
    Show(nullptr);
  };
}

TzelInspector::~TzelInspector() {
  CommitEditOnDestroy ? EndEditNode() : CancelEditNode();
  // The rows refer to the events, which are destroyed before the view.
  Show(nullptr);
}

TPublisher* TzelInspector::GetInspComp() const {
  return FModel->Object();
}

void TzelInspector::SetInspComp(TPublisher* object) {
  EndEditNode();
  Show(object);
}

void TzelInspector::Show(TPublisher* object) {
  FNotifier.UnregisterAll();
  if (auto* const shape = dynamic_cast<TWatchedShape*>(object)) {
    FNotifier.RegisterShape(*shape);
    // A shape that is being destroyed cannot be observed, and so not be shown either.
    if (FNotifier.Count() == 0) object = nullptr;
  }
  FModel->SetObject(object);
  for (int i = 0; i < FModel->rowCount({}); ++i) setFirstColumnSpanned(i, {}, true);
  expandAll();
}

void TzelInspector::Refresh() {
  viewport()->update();
  if (QWidget* const editor = Editor()) TzelVTCustomEditorLink::Of(*editor)->RefreshEdit(FEdited);
}

void TzelInspector::RegisterClassForButtonEditor(const QString& className) {
  if (!FDelegate->ButtonEditorClasses.contains(className, Qt::CaseInsensitive))
    FDelegate->ButtonEditorClasses += className;
}

void TzelInspector::SetCategoryFont(const QFont& value) {
  FDelegate->CategoryFont = value;
  Refresh();
}

void TzelInspector::SetCategoryBrush(TColor value) {
  FDelegate->CategoryColor = value;
  Refresh();
}

QModelIndex TzelInspector::FindNode(const QString& path) const {
  QModelIndex node;
  for (const QString& name : path.split(u'.')) {
    node = FindChild(*FModel, node, name);
    if (!node.isValid()) return {};
  }
  return node.siblingAtColumn(kValueColumn);
}

TPublisher* TzelInspector::ObjectOf(const QModelIndex& node) const {
  return node.isValid() ? TInspectorModel::RowOf(node).Holder() : nullptr;
}

QWidget* TzelInspector::Editor() const {
  return FEdited.isValid() ? indexWidget(FEdited) : nullptr;
}

void TzelInspector::EditNode(const QModelIndex& node) {
  const QPersistentModelIndex cell = node.siblingAtColumn(kValueColumn);
  if (cell != FEdited) EndEditNode();
  if (!cell.flags().testFlag(Qt::ItemIsEditable)) return;
  FEdited = cell;
  edit(cell, AllEditTriggers, nullptr);
}

void TzelInspector::EndEditNode() {
  if (QWidget* const editor = Editor()) commitData(editor);
  CancelEditNode();
}

void TzelInspector::CancelEditNode() {
  if (QWidget* const editor = Editor()) closeEditor(editor, QAbstractItemDelegate::NoHint);
}

void TzelInspector::currentChanged(const QModelIndex& current, const QModelIndex& previous) {
  const QPersistentModelIndex row = current;
  QTreeView::currentChanged(current, previous);
  const QScopedValueRollback passing(FIsPassing, !FIsPressing || row.column() != kValueColumn);
  if (row.isValid()) EditNode(row);
}

void TzelInspector::MoveTo(const QModelIndex& node) {
  if (node.isValid()) setCurrentIndex(node);
}

// Tab and Shift+Tab go on to the neighbouring row.
void TzelInspector::closeEditor(QWidget* editor, QAbstractItemDelegate::EndEditHint hint) {
  const QPersistentModelIndex row = QModelIndex(FEdited).siblingAtColumn(kNameColumn);
  QTreeView::closeEditor(editor, QAbstractItemDelegate::NoHint);
  if (hint == QAbstractItemDelegate::EditNextItem) MoveTo(indexBelow(row));
  if (hint == QAbstractItemDelegate::EditPreviousItem) MoveTo(indexAbove(row));
}

// A click on the row that already has the focus edits it again.
void TzelInspector::mousePressEvent(QMouseEvent* event) {
  const QPersistentModelIndex pressed = indexAt(event->pos());
  const bool wasCurrent = pressed.isValid() && pressed == currentIndex();
  const QScopedValueRollback pressing(FIsPressing, event->button() == Qt::LeftButton);
  QTreeView::mousePressEvent(event);
  if (wasCurrent && pressed.column() == kValueColumn && event->button() == Qt::LeftButton)
    EditNode(pressed);
}

void TzelInspector::keyPressEvent(QKeyEvent* event) {
  const QModelIndex cell = currentIndex().siblingAtColumn(kValueColumn);
  if (event->key() != Qt::Key_F2 && event->key() != Qt::Key_Space) {
    QTreeView::keyPressEvent(event);
  } else if (cell.flags().testFlag(Qt::ItemIsUserCheckable)) {
    const bool isChecked = cell.data(Qt::CheckStateRole) == Qt::Checked;
    FModel->setData(cell, isChecked ? Qt::Unchecked : Qt::Checked, Qt::CheckStateRole);
  } else {
    EditNode(cell);
  }
}

void TzelInspector::resizeEvent(QResizeEvent* event) {
  QTreeView::resizeEvent(event);
  setColumnWidth(kNameColumn, qRound(viewport()->width() * FNameShare));
}

}  // namespace orv
