// An ordered list of devices with a current one. The workstation and each label document have their
// own list. It owns its devices and gives them the connection to the catalogue. It must be used in
// the user interface's thread.
#pragma once

#include "model/devices/device/custom_device.h"

namespace orv {

enum class TzelDeviceAssignOp {
  zeldaStandard,       // both lists contain the same device objects
  zeldaCopy,           // the copies have the identifiers and statuses of their originals
  zeldaCopyWithReset,  // like zeldaCopy, but the port settings of the copies count as unchanged
  zeldaUpdate,         // takes back an edited copy, matching the devices by identifier
};

using TzelOnDeviceListChange = TzelOnDeviceChange;

class ZELOBJECTSDB_EXPORT TzelDevices : public TzelBase {
 public:
  using TDevicePtr = std::shared_ptr<TzelCustomDevice>;
  using TEvent = std::function<void(TzelDevices&)>;

  const QString& DevicesDBConnection() const { return FDevicesDBConnection; }
  void SetDevicesDBConnection(const QString& value);

  // New creates and appends a device and fires OnAddDevice and OnChange. The model is set after
  // these events.
  TzelCustomDevice* New(TzelDeviceType type);
  TzelCustomDevice* New(TzelDeviceType type, int modelID);
  // Returns null when the class is null or not registered.
  TzelCustomDevice* New(const TzelDeviceClass* deviceClass);
  TzelCustomDevice* New(const QString& className);
  // Returns the index of the added device; -1 for null.
  int Add(TDevicePtr device);
  // Replaces a device without triggering events. The new device does not get the list's catalogue
  // connection and event handlers.
  void SetDevice(int index, TDevicePtr device);

  // Deletes a device. An invalid index is ignored. The current index does not change, so the caller
  // must correct it. A handler of OnBeforeDeviceRemove can keep the device in the list by marking
  // it as being deleted.
  void Delete(int index);
  void Delete(const TzelCustomDevice* device) { Delete(FindDeviceIndex(device)); }
  void DeleteWithNoChangeTrigger(int index);
  void Clear();

  const std::vector<TDevicePtr>& List() const { return FDevices; }
  int Count() const { return static_cast<int>(FDevices.size()); }
  // Returns the number of devices, except those that are being deleted.
  int Count2() const;
  // Throws EzelOutOfRange for an index outside the list.
  TzelCustomDevice* GetDevice(int index) const;

  // These functions return the first matching device, or else -1 or null.
  int FindDeviceIndex(const TzelCustomDevice* device) const;
  int ExistDeviceName(const QString& name) const;
  TzelCustomDevice* FindDeviceByID(uint32_t id) const;
  TzelCustomDevice* FindDeviceByModelID(int modelID) const;
  TzelCustomDevice* FindDeviceByClass(TzelDeviceType type) const;
  std::vector<TzelCustomDevice*> FindDevicesByClass(TzelDeviceTypes types) const;
  int CountByClass(TzelDeviceType type) const;

  TzelDeviceIntStatus GetDeviceIntStatus(int index) const;
  void SetDeviceIntStatus(int index, TzelDeviceIntStatus value);
  // Marks all devices as existing, without events.
  void ResetInternalStatus();

  // The current device's index is -1 at first. The setters ignore a device that is not in the list.
  int CurrentDeviceIndex() const { return FCurrentDeviceIndex; }
  void SetCurrentDeviceIndex(int value);
  TzelCustomDevice* GetCurrentDevice() const { return DeviceOrNull(FCurrentDeviceIndex); }
  void SetCurrentDevice(const TzelCustomDevice* device);

  // Sorts the devices by name, ignoring the case of the letters A to Z. The current device remains
  // the current one.
  void Sort();
  void Assign(const TzelDevices& source, TzelDeviceAssignOp operation);

  // Appends the stored devices to the list, and fires no event.
  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;
  // Saves the list for a file that leaves the workstation: without the passwords that users have
  // set for printers' web interfaces.
  void SaveToDocument(pugi::xml_node node) const;
  void DoChanged() override;

  // Sets the event handlers of all devices in the list and of those that will be added.
  void SetOnDeviceChanging(TzelOnDeviceChange handler);
  void SetOnDeviceChanged(TzelOnDeviceChange handler);
  void SetOnDeviceParamChanged(TzelOnDeviceChange handler);

  TzelOnDeviceListChange OnAddDevice;
  TzelOnDeviceListChange OnBeforeDeviceRemove;
  TEvent OnDeviceIndexChanged;
  TEvent OnChange;  // triggered after additions, removals and assignments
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
