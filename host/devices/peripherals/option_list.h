// A drop-down list of the peripherals that fit a device's model, by family and with their part
// numbers. "None" comes first.
#pragma once

#include <QComboBox>

namespace orv {

class TzelCustomDevice;

class TOptionList : public QComboBox {
 public:
  static constexpr int kNone = 0;

  // Throws when the catalogue cannot be read.
  explicit TOptionList(const TzelCustomDevice& device);

  int OptionID() const { return currentData().toInt(); }
  // Selects the peripheral, or "None" if the list lacks it.
  void SetOptionID(int value);
};

}  // namespace orv
