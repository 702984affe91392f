// The option that feeds the last label to an edge at which it can be torn off. The offset is in
// millimetres, and limited to the range of the model.
#pragma once

#include "model/devices/device/device_option.h"

namespace orv {

struct ZELOBJECTSDB_EXPORT TTearOffSettings {
  bool TearOff = false;
  double TearOffOffset = 0;

  static void Fields(auto& self, auto field) {
    field("TearOff", self.TearOff);
    field("TearOffOffset", self.TearOffOffset);
  }
};

class ZELOBJECTSDB_EXPORT TzelOptionTearOff : public TOptionWith<TTearOffSettings> {
 public:
  static const TzelDeviceOptionClass kClass;

  explicit TzelOptionTearOff(TzelDeviceOptions* owner = nullptr)
      : TWithSettings(owner, TzelDeviceOptionFamily::zeloTearOff) {}
  const TzelDeviceOptionClass& GetOptionClass() const override { return kClass; }

  bool TearOff() const { return FSettings.TearOff; }
  void SetTearOff(bool value);
  double TearOffOffset() const { return FSettings.TearOffOffset; }
  void SetTearOffOffset(double value);

  void InitDefaultValues() override;
};

}  // namespace orv
