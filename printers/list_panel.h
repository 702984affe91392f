// A table with one selected row and, above it, the commands that work on it.
#pragma once

#include <QWidget>
#include <functional>

class QToolBar;
class QTreeWidget;

namespace orv::printers {

class TListPanel : public QWidget {
  Q_OBJECT

 public:
  // The headings are keys. `emptyText` is shown while there are no rows.
  TListPanel(std::initializer_list<const char*> headings, const char* emptyText, QWidget* parent);

  // Returns the first cell of the selected row, which contains its name, or an empty string when no
  // row is selected.
  QString Selected() const;
  void Select(const QString& key);

 signals:
  void SelectionChanged();

 protected:
  using TCondition = std::function<bool()>;

  // Adds a command. Without `isEnabled`, it is enabled while a row is selected.
  QAction* AddCommand(const char* name, const char* caption, const char* icon,
                      std::function<void()> run, TCondition isEnabled = {});
  // Sets the command that a double click or Enter runs.
  void SetDefaultCommand(QAction* command);
  // Replaces the rows, and keeps the selection and the scroll position.
  void SetRows(const QList<QStringList>& rows);
  // Asks the user to confirm a deletion. `question` is a translation key in which %1 is replaced by
  // the name of the selected row.
  bool ConfirmDeletion(const char* question);

 private:
  void UpdateCommands();

  QToolBar* FCommands;
  QTreeWidget* FTable;
  QWidget* FEmptyText;
  std::vector<std::pair<QAction*, TCondition>> FConditions;
};

}  // namespace orv::printers
