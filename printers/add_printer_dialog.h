// The dialog in which the user enters a model, a port and a name. OK installs the printer.
#pragma once

#include <QDialog>

class QComboBox;
class QLineEdit;

namespace orv::printers {

class TAddPrinterDialog : public QDialog {
 public:
  explicit TAddPrinterDialog(QWidget* parent);

  QString PrinterName() const;
  void accept() override;

 private:
  void FillPorts(const QString& chosen);
  void AddPort();
  void CompleteModel();
  void FollowChoices();

  QComboBox* FModel;
  QComboBox* FPort;
  QLineEdit* FName;
  QPushButton* FOk = nullptr;
};

}  // namespace orv::printers
