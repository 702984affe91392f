#include "model/devices/device/device_options.h"

#include "model/base/errors.h"
#include "model/devices/device/custom_device.h"
#include "model/devices/device/option_registry.h"

namespace orv {

TzelCustomDeviceOption* TzelDeviceOptions::GetOption(int index) const {
  if (index < 0 || FOptions.empty()) return nullptr;
  if (index >= Count()) throw EzelOutOfRange();
  return FOptions[index].get();
}

void TzelDeviceOptions::SetOption(int index, TOptionPtr option) {
  if (!GetOption(index)) throw EzelOutOfRange();
  FOptions[index] = std::move(option);
}

void TzelDeviceOptions::Delete(int index) {
  TzelCustomDeviceOption* const option = GetOption(index);
  if (!option) return;
  DoOptionChange(option);
  // A handler may have changed the list, so the option is searched again.
  std::erase_if(FOptions, [&](const TOptionPtr& held) { return held.get() == option; });
}

void TzelDeviceOptions::Delete(TzelCustomDeviceOption* option) {
  DoOptionChange(option);
  const auto found = std::ranges::find(FOptions, option, &TOptionPtr::get);
  if (found != FOptions.end()) Delete(static_cast<int>(found - FOptions.begin()));
}

int TzelDeviceOptions::Add(TOptionPtr option) {
  const int index = Count();
  DoOptionChange(FOptions.emplace_back(std::move(option)).get());
  return index;
}

int TzelDeviceOptions::Add(const TzelDeviceOptionClass* optionClass, int optionID) {
  if (!optionClass) return -1;
  TOptionPtr option = optionClass->Create(this);
  option->FOptionID = optionID;
  option->InitDefaultValues();
  return OptionByName(option->FamilyName()) ? -1 : Add(std::move(option));
}

int TzelDeviceOptions::Add(const QString& className, int optionID) {
  const int index = Add(TzelRegisterDevicesOptions::FindOption(className), optionID);
  DoOptionChange(GetOption(index));
  return index;
}

TzelCustomDeviceOption* TzelDeviceOptions::Find(auto fits) const {
  const auto found = std::ranges::find_if(FOptions, [&](auto& option) { return fits(*option); });
  return found == FOptions.end() ? nullptr : found->get();
}

TzelCustomDeviceOption* TzelDeviceOptions::OptionByName(const QString& familyName) const {
  return Find([&](auto& option) {
    return option.FamilyName().compare(familyName, Qt::CaseInsensitive) == 0;
  });
}

TzelCustomDeviceOption* TzelDeviceOptions::OptionByFamilyID(TzelDeviceOptionFamily family) const {
  return Find([&](auto& option) { return option.OptionFamilyID() == family; });
}

TzelCustomDeviceOption* TzelDeviceOptions::OptionByFamilyID(
    std::initializer_list<TzelDeviceOptionFamily> families) const {
  for (const TzelDeviceOptionFamily family : families)
    if (TzelCustomDeviceOption* const option = OptionByFamilyID(family)) return option;
  return nullptr;
}

TzelCustomDeviceOption* TzelDeviceOptions::OptionByClass(
    const TzelDeviceOptionClass& optionClass) const {
  return Find([&](auto& option) { return &option.GetOptionClass() == &optionClass; });
}

bool TzelDeviceOptions::PeelOffExists() const {
  return Find([](auto& option) { return kPeelOffFamilies.Contains(option.OptionFamilyID()); });
}

bool TzelDeviceOptions::CutterExists() const {
  return OptionByFamilyID({TFamily::zeloCutter, TFamily::zeloLaserPeripheral});
}

void TzelDeviceOptions::Assign(const TzelDeviceOptions& source) {
  CopyFrom(source);
  for (int i = 0; i < Count(); ++i) DoOptionChange(GetOption(i));
}

void TzelDeviceOptions::CopyFrom(const TzelDeviceOptions& source) {
  if (&source == this) return;
  Clear();
  for (const TOptionPtr& original : source.FOptions)
    FOptions.emplace_back(original->GetOptionClass().Create(this))->Assign(*original);
}

void TzelDeviceOptions::LoadFromXML(pugi::xml_node deviceNode) {
  TzelBase::LoadFromXML(deviceNode);
  for (const pugi::xml_node element : deviceNode.child("DeviceOptions").children("DeviceOption")) {
    const auto* const optionClass = TzelRegisterDevicesOptions::FindOption(ClassNameOf(element));
    if (!optionClass) continue;
    TOptionPtr option = optionClass->Create(this);
    option->LoadFromXML(element);
    Add(std::move(option));
  }
}

void TzelDeviceOptions::SaveToXML(pugi::xml_node node) const {
  TzelBase::SaveToXML(node);
  for (const TOptionPtr& option : FOptions)
    option->SaveToXML(xml::AppendPart(node, "DeviceOption", option->GetOptionClass().Name));
}

void TzelDeviceOptions::DoOptionChange(TzelCustomDeviceOption* option) {
  if (Owner()) Owner()->DoChanged();
  if (OnOptionChange) OnOptionChange(option);
}

// An inspector shows the list as a button, which opens a dialog.
const TPropertyTable& TzelDeviceOptions::Published() const {
  static constexpr TPropertyTable kTable{"TzelDeviceOptions", {}};
  return kTable;
}

}  // namespace orv
