// The page "Database" of the print dialog: which records are printed, and how often.
#pragma once

#include <QWidget>

#include "host/print_dialogs/parts/print_options.h"

class QAbstractButton;
class QButtonGroup;
class QComboBox;
class QLabel;
class QLineEdit;
class QSpinBox;

namespace orv {

class TzelDBConnections;
struct TzelPrintQty;

class TRecordsPage : public QWidget {
  Q_OBJECT

 public:
  // It writes the user's choice of records into the options.
  explicit TRecordsPage(TPrintOptions& options);

  // Null once the dialog has closed.
  void SetConnections(TzelDBConnections* value);
  // The request tells whether records were ticked.
  void ShowOptions(const TzelPrintQty& qty);
  // Which records are printed, in a few words; empty when none are.
  QString ChosenText(const TzelPrintQty& qty) const;
  void FillRequest(TzelPrintQty& qty) const;

 signals:
  void ChoiceChanged();
  void ViewDatabaseClicked();

 private:
  QAbstractButton* AddChoice(TRecordChoice choice, const char* caption);
  void ChooseQtyField(int index);

  TPrintOptions& FOptions;
  TzelDBConnections* FConnections = nullptr;
  QButtonGroup* FChoices;
  QLabel* FAllIndicator;
  QWidget* FRange;
  QSpinBox* FFrom;
  QSpinBox* FTo;
  QLineEdit* FFilter;
  QComboBox* FQtyField;
};

}  // namespace orv
