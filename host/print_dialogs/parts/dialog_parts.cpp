#include "host/print_dialogs/parts/dialog_parts.h"

#include <QLabel>
#include <QSpinBox>

#include "host/controls/layouts.h"
#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

// Finds the same device in another list. A device with the same name but another model has replaced
// it, and keeps its own settings.
TzelCustomDevice* FindTwin(const TzelDevices& devices, const TzelCustomDevice& device) {
  for (const auto& other : devices.List()) {
    if (other->DeviceName() == device.DeviceName() && other->DeviceType() == device.DeviceType() &&
        other->ModelID() == device.ModelID())
      return other.get();
  }
  return nullptr;
}

}  // namespace

TCheckGroup::TCheckGroup(std::initializer_list<TItem> items) {
  auto* const grid = new QGridLayout(this);
  const int rows = static_cast<int>(items.size() + 1) / 2;
  for (int place = 0; const TItem& item : items) {
    auto* const box = FBoxes[&item.Switch] = new QCheckBox;
    SetText(*box, item.Caption);
    grid->addWidget(box, place % rows, place / rows);
    ++place;
    connect(box, &QCheckBox::clicked, this, [this, &value = item.Switch](bool on) {
      value.On = on;
      emit Clicked();
    });
  }
  grid->setRowStretch(rows, 1);
}

void TCheckGroup::ShowSwitches() {
  for (const auto& [value, box] : FBoxes) {
    box->setChecked(value->On);
    box->setEnabled(value->Enabled);
  }
}

QSpinBox* NewCountEdit(const char* name, int maximum) {
  auto* const edit = new QSpinBox;
  edit->setObjectName(name);
  edit->setRange(1, maximum);
  edit->setAlignment(Qt::AlignRight);
  edit->setCorrectionMode(QSpinBox::CorrectToNearestValue);
  return edit;
}

QLabel* NewWarning(const char* name) {
  QLabel* const label = NewPlainLabel();
  label->setObjectName(name);
  label->setStyleSheet(QStringLiteral(
      "QLabel { color: white; background: #c0392b; font-style: italic; padding: 3px }"));
  label->setAlignment(Qt::AlignCenter);
  label->setWordWrap(true);
  label->hide();
  return label;
}

void MergeDocDevicesConfig(const TzelDevices& documentDevices, TzelDevices& devices) {
  const TItemUpdate noChangeOfTheUser(devices);
  for (const auto& source : documentDevices.List()) {
    if (TzelCustomDevice* const device = FindTwin(devices, *source))
      device->AssignSettings(*source);
  }
}

bool CopyConfigTo(TzelDevices& devices, const TzelCustomDevice& source) {
  TzelCustomDevice* const device = FindTwin(devices, source);
  if (!device) return false;
  device->Assign(source, false, false);
  ReportSettings(devices);
  return true;
}

void ReportSettings(TzelDevices& devices) {
  devices.SetCurrentDevice(devices.GetCurrentDevice());
}

TzelDevices::TDevicePtr Shared(const TzelDevices& devices, const TzelCustomDevice* device) {
  const int index = devices.FindDeviceIndex(device);
  return index < 0 ? nullptr : devices.List()[index];
}

}  // namespace orv
