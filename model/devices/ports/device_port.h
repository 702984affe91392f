// The connection to a device. A port only contains and stores the settings. The communication
// plug-ins read them and communicate with the device, which owns the port.
#pragma once

#include <functional>

#include "model/devices/basics/class_registry.h"
#include "model/devices/basics/lazy_picture.h"
#include "model/devices/basics/with_settings.h"
#include "model/devices/catalogue/catalogue_device.h"

namespace orv {

class TzelCustomDevicePort;
using TzelDevicePortClass = TStoredClass<TzelCustomDevicePort, TCatalogueDevice*>;
using TzelOnPortChange = std::function<void(TzelCustomDevicePort&)>;

class ZELOBJECTSDB_EXPORT TzelCustomDevicePort : public TzelBaseOwner<TCatalogueDevice> {
 public:
  virtual const TzelDevicePortClass& GetPortClass() const = 0;
  TCatalogueDevice* GetDevice() const { return Owner(); }
  TzelDevicePortType PortType() const { return FPortType; }
  const QString& PortName() const { return FPortName; }
  void SetPortName(const QString& value) { FPortName = value; }
  // Returns null if there is no device or no picture.
  const TPicture* PortPicture() const;
  // The port's part of the device's tool tip: "name:address", or an empty text for a port without
  // an address.
  QString HintValue() const;

  // Copies the settings without triggering events. If `source` has another class, only copies those
  // that both classes have.
  virtual void Assign(const TzelCustomDevicePort& source) { FPortName = source.FPortName; }
  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;

  // Called before and after a setting of the connection changes.
  TzelOnPortChange OnPortChanging;
  TzelOnPortChange OnPortChanged;

 protected:
  TzelCustomDevicePort(TCatalogueDevice* device, TzelDevicePortType type, const char* name);

  virtual std::optional<QString> Address() const { return {}; }

  // Runs `store` between the two events.
  void Change(auto store) {
    if (OnPortChanging) OnPortChanging(*this);
    store();
    if (OnPortChanged) OnPortChanged(*this);
  }
  template <typename T>
  void Store(T& field, const T& value) {
    Change([&] { field = value; });
  }
  template <typename T>
  void StoreIfOther(T& field, const T& value) {
    if (field != value) Store(field, value);
  }

 private:
  TzelDevicePortType FPortType;
  QString FPortName;
  TLazyPicture FPortPicture;
};

template <typename Settings, typename Base = TzelCustomDevicePort>
using TPortWith = TWithSettings<Base, Settings, TzelCustomDevicePort>;

}  // namespace orv
