// The page of the choice list editor on which the user types the choices.
#pragma once

#include <QWidget>

class QLabel;
class QLineEdit;
class QListWidget;
class QPushButton;

namespace orv {

class TzelPromptChoiceList;

class TFixedChoices : public QWidget {
 public:
  TFixedChoices();

  // Load and Store copy the choices and whether they may repeat.
  void Load(const TzelPromptChoiceList& choices);
  void Store(TzelPromptChoiceList& choices) const;
  void SetSorted(bool value);

 protected:
  // Enter in the value adds it, and does not close the dialog.
  void keyPressEvent(QKeyEvent* event) override;

 private:
  void AddMenu();
  QStringList Choices() const;
  void Show(QStringList choices);
  void Add();
  void RemoveSelected();
  void SelectionChanged();

  QListWidget* FList;
  QLineEdit* FValue;
  QPushButton* FRemove;
  QLabel* FNotice;
  QAction* FDelete = nullptr;
  QAction* FAllowDuplicates = nullptr;
  bool FIsSorted = false;
};

}  // namespace orv
