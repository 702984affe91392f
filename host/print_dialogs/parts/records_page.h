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
  // The page writes the user's choice of records into `options`, which must outlive it.
  explicit TRecordsPage(TPrintOptions& options);

  // The document's database connections; null once the dialog has closed.
  void SetConnections(TzelDBConnections* value);
  // Updates the page from the options. `qty` determines whether the user has selected records.
  void ShowOptions(const TzelPrintQty& qty);
  // Returns a short description of the printed records, or an empty text if no database is printed.
  QString ChosenText(const TzelPrintQty& qty) const;
  // Returns the name of the column with the quantity of each printed record. Returns an empty text
  // if there is none, or if only the current record is printed, for which the column is ignored.
  QString UsedQtyField() const;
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
