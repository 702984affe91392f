// An interface for shapes that take their data from other shapes. When undo reloads such a shape,
// it calls CheckForDependencies and then Update.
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
