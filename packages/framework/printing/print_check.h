// The one check before a print: what the labels of all its records would get wrong. Each new kind
// of fault belongs here, so that the user answers one question, not several.
#pragma once

#include "packages/framework/printing/object_faults.h"

namespace orv {

class TzelCustomDevice;
struct TzelPrintQty;

class ZELCOREPLUGINFRAMEWORK_EXPORT TPrintCheck {
 public:
  // Has to be made before the prompts are asked: objects that reach over the label's edge now are
  // meant to do so.
  explicit TPrintCheck(TzelObjectsDB& label);

  // Shows each record that the request prints on the label, and checks it. The label then returns
  // to its present record. Throws ECancelled when the user stops the check.
  TPrintFaults FindFaults(const TzelCustomDevice& device, const TzelPrintQty& qty) const;
  // The faults of the label as it is now, for no certain device.
  TPrintFaults FindFaults() const;

 private:
  TzelObjectsDB& FLabel;
  const TShapeSet FOverTheEdge;
};

}  // namespace orv
