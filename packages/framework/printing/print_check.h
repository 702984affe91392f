// The only check before printing. It finds everything that would be wrong in the labels of all
// records. New kinds of faults must be added here, so that the user only sees a single question.
#pragma once

#include "packages/framework/printing/object_faults.h"

namespace orv {

class TzelCustomDevice;
struct TzelPrintQty;

class ZELCOREPLUGINFRAMEWORK_EXPORT TPrintCheck {
 public:
  // Must be created before the prompts are asked. Objects that extend beyond the label's edge at
  // this time do so on purpose.
  explicit TPrintCheck(TzelObjectsDB& label);

  // Shows each record that the request prints on the label, and checks it. The label then returns
  // to its present record. Throws ECancelled when the user stops the check.
  TPrintFaults FindFaults(const TzelCustomDevice& device, const TzelPrintQty& qty) const;
  // Returns the faults in the current state of the label, independent of a device.
  TPrintFaults FindFaults() const;

 private:
  TzelObjectsDB& FLabel;
  const TShapeSet FOverTheEdge;
};

}  // namespace orv
