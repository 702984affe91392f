// Options without any settings.
#pragma once

#include "model/devices/device/device_option.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelOptionRibbonSaver : public TzelCustomDeviceOption {
 public:
  static const TzelDeviceOptionClass kClass;

  explicit TzelOptionRibbonSaver(TzelDeviceOptions* owner = nullptr)
      : TzelCustomDeviceOption(owner, TzelDeviceOptionFamily::zeloRibbonSaver) {}
  const TzelDeviceOptionClass& GetOptionClass() const override { return kClass; }
};

class ZELOBJECTSDB_EXPORT TzelOptionRewinder : public TzelCustomDeviceOption {
 public:
  static const TzelDeviceOptionClass kClass;

  explicit TzelOptionRewinder(TzelDeviceOptions* owner = nullptr)
      : TzelCustomDeviceOption(owner, TzelDeviceOptionFamily::zeloRewinder) {}
  const TzelDeviceOptionClass& GetOptionClass() const override { return kClass; }
};

class ZELOBJECTSDB_EXPORT TzelOptionPauseAdapter : public TzelCustomDeviceOption {
 public:
  static const TzelDeviceOptionClass kClass;

  explicit TzelOptionPauseAdapter(TzelDeviceOptions* owner = nullptr)
      : TzelCustomDeviceOption(owner, TzelDeviceOptionFamily::zelPauseAdapter) {}
  const TzelDeviceOptionClass& GetOptionClass() const override { return kClass; }
};

class ZELOBJECTSDB_EXPORT TzelOptionMiscellanous : public TzelCustomDeviceOption {
 public:
  static const TzelDeviceOptionClass kClass;

  explicit TzelOptionMiscellanous(TzelDeviceOptions* owner = nullptr)
      : TzelCustomDeviceOption(owner, TzelDeviceOptionFamily::zeloMiscellanous) {}
  const TzelDeviceOptionClass& GetOptionClass() const override { return kClass; }
};

class ZELOBJECTSDB_EXPORT TzelOptionDispensingModule : public TzelCustomDeviceOption {
 public:
  static const TzelDeviceOptionClass kClass;

  explicit TzelOptionDispensingModule(TzelDeviceOptions* owner = nullptr)
      : TzelCustomDeviceOption(owner, TzelDeviceOptionFamily::zeloDispensingModule) {}
  const TzelDeviceOptionClass& GetOptionClass() const override { return kClass; }
};

// The housings of fibre lasers. Each class stands for one option of the catalogue.
class ZELOBJECTSDB_EXPORT TLaserEnclosure : public TzelCustomDeviceOption {
 protected:
  TLaserEnclosure(TzelDeviceOptions* owner, int optionID)
      : TzelCustomDeviceOption(owner, TzelDeviceOptionFamily::zeloLaserEnclosure,
                               TzelDeviceType::zeldtFLLaser, optionID) {}
};

class ZELOBJECTSDB_EXPORT TzelOptionKelmM : public TLaserEnclosure {
 public:
  static const TzelDeviceOptionClass kClass;

  explicit TzelOptionKelmM(TzelDeviceOptions* owner = nullptr) : TLaserEnclosure(owner, 168) {}
  const TzelDeviceOptionClass& GetOptionClass() const override { return kClass; }

 protected:
  using TLaserEnclosure::TLaserEnclosure;
};

class ZELOBJECTSDB_EXPORT TzelOptionKelmBasic : public TLaserEnclosure {
 public:
  static const TzelDeviceOptionClass kClass;

  explicit TzelOptionKelmBasic(TzelDeviceOptions* owner = nullptr) : TLaserEnclosure(owner, 169) {}
  const TzelDeviceOptionClass& GetOptionClass() const override { return kClass; }
};

class ZELOBJECTSDB_EXPORT TzelOptionKelm1 : public TLaserEnclosure {
 public:
  static const TzelDeviceOptionClass kClass;

  explicit TzelOptionKelm1(TzelDeviceOptions* owner = nullptr) : TLaserEnclosure(owner, 170) {}
  const TzelDeviceOptionClass& GetOptionClass() const override { return kClass; }
};

class ZELOBJECTSDB_EXPORT TzelOptionKelm2 : public TLaserEnclosure {
 public:
  static const TzelDeviceOptionClass kClass;

  explicit TzelOptionKelm2(TzelDeviceOptions* owner = nullptr) : TLaserEnclosure(owner, 176) {}
  const TzelDeviceOptionClass& GetOptionClass() const override { return kClass; }
};

// This class is not registered, so a device gets this option as a TzelOptionKelmM, which is the
// first registered class of the family.
class ZELOBJECTSDB_EXPORT TzelOptionKelm_PlusM : public TzelOptionKelmM {
 public:
  static const TzelDeviceOptionClass kClass;

  explicit TzelOptionKelm_PlusM(TzelDeviceOptions* owner = nullptr) : TzelOptionKelmM(owner, 182) {}
  const TzelDeviceOptionClass& GetOptionClass() const override { return kClass; }
};

}  // namespace orv
