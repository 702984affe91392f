// The options that are fitted to a device, one of a family. A dialog may keep a second list for the
// same device as its working copy.
#pragma once

#include <functional>

#include "drawing/properties/published_property.h"
#include "model/devices/device/device_option.h"

namespace orv {

// The option is null when one could not be added by name.
using TzelOnDeviceOptionChange = std::function<void(TzelCustomDeviceOption*)>;

class ZELOBJECTSDB_EXPORT TzelDeviceOptions : public TzelBaseOwner<TzelCustomDevice>,
                                              public TPublisher {
 public:
  using TOptionPtr = std::unique_ptr<TzelCustomDeviceOption>;
  using TzelBaseOwner::TzelBaseOwner;

  const std::vector<TOptionPtr>& OptionsList() const { return FOptions; }
  int Count() const { return static_cast<int>(FOptions.size()); }
  // A negative index, and any on an empty list, gives null and deletes nothing. Any other that is
  // too large throws EzelOutOfRange.
  TzelCustomDeviceOption* GetOption(int index) const;
  void SetOption(int index, TOptionPtr option);
  void Delete(int index);
  void Delete(TzelCustomDeviceOption* option);
  // Without an event.
  void Clear() { FOptions.clear(); }

  // Takes an option that was made with this list as its owner, whatever its family.
  int Add(TOptionPtr option);
  // A new option with the model's defaults. -1 without a class, or when one of its family is there.
  int Add(const TzelDeviceOptionClass* optionClass, int optionID);
  int Add(const QString& className, int optionID);

  // Each gives the first that fits, or null.
  TzelCustomDeviceOption* OptionByName(const QString& familyName) const;
  TzelCustomDeviceOption* OptionByFamilyID(TzelDeviceOptionFamily family) const;
  // Tries the families in this order.
  TzelCustomDeviceOption* OptionByFamilyID(
      std::initializer_list<TzelDeviceOptionFamily> families) const;
  TzelCustomDeviceOption* OptionByClass(const TzelDeviceOptionClass& optionClass) const;

  bool TearOffExists() const { return OptionByFamilyID(TFamily::zeloTearOff); }
  bool PeelOffExists() const;  // applicators and verifiers peel off too
  bool CutterExists() const;   // a label marker too, but not a perforator
  bool ApplicatorExists() const { return OptionByFamilyID(TFamily::zeloApplicator); }
  bool BeltApplicatorExists() const { return OptionByFamilyID(TFamily::zeloBeltApplicator); }
  bool VerifierExists() const { return OptionByFamilyID(TFamily::zeloBarcodeVerifier); }
  bool PerforatorExists() const { return OptionByFamilyID(TFamily::zeloPerforator); }
  bool DispensingExists() const { return OptionByFamilyID(TFamily::zeloDispensingModule); }

  // Both copy every option. Assign then reports each of them, CopyFrom none.
  void Assign(const TzelDeviceOptions& source);
  void CopyFrom(const TzelDeviceOptions& source);
  // Takes the device's element, and appends to the options that are there.
  void LoadFromXML(pugi::xml_node deviceNode) override;
  // Takes the list's own element.
  void SaveToXML(pugi::xml_node node) const override;

  // Tells the device, then OnOptionChange.
  void DoOptionChange(TzelCustomDeviceOption* option);
  const TPropertyTable& Published() const override;

  TzelOnDeviceOptionChange OnOptionChange;

 private:
  using TFamily = TzelDeviceOptionFamily;

  TzelCustomDeviceOption* Find(auto fits) const;

  std::vector<TOptionPtr> FOptions;
};

// The families whose options are peel-off options.
inline constexpr TzelDeviceOptionsFamilies kPeelOffFamilies{
    TzelDeviceOptionFamily::zeloPeelOff, TzelDeviceOptionFamily::zeloApplicator,
    TzelDeviceOptionFamily::zeloBeltApplicator, TzelDeviceOptionFamily::zeloBarcodeVerifier};

}  // namespace orv
