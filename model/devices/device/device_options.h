// The options that are fitted to a device, at most one of each family. A dialog may keep a second
// list for the same device as its working copy.
#pragma once

#include <functional>

#include "drawing/properties/published_property.h"
#include "model/devices/device/device_option.h"

namespace orv {

// The argument is null when an option could not be added by name.
using TzelOnDeviceOptionChange = std::function<void(TzelCustomDeviceOption*)>;

class ZELOBJECTSDB_EXPORT TzelDeviceOptions : public TzelBaseOwner<TzelCustomDevice>,
                                              public TPublisher {
 public:
  using TOptionPtr = std::unique_ptr<TzelCustomDeviceOption>;
  using TzelBaseOwner::TzelBaseOwner;

  const std::vector<TOptionPtr>& OptionsList() const { return FOptions; }
  int Count() const { return static_cast<int>(FOptions.size()); }
  // For a negative index, or when the list is empty, GetOption returns null and Delete does
  // nothing. Any other index outside the list throws EzelOutOfRange.
  TzelCustomDeviceOption* GetOption(int index) const;
  void SetOption(int index, TOptionPtr option);
  void Delete(int index);
  void Delete(TzelCustomDeviceOption* option);
  // Removes all options without firing an event.
  void Clear() { FOptions.clear(); }

  // Appends an option, whatever its family, and returns its index. The option must have been
  // created with this list as its owner.
  int Add(TOptionPtr option);
  // Adds a new option with the model's defaults. Returns -1 when the class is null or not
  // registered, or when the list already has an option of that family.
  int Add(const TzelDeviceOptionClass* optionClass, int optionID);
  int Add(const QString& className, int optionID);

  // The search functions return the first option that fits, or null.
  TzelCustomDeviceOption* OptionByName(const QString& familyName) const;
  TzelCustomDeviceOption* OptionByFamilyID(TzelDeviceOptionFamily family) const;
  // Searches for the families one after the other.
  TzelCustomDeviceOption* OptionByFamilyID(
      std::initializer_list<TzelDeviceOptionFamily> families) const;
  TzelCustomDeviceOption* OptionByClass(const TzelDeviceOptionClass& optionClass) const;

  bool TearOffExists() const { return OptionByFamilyID(TFamily::zeloTearOff); }
  bool PeelOffExists() const;  // includes applicators and verifiers, which also peel off labels
  bool CutterExists() const;   // includes label markers, but not perforators
  bool ApplicatorExists() const { return OptionByFamilyID(TFamily::zeloApplicator); }
  bool BeltApplicatorExists() const { return OptionByFamilyID(TFamily::zeloBeltApplicator); }
  bool VerifierExists() const { return OptionByFamilyID(TFamily::zeloBarcodeVerifier); }
  bool PerforatorExists() const { return OptionByFamilyID(TFamily::zeloPerforator); }
  bool DispensingExists() const { return OptionByFamilyID(TFamily::zeloDispensingModule); }

  // Replaces the options by copies of the source's, and reports each of them as changed.
  void Assign(const TzelDeviceOptions& source);
  // Replaces the options by copies of the source's, and reports nothing.
  void CopyFrom(const TzelDeviceOptions& source);
  // Appends the stored options to the list. `deviceNode` is the element of the device, not of the
  // list.
  void LoadFromXML(pugi::xml_node deviceNode) override;
  // `node` is the element of the list itself.
  void SaveToXML(pugi::xml_node node) const override;

  // Reports a changed option to the device, then to OnOptionChange.
  void DoOptionChange(TzelCustomDeviceOption* option);
  const TPropertyTable& Published() const override;

  TzelOnDeviceOptionChange OnOptionChange;

 private:
  using TFamily = TzelDeviceOptionFamily;

  TzelCustomDeviceOption* Find(auto fits) const;

  std::vector<TOptionPtr> FOptions;
};

// The families whose options can peel off labels.
inline constexpr TzelDeviceOptionsFamilies kPeelOffFamilies{
    TzelDeviceOptionFamily::zeloPeelOff, TzelDeviceOptionFamily::zeloApplicator,
    TzelDeviceOptionFamily::zeloBeltApplicator, TzelDeviceOptionFamily::zeloBarcodeVerifier};

}  // namespace orv
