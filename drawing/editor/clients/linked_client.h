// What a shape implements that takes its data from other shapes. When undo has loaded such a shape
// anew, it calls CheckForDependencies and then Update.
#pragma once

#include "orvdrawengr_export.h"

namespace orv {

class ORVDRAWENGR_EXPORT IZWDeLinkedClient {
 public:
  // Finds its sources again by their identifiers.
  virtual void CheckForDependencies() = 0;
  // Computes its value from its sources.
  virtual void Update() = 0;

 protected:
  ~IZWDeLinkedClient() = default;
};

}  // namespace orv
