// An ordered list of devices with a current one: the workstation has one, and so has each label
// document. It owns its devices and hands them the catalogue's connection. For the thread of the
// user interface.
#pragma once

#include "model/devices/device/custom_device.h"

namespace orv {

enum class TzelDeviceAssignOp {
  zeldaStandard,       // both lists share the same devices
  zeldaCopy,           // copies with the identifiers and statuses of their originals
  zeldaCopyWithReset,  // the same, and no copy counts as having changed port settings
  zeldaUpdate,         // takes back an edited copy, matching the devices by identifier
};

using TzelOnDeviceListChange = TzelOnDeviceChange;

class ZELOBJECTSDB_EXPORT TzelDevices : public TzelBase {
 public:
  using TDevicePtr = std::shared_ptr<TzelCustomDevice>;
  using TEvent = std::function<void(TzelDevices&)>;

  const QString& DevicesDBConnection() const { return FDevicesDBConnection; }
  void SetDevicesDBConnection(const QString& value);

  // Each appends a device and fires OnAddDevice and OnChange; the model is set after that.
  TzelCustomDevice* New(TzelDeviceType type);
  TzelCustomDevice* New(TzelDeviceType type, int modelID);
  // Both give null for no class.
  TzelCustomDevice* New(const TzelDeviceClass* deviceClass);
  TzelCustomDevice* New(const QString& className);
  // Its index; -1 for null.
  int Add(TDevicePtr device);
  // Without events, and without the list's connection and handlers.
  void SetDevice(int index, TDevicePtr device);

  // An index out of range is ignored. The current index stays as it is: the caller corrects it.
  // OnBeforeDeviceRemove keeps a device in the list by marking it as being deleted.
  void Delete(int index);
  void Delete(const TzelCustomDevice* device) { Delete(FindDeviceIndex(device)); }
  void DeleteWithNoChangeTrigger(int index);
  void Clear();

  const std::vector<TDevicePtr>& List() const { return FDevices; }
  int Count() const { return static_cast<int>(FDevices.size()); }
  // Without those that are being deleted.
  int Count2() const;
  // Throws EzelOutOfRange.
  TzelCustomDevice* GetDevice(int index) const;

  // The first that fits, or -1 or null.
  int FindDeviceIndex(const TzelCustomDevice* device) const;
  int ExistDeviceName(const QString& name) const;
  TzelCustomDevice* FindDeviceByID(uint32_t id) const;
  TzelCustomDevice* FindDeviceByModelID(int modelID) const;
  TzelCustomDevice* FindDeviceByClass(TzelDeviceType type) const;
  std::vector<TzelCustomDevice*> FindDevicesByClass(TzelDeviceTypes types) const;
  int CountByClass(TzelDeviceType type) const;

  TzelDeviceIntStatus GetDeviceIntStatus(int index) const;
  void SetDeviceIntStatus(int index, TzelDeviceIntStatus value);
  // All count as existing, without events.
  void ResetInternalStatus();

  // -1 at first. The setters ignore what is not in the list.
  int CurrentDeviceIndex() const { return FCurrentDeviceIndex; }
  void SetCurrentDeviceIndex(int value);
  TzelCustomDevice* GetCurrentDevice() const { return DeviceOrNull(FCurrentDeviceIndex); }
  void SetCurrentDevice(const TzelCustomDevice* device);

  // By name, with the letters A to Z in any case. The current device stays the current one.
  void Sort();
  void Assign(const TzelDevices& source, TzelDeviceAssignOp operation);

  // Appends, and fires no event.
  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;
  // For files that leave the workstation: without the passwords of printers' web interfaces.
  void SaveToDocument(pugi::xml_node node) const;
  void DoChanged() override;

  // The events of the devices, those in the list and those to come.
  void SetOnDeviceChanging(TzelOnDeviceChange handler);
  void SetOnDeviceChanged(TzelOnDeviceChange handler);
  void SetOnDeviceParamChanged(TzelOnDeviceChange handler);

  TzelOnDeviceListChange OnAddDevice;
  TzelOnDeviceListChange OnBeforeDeviceRemove;
  TEvent OnDeviceIndexChanged;
  TEvent OnChange;  // after additions, removals and assignments
  TEvent OnEndUpdate;

 private:
  bool IsIndex(int index) const { return index >= 0 && index < Count(); }
  TzelCustomDevice* DeviceOrNull(int index) const;
  int IndexWhere(auto fits) const;
  void Fire(const TEvent& event) {
    if (event) event(*this);
  }
  void AppendCopies(const TzelDevices& source, bool resetPortParams);
  void UpdateFrom(const TzelDevices& source);

  std::vector<TDevicePtr> FDevices;
  int FCurrentDeviceIndex = -1;
  QString FDevicesDBConnection;
  TzelOnDeviceChange FOnDeviceChanging;
  TzelOnDeviceChange FOnDeviceChanged;
  TzelOnDeviceChange FOnDeviceParamChanged;
};

}  // namespace orv
