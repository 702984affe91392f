// Adds a port or changes one, and tests whether its printer can be reached. OK stores it.
#pragma once

#include <QDialog>

#include "platform/port_config_record.h"

class QComboBox;
class QFormLayout;
class QLabel;
class QLineEdit;
class QSpinBox;

namespace orv::printers {

QString PortTypeName(platform::PortType type);

class TPortDialog : public QDialog {
 public:
  // Changes `port`, or adds a new port when the name is empty.
  TPortDialog(const QString& port, QWidget* parent);

  QString PortName() const;
  void accept() override;

 private:
  enum class Family { Network, Serial, Parallel, Usb };

  // A number in the port's record, with the widget that shows it.
  struct TNumber {
    Family For;
    int32_t platform::PortConfigRecord::*Field;
    QWidget* Widget;
    const char* Property;
  };

  void AddChoice(const char* caption, int32_t platform::PortConfigRecord::*field,
                 const QStringList& items, int chosen);
  void AddNumber(Family family, const char* caption, int32_t platform::PortConfigRecord::*field,
                 int least, int most, int value);
  void AddFields();
  QWidget* NewButtons();
  void Load();
  platform::PortType Type() const;
  Family ChosenFamily() const;
  void ShowFieldsOfType();
  void FollowAddress();
  platform::PortConfigRecord Settings() const;
  void Test();

  std::optional<platform::PortConfigRecord> FStored;
  QFormLayout* FForm;
  QComboBox* FType;
  QLineEdit* FHost;
  QComboBox* FDevice;
  QLineEdit* FName;
  QLabel* FResult;
  QPushButton* FTest = nullptr;
  QPushButton* FOk = nullptr;
  std::vector<TNumber> FNumbers;
  int FTestNumber = 0;
};

}  // namespace orv::printers
