// A drop-down list of the peripherals for a device's model, sorted by family, with their part
// numbers. The first entry is "None".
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
