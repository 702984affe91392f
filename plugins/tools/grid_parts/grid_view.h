// A table of records in which typing searches the current column.
#pragma once

#include <QStyledItemDelegate>
#include <QTableView>

namespace orv {

// The default delegate of a TGridView.
class TGridDelegate : public QStyledItemDelegate {
 public:
  using QStyledItemDelegate::QStyledItemDelegate;

 protected:
  void initStyleOption(QStyleOptionViewItem* option, const QModelIndex& index) const override;
};

class TGridView : public QTableView {
  Q_OBJECT

 public:
  explicit TGridView(QAbstractItemModel& model);

  // Moves to a row in the same column. A row outside the table means the nearest one.
  void GoToRow(int row);
  // Opens the editor of the current cell, if it has one.
  void EditCurrent();
  // Passes the text of an open cell editor to the model, or discards it.
  void CommitEditor();
  void RevertEditor();
  bool IsEditing() const { return state() == EditingState; }

  // Returns the number of the current record, which is 0 if there is none, and the number of
  // records.
  virtual std::pair<int, int> RecordPosition() const;
  // Returns the text that the user has typed to find a record.
  const QString& SearchText() const { return FSearchText; }

  void keyboardSearch(const QString& typed) override;

 signals:
  // The current cell, the search text or the number of rows has changed, or an editor was opened or
  // closed.
  void StatusChanged();

 protected:
  bool event(QEvent* event) override;
  bool edit(const QModelIndex& cell, EditTrigger trigger, QEvent* event) override;
  void keyPressEvent(QKeyEvent* event) override;
  void currentChanged(const QModelIndex& current, const QModelIndex& previous) override;
  void closeEditor(QWidget* editor, QAbstractItemDelegate::EndEditHint hint) override;

 private:
  // The enabled action that has this key as its shortcut, or null.
  QAction* ActionFor(const QKeyEvent& key) const;
  void SearchFor(const QString& text);

  int FColumn = 0;  // the current column, kept when the model is reset
  QString FSearchText;
};

}  // namespace orv
