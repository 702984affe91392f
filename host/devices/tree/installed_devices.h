// The tree of "Native devices" and "Windows printers" that dialogs embed. It works on a copy of a
// device list and notes which devices change, so that its dialog can apply them on OK. While it is
// visible its printers show the state that the communication kernel reports.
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
    System,    // the list's devices, and the printers that are installed on the computer
    Document,  // both groups come from the list, and show no state
  };

  // `caption` is the key of its heading. The settings give the colours, and must outlive it.
  TframeInstalledDevices(TMode mode, const char* caption, const TzelAppUserSettings& settings,
                         QWidget* parent = nullptr);

  // The working copy. The rows follow additions and removals.
  TzelDevices& Devices() { return FDevices; }
  const TzelDevices& Devices() const { return FDevices; }
  // Nothing counts as changed afterwards.
  void SetDevices(const TzelDevices& source, TzelDeviceAssignOp operation);
  // Makes the rows anew. What was selected stays so if it is still there.
  void RefreshDevices();
  void SetHideWindowsDevices(bool value);

  // The identifiers of those that were added, changed or removed, each once.
  const std::vector<uint32_t>& ChangedDevicesList() const { return FChangedDevicesList; }
  bool DevicesChanged() const { return !FChangedDevicesList.empty(); }
  bool IsChanged(const TzelCustomDevice& device) const;

  // Null for a group, and for a Windows printer in system mode.
  TzelCustomDevice* SelectedDevice() const;
  // Empty unless a Windows printer is selected.
  QString SelectedWinDeviceName() const;
  // Selects the row of that name, or else of a printer of the same model. When there is none it
  // answers false, and for a native device selects the first row that there is.
  bool SetDeviceNode(const TzelCustomDevice* device);
  // By its place in the group of that type: zeldtGDIPrinter or zeldtDirectPrinter.
  bool SetDeviceNodeIndex(int index, TzelDeviceType group);

  // In system mode the device is only marked as being deleted.
  void RemoveSelectedDevice();
  // Opens an editor in its row. An empty name and that of another device are refused.
  void RenameSelectedDevice();

  // A small button at the end of the selected row triggers the action.
  void SetConfigureAction(QAction& action, bool onWindowsPrinters);
  // For the context menu, whose entries are its actions.
  QTreeWidget& Tree() const { return *FTree; }

 signals:
  void SelectionChanged();
  // Not on a group.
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
  QTreeWidgetItem* FWindowsDevices = nullptr;  // null while that group is not shown
};

// The first that has the name and is not being deleted; null for none.
TzelCustomDevice* FindLivingDevice(const TzelDevices& devices, const QString& name);

}  // namespace orv
