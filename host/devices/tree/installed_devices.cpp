#include "host/devices/tree/installed_devices.h"

#include <QLabel>
#include <QToolButton>
#include <QTreeWidget>

#include "common/printers/printers_proxy.h"
#include "common/text/translate.h"
#include "host/controls/layouts.h"
#include "host/devices/tree/device_state.h"
#include "host/devices/tree/group_row.h"
#include "host/settings/app_user_settings.h"
#include "model/devices/printer/direct_printer.h"
#include "model/devices/system_printer/gdi_printer.h"
#include "packages/framework/interfaces/device_services.h"
#include "packages/framework/interfaces/plugin_interfaces.h"
#include "packages/framework/look/icons.h"
#include "packages/framework/messages/host_message.h"

namespace orv {
namespace {

using enum TzelDeviceType;

// The data role with the index of the row's device in the list, or -1.
constexpr int kDeviceIndexRole = Qt::UserRole;

bool HasWindowsDriver() {
  const auto* const drivers = Service<IZelDriverServices>();
  return drivers &&
         drivers->FindDeviceDriver(QString::fromLatin1(TzelGDIPrinterDevice::kClass.Name));
}

}  // namespace

TzelCustomDevice* FindLivingDevice(const TzelDevices& devices, const QString& name) {
  for (const auto& device : devices.List())
    if (device->DeviceName() == name && !device->IsBeingDeleted()) return device.get();
  return nullptr;
}

TframeInstalledDevices::TframeInstalledDevices(TMode mode, const char* caption,
                                               const TzelAppUserSettings& settings, QWidget* parent)
    : QWidget(parent),
      FMode(mode),
      FAppUserSettings(settings),
      FTree(NewList({N_("Devices")})),
      FConfigureButton(new QToolButton(FTree->viewport())) {
  auto* const column = new QVBoxLayout(this);
  column->setContentsMargins({});
  if (*caption) column->addWidget(NewHeading(caption));
  column->addWidget(FTree);
  setFocusProxy(FTree);
  FTree->setRootIsDecorated(true);
  FTree->setIconSize({22, 22});
  FTree->setEditTriggers(QTreeWidget::NoEditTriggers);
  FTree->setContextMenuPolicy(Qt::ActionsContextMenu);
  FTree->viewport()->installEventFilter(this);
  FConfigureButton->setFocusPolicy(Qt::NoFocus);
  FConfigureButton->hide();

  connect(FTree, &QTreeWidget::itemSelectionChanged, this,
          &TframeInstalledDevices::SelectionChanged);
  connect(FTree, &QTreeWidget::itemChanged, this, &TframeInstalledDevices::TakeNewName);
  connect(FTree, &QTreeWidget::itemDoubleClicked, this, [this](const QTreeWidgetItem* row) {
    if (row->parent()) emit DeviceDoubleClicked();
  });

  const auto noteChange = [this](TzelCustomDevice& device) { NoteChange(device); };
  FDevices.OnAddDevice = noteChange;
  FDevices.SetOnDeviceChanged(noteChange);
  FDevices.SetOnDeviceParamChanged(noteChange);
  FDevices.OnChange = [this](TzelDevices&) {
    if (!FDevices.InUpdate()) RefreshDevices();
  };
  FDevices.OnEndUpdate = [this](TzelDevices&) { RefreshDevices(); };
  RefreshDevices();
}

void TframeInstalledDevices::SetDevices(const TzelDevices& source, TzelDeviceAssignOp operation) {
  FDevices.Assign(source, operation);
  FChangedDevicesList.clear();
}

void TframeInstalledDevices::SetHideWindowsDevices(bool value) {
  FHideWindowsDevices = value;
  RefreshDevices();
}

void TframeInstalledDevices::RefreshDevices() {
  const QTreeWidgetItem* const selected = SelectedRow();
  const QString name = selected ? selected->text(0) : QString();
  const bool isNative = selected && selected->parent() == FNativeDevices;
  {
    const QSignalBlocker quiet(FTree);
    FTree->clear();
    const auto addGroup = [this](const char* key) {
      return AddGroupRow(*FTree, Tr(key), FAppUserSettings.GetColor(QString::fromLatin1(key), 0));
    };
    FNativeDevices = addGroup(N_("Native devices"));
    FWindowsDevices =
        !FHideWindowsDevices && HasWindowsDriver() ? addGroup(N_("Windows printers")) : nullptr;
    AddDeviceRows();
    UpdateRows();
    FTree->expandAll();
    if (selected) Select(FindRow(isNative ? FNativeDevices : FWindowsDevices, name));
  }
  emit SelectionChanged();
}

void TframeInstalledDevices::AddDeviceRows() {
  for (int i = 0; i < FDevices.Count(); ++i) {
    const TzelCustomDevice& device = *FDevices.GetDevice(i);
    const bool isWindows = FMode == TMode::Document && device.DeviceType() == zeldtGDIPrinter;
    QTreeWidgetItem* const group = isWindows ? FWindowsDevices : FNativeDevices;
    if (group && !device.IsBeingDeleted()) AddRow(*group, device.DeviceName(), i);
  }
  if (FMode == TMode::System && FWindowsDevices) {
    for (const QString& name : TPrintersProxy::GetPrinters().Strings())
      AddRow(*FWindowsDevices, name, -1);
  }
}

void TframeInstalledDevices::AddRow(QTreeWidgetItem& group, const QString& name, int deviceIndex) {
  auto* const row = new QTreeWidgetItem(&group, {name});
  row->setData(0, kDeviceIndexRole, deviceIndex);
  row->setIcon(0, Icon(&group == FNativeDevices ? "document-print" : "printer"));
  if (deviceIndex >= 0) row->setFlags(row->flags() | Qt::ItemIsEditable);
}

void TframeInstalledDevices::UpdateRows() {
  const QSignalBlocker quiet(FTree);
  for (QTreeWidgetItemIterator row(FTree); *row; ++row) {
    const TzelCustomDevice* const device = DeviceOf(*row);
    if (!device) continue;
    (*row)->setText(0, device->DeviceName());
    const auto* const printer = dynamic_cast<const TzelDirectPrinterDevice*>(device);
    // A change of the row would reset its open editor.
    if (!printer || FTree->isPersistentEditorOpen(*row)) continue;
    QString hint = printer->HintValue();
    if (FMode == TMode::System) {
      (*row)->setIcon(0, StateIcon(StateOf(*printer)));
      hint += u'\n' + printer->GetDeviceStatus()->StatusString();
    }
    (*row)->setToolTip(0, PlainToolTip(hint.trimmed()));
  }
}

bool TframeInstalledDevices::IsChanged(const TzelCustomDevice& device) const {
  return std::ranges::count(FChangedDevicesList, device.ID()) > 0;
}

void TframeInstalledDevices::NoteChange(const TzelCustomDevice& device) {
  if (FDevices.InUpdate()) return;
  if (!IsChanged(device)) FChangedDevicesList.push_back(device.ID());
  UpdateRows();
}

QTreeWidgetItem* TframeInstalledDevices::SelectedRow() const {
  QTreeWidgetItem* const row = FTree->selectedItems().value(0);
  return row && row->parent() ? row : nullptr;
}

TzelCustomDevice* TframeInstalledDevices::DeviceOf(const QTreeWidgetItem* row) const {
  const int index = row && row->parent() ? row->data(0, kDeviceIndexRole).toInt() : -1;
  return index >= 0 && index < FDevices.Count() ? FDevices.GetDevice(index) : nullptr;
}

TzelCustomDevice* TframeInstalledDevices::SelectedDevice() const {
  return DeviceOf(SelectedRow());
}

QString TframeInstalledDevices::SelectedWinDeviceName() const {
  const QTreeWidgetItem* const row = SelectedRow();
  return row && row->parent() == FWindowsDevices ? row->text(0) : QString();
}

QTreeWidgetItem* TframeInstalledDevices::FindRow(QTreeWidgetItem* group,
                                                 const QString& name) const {
  for (int i = 0; group && i < group->childCount(); ++i)
    if (group->child(i)->text(0) == name) return group->child(i);
  return nullptr;
}

bool TframeInstalledDevices::Select(QTreeWidgetItem* row) {
  if (row) FTree->setCurrentItem(row);
  return row;
}

bool TframeInstalledDevices::SetDeviceNode(const TzelCustomDevice* device) {
  if (!device) return false;
  if (device->DeviceType() == zeldtGDIPrinter)
    return Select(FindRow(FWindowsDevices, device->DeviceName()));
  if (Select(FindRow(FNativeDevices, device->DeviceName()))) return true;
  for (int i = 0; device->DeviceType() == zeldtDirectPrinter && i < FNativeDevices->childCount();
       ++i) {
    QTreeWidgetItem* const row = FNativeDevices->child(i);
    if (DeviceOf(row)->ModelID() == device->ModelID()) return Select(row);
  }
  if (!SetDeviceNodeIndex(0, zeldtDirectPrinter)) SetDeviceNodeIndex(0, zeldtGDIPrinter);
  return false;
}

bool TframeInstalledDevices::SetDeviceNodeIndex(int index, TzelDeviceType group) {
  QTreeWidgetItem* const head = group == zeldtGDIPrinter ? FWindowsDevices : FNativeDevices;
  return head && Select(head->child(index));
}

void TframeInstalledDevices::RemoveSelectedDevice() {
  TzelCustomDevice* const device = SelectedDevice();
  if (!device) return;
  FTree->clearSelection();
  if (FMode == TMode::System) {
    device->SetDeviceIntStatus(TzelDeviceIntStatus::zeldisDeleting);
    return RefreshDevices();
  }
  NoteChange(*device);
  const int index = FDevices.FindDeviceIndex(device);
  const int current = FDevices.CurrentDeviceIndex();
  FDevices.Delete(index);
  if (current > index) FDevices.SetCurrentDeviceIndex(current - 1);
}

void TframeInstalledDevices::RenameSelectedDevice() {
  if (SelectedDevice()) FTree->editItem(SelectedRow());
}

void TframeInstalledDevices::TakeNewName(QTreeWidgetItem* row) {
  // Printing finds a device by its name, so the name must be unique.
  TzelCustomDevice* const device = DeviceOf(row);
  const QString name = row->text(0);
  if (device && !name.trimmed().isEmpty() && !FindLivingDevice(FDevices, name))
    device->SetDeviceName(name);
  UpdateRows();
}

void TframeInstalledDevices::SetConfigureAction(QAction& action, bool onWindowsPrinters) {
  FConfigureButton->setDefaultAction(&action);
  FShowGDIDeviceConfigBtn = onWindowsPrinters;
}

// Moves the configure button when the tree is repainted, which happens whenever the selected row or
// the focus changes.
bool TframeInstalledDevices::eventFilter(QObject*, QEvent* event) {
  if (event->type() == QEvent::Paint) PlaceConfigureButton();
  return false;
}

void TframeInstalledDevices::PlaceConfigureButton() {
  const QTreeWidgetItem* const row = SelectedRow();
  const bool isWanted = row && FConfigureButton->defaultAction() && FTree->hasFocus() &&
                        (row->parent() == FNativeDevices || FShowGDIDeviceConfigBtn);
  if (isWanted) {
    const QRect line = FTree->visualItemRect(row);
    FConfigureButton->setGeometry(FTree->viewport()->width() - line.height(), line.top(),
                                  line.height(), line.height());
  }
  FConfigureButton->setVisible(isWanted);
}

void TframeInstalledDevices::showEvent(QShowEvent*) {
  IZelPlugin* const kernel = FMode == TMode::System ? PrintersKernel() : nullptr;
  if (!kernel) return;
  kernel->RegisterNotifyWindow(this, *this);
  for (const auto& device : FDevices.List()) TakeStatus(*device);
  UpdateRows();
}

void TframeInstalledDevices::hideEvent(QHideEvent*) {
  if (IZelPlugin* const kernel = PrintersKernel()) kernel->UnRegisterNotifyWindow(this, *this);
}

void TframeInstalledDevices::changeEvent(QEvent* event) {
  if (event->type() == QEvent::PaletteChange) UpdateRows();  // the icons depend on the colours
  QWidget::changeEvent(event);
}

void TframeInstalledDevices::customEvent(QEvent* event) {
  const THostMessage* const message = THostMessage::From(event);
  if (!message || message->Number() != WM_DEVICESTATUSCHANGED) return;
  const auto* const id = message->Content<TDeviceID>();
  if (TzelCustomDevice* const copy =
          id ? FDevices.FindDeviceByID(static_cast<uint32_t>(*id)) : nullptr) {
    TakeStatus(*copy);
    UpdateRows();
  }
}

}  // namespace orv
