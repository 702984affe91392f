// An accessory that is fitted to a device, such as a cutter. The device's option list owns it.
// Names, picture, defaults and limits come from the device, so asking for them throws
// EzelException on an option that stands alone.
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
  // Null outside a device's list.
  TzelCustomDevice* GetDevice() const;

  // The option's key in the devices catalogue.
  int OptionID() const { return FOptionID; }
  TzelDeviceOptionFamily OptionFamilyID() const { return FOptionFamilyID; }
  TzelDeviceTypes DeviceTypesSupported() const { return FDeviceTypesSupported; }
  QString OptionName() const;
  QString FamilyName() const;
  // Null when the catalogue has no picture of the option.
  const TPicture* OptionPicture() const;

  bool Enabled() const { return FEnabled; }
  void SetEnabled(bool value) { Set(FEnabled, value); }

  // Takes the defaults of the device's model.
  virtual void InitDefaultValues() {}
  // From an option of another class, copies only what both classes have.
  virtual void Assign(const TzelCustomDeviceOption& source);
  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;
  void DoChanged() override;

 protected:
  TzelCustomDeviceOption(TzelDeviceOptions* owner, TzelDeviceOptionFamily family,
                         TzelDeviceTypes supported = TzelDeviceType::zeldtDirectPrinter,
                         int optionID = 0);

  TzelCustomDevice& Device() const;

  // Implements a setter whose change the device reports. It does so whenever `wish` differs from
  // the field, whatever is stored in the end.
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
