// An interface for shapes that take their data from other shapes. After undo has loaded such a
// shape again, it calls CheckForDependencies and then Update.
#pragma once

#include "orvdrawengr_export.h"

namespace orv {

class ORVDRAWENGR_EXPORT IZWDeLinkedClient {
 public:
  // Looks up the source shapes by their identifiers.
  virtual void CheckForDependencies() = 0;
  // Computes the value from the source shapes.
  virtual void Update() = 0;

 protected:
  ~IZWDeLinkedClient() = default;
};

}  // namespace orv
