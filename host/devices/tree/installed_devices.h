// A tree with the groups "Native devices" and "Windows printers", which is a part of several
// dialogs. It works on a copy of a device list and tracks the changed devices, so that the dialog
// can apply the changes after OK. While it is visible, it shows the printers' states from the
// communication kernel.
#pragma once

#include <QWidget>

#include "model/devices/list/devices.h"

class QToolButton;
class QTreeWidget;
class QTreeWidgetItem;

namespace orv {

class TzelAppUserSettings;

class TframeInstalledDevices : public QWidget {
  Q_OBJECT

 public:
  enum class TMode {
    // Contains the devices of the list, and the printers that are installed on the computer.
    System,
    Document,  // contains only devices of the list, without their states
  };

  // `caption` is the translation key of the heading. `settings` give the groups' colours, and must
  // outlive the widget.
  TframeInstalledDevices(TMode mode, const char* caption, const TzelAppUserSettings& settings,
                         QWidget* parent = nullptr);

  // The working copy of the device list. The tree follows its additions and removals.
  TzelDevices& Devices() { return FDevices; }
  const TzelDevices& Devices() const { return FDevices; }
  // Copies `source` into the working copy, and forgets earlier changes.
  void SetDevices(const TzelDevices& source, TzelDeviceAssignOp operation);
  // Rebuilds the rows, and selects the same device again if it still exists.
  void RefreshDevices();
  void SetHideWindowsDevices(bool value);

  // The identifiers of the devices that were added, changed or removed, each once.
  const std::vector<uint32_t>& ChangedDevicesList() const { return FChangedDevicesList; }
  bool DevicesChanged() const { return !FChangedDevicesList.empty(); }
  bool IsChanged(const TzelCustomDevice& device) const;

  // The selected device; null for a group's row, and for a Windows printer in system mode.
  TzelCustomDevice* SelectedDevice() const;
  // The name of the selected Windows printer; empty when another row is selected.
  QString SelectedWinDeviceName() const;
  // Selects the device with this name, or else a printer of the same model. Returns false if there
  // is neither. For a native device, the first device in the tree is then selected.
  bool SetDeviceNode(const TzelCustomDevice* device);
  // Selects the row at `index` in the group of that type: zeldtGDIPrinter or zeldtDirectPrinter.
  bool SetDeviceNodeIndex(int index, TzelDeviceType group);

  // Removes the selected device. In system mode it is only marked as being deleted.
  void RemoveSelectedDevice();
  // Opens an editor in the selected row. It refuses an empty name and that of another device.
  void RenameSelectedDevice();

  // Shows a small button at the end of the selected row that triggers the action.
  void SetConfigureAction(QAction& action, bool onWindowsPrinters);
  // Returns the tree. Its actions are the entries of its context menu.
  QTreeWidget& Tree() const { return *FTree; }

 signals:
  void SelectionChanged();
  // The user has double-clicked a device, not a group's row.
  void DeviceDoubleClicked();

 protected:
  void showEvent(QShowEvent* event) override;
  void hideEvent(QHideEvent* event) override;
  void changeEvent(QEvent* event) override;
  void customEvent(QEvent* event) override;
  bool eventFilter(QObject* watched, QEvent* event) override;

 private:
  void AddDeviceRows();
  void AddRow(QTreeWidgetItem& group, const QString& name, int deviceIndex);
  void UpdateRows();
  void NoteChange(const TzelCustomDevice& device);
  void TakeNewName(QTreeWidgetItem* row);
  void PlaceConfigureButton();

  QTreeWidgetItem* SelectedRow() const;
  QTreeWidgetItem* FindRow(QTreeWidgetItem* group, const QString& name) const;
  bool Select(QTreeWidgetItem* row);
  TzelCustomDevice* DeviceOf(const QTreeWidgetItem* row) const;

  TMode FMode;
  const TzelAppUserSettings& FAppUserSettings;
  TzelDevices FDevices;
  std::vector<uint32_t> FChangedDevicesList;
  bool FHideWindowsDevices = false;
  bool FShowGDIDeviceConfigBtn = false;

  QTreeWidget* FTree;
  QToolButton* FConfigureButton;
  QTreeWidgetItem* FNativeDevices = nullptr;
  QTreeWidgetItem* FWindowsDevices = nullptr;  // null while this group is hidden
};

// Returns the first device with this name that is not being deleted, or null if there is none.
TzelCustomDevice* FindLivingDevice(const TzelDevices& devices, const QString& name);

}  // namespace orv
