// The settings of a peripheral. The groups depend on its kind, and the limits on its model.
#pragma once

#include <QWidget>

#include "packages/framework/binder/binder.h"

class QGroupBox;
class QHBoxLayout;
class QVBoxLayout;

namespace orv {

class TPrinterModelDevice;
class TzelCustomDevice;
class TzelCustomDeviceOption;

class TOptionParameters : public QWidget {
 public:
  // `option` belongs to a device and must outlive this page. Null stands for no peripheral.
  explicit TOptionParameters(TzelCustomDeviceOption* option);

  void Store();

 private:
  // Adds the group with the check box that enables the peripheral.
  QVBoxLayout& AddMainGroup(const QString& title);
  void AddPrinterGroups(const TPrinterModelDevice& printer);
  void AddTearOff(const TPrinterModelDevice& printer);
  void AddPeelOff(const TPrinterModelDevice& printer);
  void AddApplicator(QFormLayout& form, const TPrinterModelDevice& printer);
  void AddBeltApplicator(QFormLayout& form, const TPrinterModelDevice& printer);
  void AddCutter(const TzelCustomDevice& device);
  void AddPerforator(const TPrinterModelDevice& printer);
  void AddLabelMarker(const TzelCustomDevice& device);

  // The field is enabled while any of the check boxes is ticked.
  static void Follow(TFormField& field, std::vector<const TFormField*> checkBoxes);

  TzelCustomDeviceOption* FOption;
  QHBoxLayout* FGroups;
  QGroupBox* FMainGroup = nullptr;
  TBinder<TzelCustomDeviceOption> FBinder;
};

}  // namespace orv
