// An accessory of a device, such as a cutter. It is owned by the device's option list. Its names,
// picture, defaults and limits are provided by the device, so requesting them throws EzelException
// if the option does not belong to a device.
#pragma once

#include "model/devices/basics/class_registry.h"
#include "model/devices/basics/lazy_picture.h"
#include "model/devices/basics/with_settings.h"
#include "model/devices/catalogue/catalogue_device.h"

namespace orv {

class TzelCustomDevice;
class TzelCustomDeviceOption;
class TzelDeviceOptions;
using TzelDeviceOptionClass = TStoredClass<TzelCustomDeviceOption, TzelDeviceOptions*>;

class ZELOBJECTSDB_EXPORT TzelCustomDeviceOption : public TzelBaseOwner<TzelDeviceOptions> {
 public:
  virtual const TzelDeviceOptionClass& GetOptionClass() const = 0;
  // Returns null if the option does not belong to a device.
  TzelCustomDevice* GetDevice() const;

  // The option's key in the devices catalogue.
  int OptionID() const { return FOptionID; }
  TzelDeviceOptionFamily OptionFamilyID() const { return FOptionFamilyID; }
  TzelDeviceTypes DeviceTypesSupported() const { return FDeviceTypesSupported; }
  QString OptionName() const;
  QString FamilyName() const;
  // Returns null if the catalogue contains no picture of the option.
  const TPicture* OptionPicture() const;

  bool Enabled() const { return FEnabled; }
  void SetEnabled(bool value) { Set(FEnabled, value); }

  // Sets the defaults of the device's model.
  virtual void InitDefaultValues() {}
  // Copies the settings. If `source` has another class, only copies those that both classes have.
  virtual void Assign(const TzelCustomDeviceOption& source);
  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;
  void DoChanged() override;

 protected:
  TzelCustomDeviceOption(TzelDeviceOptions* owner, TzelDeviceOptionFamily family,
                         TzelDeviceTypes supported = TzelDeviceType::zeldtDirectPrinter,
                         int optionID = 0);

  TzelCustomDevice& Device() const;

  // Implements a setter that notifies the device. The device is notified if `wish` differs from the
  // field, even if another value is stored in the end.
  template <typename T>
  void SetOnDevice(T& field, const T& wish, const T& accepted) {
    if (wish == field) return;
    field = accepted;
    ReportToDevice();
  }
  template <typename T>
  void SetWithin(T& field, T wish, const TOptionRange<T>& range) {
    SetOnDevice(field, wish, range.Clamp(wish));
  }

 private:
  friend class TzelDeviceOptions;

  void ReportToDevice() const;

  int FOptionID;
  TzelDeviceOptionFamily FOptionFamilyID;
  TzelDeviceTypes FDeviceTypesSupported;
  bool FEnabled = true;
  TLazyPicture FOptionPicture;
};

template <typename Settings, typename Base = TzelCustomDeviceOption>
using TOptionWith = TWithSettings<Base, Settings, TzelCustomDeviceOption>;

}  // namespace orv
