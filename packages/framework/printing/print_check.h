// The one check before a print: what the labels of all its records would get wrong. Each new kind
// of fault belongs here, so that the user answers one question, not several.
#pragma once

#include "packages/framework/printing/object_faults.h"

namespace orv {

class TzelCustomDevice;
struct TzelPrintQty;

class ZELCOREPLUGINFRAMEWORK_EXPORT TPrintCheck {
 public:
  // Before the prompts are asked: what stands out of the label now is meant to.
  explicit TPrintCheck(TzelObjectsDB& label);

  // The label follows each record that the request prints, and returns to the one that it shows.
  // Throws ECancelled when the user stops the check.
  TPrintFaults FindFaults(const TzelCustomDevice& device, const TzelPrintQty& qty) const;
  // Of the label as it stands there, on no device.
  TPrintFaults FindFaults() const;

 private:
  TzelObjectsDB& FLabel;
  const TShapeSet FOverTheEdge;
};

}  // namespace orv
