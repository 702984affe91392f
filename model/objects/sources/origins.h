// Where the value of an object comes from, through however many links.
#pragma once

#include <unordered_map>
#include <vector>

#include "common/set.h"
#include "zelobjectsdb_export.h"

namespace orv {

class TZWDeShapeBase;
class TzelDatalink;
class TzelPrompt;

enum class TOrigin {
  Link,     // any link at all: the value can change within a job
  Outside,  // a database, a prompt or a variable, which the label's designer does not control
  Counter,
  Printer,       // the printer changes it: counters, and what it alone knows
  PrinterAlone,  // nobody else knows it: its own prompts, queries and files, and saved counters
  Clock,         // the printer's, which goes on during the job
};

// The object as a prompt that the printer asks; null for any other object.
ZELOBJECTSDB_EXPORT TzelPrompt* AsDevicePrompt(TZWDeShapeBase* shape);

// Finds where values come from. It caches its answers, so use a new object for each run.
class ZELOBJECTSDB_EXPORT TOrigins {
 public:
  TSet<TOrigin> Of(TZWDeShapeBase& shape);
  TSet<TOrigin> Of(const TzelDatalink& link);
  bool Has(auto& shapeOrLink, TOrigin origin) { return Of(shapeOrLink).Contains(origin); }
  // Whether the value can change from label to label without the computer.
  bool ChangesOnPrinter(auto& shapeOrLink) {
    return !(Of(shapeOrLink) * TSet{TOrigin::Printer, TOrigin::Clock}).IsEmpty();
  }

 private:
  std::unordered_map<const TZWDeShapeBase*, TSet<TOrigin>> FKnown;
};

}  // namespace orv
