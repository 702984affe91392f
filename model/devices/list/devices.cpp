#include "model/devices/list/devices.h"

#include <unordered_map>

#include "base/ascii.h"
#include "model/base/errors.h"
#include "model/devices/device/option_registry.h"
#include "model/devices/list/device_registry.h"
#include "model/devices/ports/tcp_port.h"

namespace orv {
namespace {

// Returns the devices by their identifiers. If two devices have the same one, the first is used.
std::unordered_map<uint32_t, TzelDevices::TDevicePtr> ByID(const TzelDevices& devices) {
  std::unordered_map<uint32_t, TzelDevices::TDevicePtr> found;
  for (const auto& device : devices.List()) found.try_emplace(device->ID(), device);
  return found;
}

bool NameSortsBefore(const QString& a, const QString& b) {
  const auto upper = [](QChar c) { return base::ToUpper(c.unicode()); };
  return std::ranges::lexicographical_compare(a, b, std::less{}, upper, upper);
}

}  // namespace

void TzelDevices::SetDevicesDBConnection(const QString& value) {
  if (value == FDevicesDBConnection) return;
  FDevicesDBConnection = value;
  TzelRegisterDevicesOptions::SetDBConnection(value);
  for (const TDevicePtr& device : FDevices) device->SetDevicesDBConnection(value);
}

TzelCustomDevice* TzelDevices::New(TzelDeviceType type) {
  return New(&DeviceClassOf(type));
}

TzelCustomDevice* TzelDevices::New(TzelDeviceType type, int modelID) {
  TzelCustomDevice* const device = New(type);
  device->SetModelID(modelID);
  return device;
}

TzelCustomDevice* TzelDevices::New(const TzelDeviceClass* deviceClass) {
  if (!deviceClass) return nullptr;
  const TDevicePtr device = deviceClass->Create();
  Add(device);
  return device.get();
}

TzelCustomDevice* TzelDevices::New(const QString& className) {
  return New(TzelRegisterDevices::FindDevice(className));
}

int TzelDevices::Add(TDevicePtr device) {
  if (!device) return -1;
  const int index = Count();
  FDevices.push_back(device);
  device->OnDeviceChanging = FOnDeviceChanging;
  device->OnDeviceChanged = FOnDeviceChanged;
  device->OnParamChanged = FOnDeviceParamChanged;
  device->SetDevicesDBConnection(FDevicesDBConnection);
  if (OnAddDevice) OnAddDevice(*device);
  Fire(OnChange);
  return index;
}

void TzelDevices::SetDevice(int index, TDevicePtr device) {
  if (!IsIndex(index) || !device) throw EzelOutOfRange();
  FDevices[index] = std::move(device);
}

void TzelDevices::Delete(int index) {
  if (!IsIndex(index)) return;
  const TDevicePtr device = FDevices[index];
  if (OnBeforeDeviceRemove) OnBeforeDeviceRemove(*device);
  if (!OnBeforeDeviceRemove || !device->IsBeingDeleted()) {
    // A handler may have changed the list.
    const bool inPlace = DeviceOrNull(index) == device.get();
    DeleteWithNoChangeTrigger(inPlace ? index : FindDeviceIndex(device.get()));
  }
  Fire(OnChange);
}

void TzelDevices::DeleteWithNoChangeTrigger(int index) {
  if (IsIndex(index)) FDevices.erase(FDevices.begin() + index);
}

void TzelDevices::Clear() {
  for (int index = Count() - 1; index >= 0; --index) Delete(index);
}

int TzelDevices::Count2() const {
  return static_cast<int>(
      std::ranges::count_if(FDevices, [](auto& device) { return !device->IsBeingDeleted(); }));
}

TzelCustomDevice* TzelDevices::GetDevice(int index) const {
  if (!IsIndex(index)) throw EzelOutOfRange();
  return FDevices[index].get();
}

TzelCustomDevice* TzelDevices::DeviceOrNull(int index) const {
  return IsIndex(index) ? FDevices[index].get() : nullptr;
}

int TzelDevices::IndexWhere(auto fits) const {
  const auto found = std::ranges::find_if(FDevices, [&](auto& device) { return fits(*device); });
  return found == FDevices.end() ? -1 : static_cast<int>(found - FDevices.begin());
}

int TzelDevices::FindDeviceIndex(const TzelCustomDevice* device) const {
  return IndexWhere([&](auto& held) { return &held == device; });
}

int TzelDevices::ExistDeviceName(const QString& name) const {
  return IndexWhere([&](auto& device) { return device.DeviceName() == name; });
}

TzelCustomDevice* TzelDevices::FindDeviceByID(uint32_t id) const {
  return DeviceOrNull(IndexWhere([&](auto& device) { return device.ID() == id; }));
}

TzelCustomDevice* TzelDevices::FindDeviceByModelID(int modelID) const {
  return DeviceOrNull(IndexWhere([&](auto& device) { return device.ModelID() == modelID; }));
}

TzelCustomDevice* TzelDevices::FindDeviceByClass(TzelDeviceType type) const {
  return DeviceOrNull(IndexWhere([&](auto& device) { return device.DeviceType() == type; }));
}

std::vector<TzelCustomDevice*> TzelDevices::FindDevicesByClass(TzelDeviceTypes types) const {
  std::vector<TzelCustomDevice*> found;
  for (const TDevicePtr& device : FDevices)
    if (types.Contains(device->DeviceType())) found.push_back(device.get());
  return found;
}

int TzelDevices::CountByClass(TzelDeviceType type) const {
  return static_cast<int>(FindDevicesByClass(type).size());
}

TzelDeviceIntStatus TzelDevices::GetDeviceIntStatus(int index) const {
  return GetDevice(index)->InternalStatus();
}

void TzelDevices::SetDeviceIntStatus(int index, TzelDeviceIntStatus value) {
  GetDevice(index)->SetDeviceIntStatus(value);
}

void TzelDevices::ResetInternalStatus() {
  for (const TDevicePtr& device : FDevices)
    device->SetInternalStatus(TzelDeviceIntStatus::zeldisExisting);
}

void TzelDevices::SetCurrentDeviceIndex(int value) {
  if (!IsIndex(value)) return;
  FCurrentDeviceIndex = value;
  Fire(OnDeviceIndexChanged);
}

void TzelDevices::SetCurrentDevice(const TzelCustomDevice* device) {
  SetCurrentDeviceIndex(FindDeviceIndex(device));
}

void TzelDevices::Sort() {
  const TzelCustomDevice* const current = GetCurrentDevice();
  std::ranges::stable_sort(FDevices, NameSortsBefore, &TzelCustomDevice::DeviceName);
  if (current) FCurrentDeviceIndex = FindDeviceIndex(current);
}

void TzelDevices::Assign(const TzelDevices& source, TzelDeviceAssignOp operation) {
  using enum TzelDeviceAssignOp;
  if (&source == this) return;
  const TItemUpdate update(*this);
  FDevicesDBConnection = source.FDevicesDBConnection;
  if (operation == zeldaStandard) {
    FDevices = source.FDevices;
  } else if (operation == zeldaUpdate) {
    UpdateFrom(source);
  } else {
    Clear();
    AppendCopies(source, operation == zeldaCopyWithReset);
  }
  FCurrentDeviceIndex = source.FCurrentDeviceIndex;
  Changed();
  Fire(OnChange);
}

void TzelDevices::AppendCopies(const TzelDevices& source, bool resetPortParams) {
  for (const TDevicePtr& original : source.FDevices) {
    TzelCustomDevice* const copy = New(&original->GetDeviceClass());
    copy->Assign(*original, /*statusCopy=*/true, /*copyID=*/true);
    if (resetPortParams) copy->SetPortParamsChanged(false);
  }
}

void TzelDevices::UpdateFrom(const TzelDevices& source) {
  const auto edited = ByID(source);
  for (int index = Count() - 1; index >= 0; --index) {
    const auto same = edited.find(GetDevice(index)->ID());
    if (same != edited.end() && !same->second->IsBeingDeleted()) continue;
    SetDeviceIntStatus(index, TzelDeviceIntStatus::zeldisDeleting);
    Delete(index);
  }
  const auto own = ByID(*this);
  for (const TDevicePtr& device : source.FDevices) {
    if (device->IsBeingDeleted()) continue;
    const auto same = own.find(device->ID());
    TzelCustomDevice* const target =
        same != own.end() ? same->second.get() : New(&device->GetDeviceClass());
    target->Assign(*device, /*statusCopy=*/false, /*copyID=*/false);
  }
}

void TzelDevices::LoadFromXML(pugi::xml_node node) {
  TzelBase::LoadFromXML(node);
  const int64_t currentID = xml::ReadInt64(node, "CurrentDevice", 0);
  for (const pugi::xml_node element : node.child("PrintingDevices").children("PrintingDevice")) {
    const auto* const deviceClass = TzelRegisterDevices::FindDevice(ClassNameOf(element));
    if (!deviceClass) continue;
    TDevicePtr device = deviceClass->Create();
    device->SetDevicesDBConnection(FDevicesDBConnection);
    device->LoadFromXML(element);
    device->OnDeviceChanging = FOnDeviceChanging;
    device->OnDeviceChanged = FOnDeviceChanged;
    if (device->ID() == currentID) FCurrentDeviceIndex = Count();
    FDevices.push_back(std::move(device));
  }
}

void TzelDevices::SaveToXML(pugi::xml_node node) const {
  TzelBase::SaveToXML(node);
  const TzelCustomDevice* const current = GetCurrentDevice();
  xml::Write(node, "CurrentDevice", current ? current->ID() : 0);
  const pugi::xml_node elements = node.append_child("PrintingDevices");
  for (const TDevicePtr& device : FDevices) {
    if (device->IsBeingDeleted()) continue;
    device->SaveToXML(xml::AppendPart(elements, "PrintingDevice", device->GetDeviceClass().Name));
  }
}

void TzelDevices::SaveToDocument(pugi::xml_node node) const {
  SaveToXML(node);
  for (const pugi::xml_node device : node.child("PrintingDevices").children())
    TzelTCPDevicePort::RemovePassword(device.child("PortType"));
}

void TzelDevices::DoChanged() {
  Fire(OnEndUpdate);
}

void TzelDevices::SetOnDeviceChanging(TzelOnDeviceChange handler) {
  FOnDeviceChanging = std::move(handler);
  for (const TDevicePtr& device : FDevices) device->OnDeviceChanging = FOnDeviceChanging;
}

void TzelDevices::SetOnDeviceChanged(TzelOnDeviceChange handler) {
  FOnDeviceChanged = std::move(handler);
  for (const TDevicePtr& device : FDevices) device->OnDeviceChanged = FOnDeviceChanged;
}

void TzelDevices::SetOnDeviceParamChanged(TzelOnDeviceChange handler) {
  FOnDeviceParamChanged = std::move(handler);
  for (const TDevicePtr& device : FDevices) device->OnParamChanged = FOnDeviceParamChanged;
}

}  // namespace orv
