// Determines the origin of an object's value, which may be connected to the object by several
// links.
#pragma once

#include <unordered_map>
#include <vector>

#include "common/set.h"
#include "zelobjectsdb_export.h"

namespace orv {

class TZWDeShapeBase;
class TzelCounter;
class TzelDatalink;
class TzelDatasource;
class TzelPrompt;

enum class TOrigin {
  Link,     // any link at all: the value can change within a job
  Outside,  // a database, a prompt or a variable, which the label's designer does not control
  Record,   // a database: the value can change with each record
  // A record that a counter selects, as a parameter of the query. Only the computer can look it up.
  CountedRecord,
  Counter,
  Letters,  // a counter whose numbers can contain letters, so the printer cannot format them
  // Value that the printer changes: counters, and data that is only known to the printer.
  Printer,
  // Value that is only known to the printer: its prompts, queries, files and saved counters.
  PrinterAlone,
  Clock,  // the printer's, which goes on during the job
  ComputersClock,
};

// Returns the object as a prompt that the printer asks, or null for other objects.
ZELOBJECTSDB_EXPORT TzelPrompt* AsDevicePrompt(TZWDeShapeBase* shape);

// Finds the origins of values. The results are cached, so each run needs a new object.
class ZELOBJECTSDB_EXPORT TOrigins {
 public:
  TSet<TOrigin> Of(TZWDeShapeBase& shape);
  TSet<TOrigin> Of(const TzelDatalink& link);
  bool Has(auto& shapeOrLink, TOrigin origin) { return Of(shapeOrLink).Contains(origin); }
  // Returns whether the printer can change the value from label to label without the computer.
  bool ChangesOnPrinter(auto& shapeOrLink) {
    return !(Of(shapeOrLink) * TSet{TOrigin::Printer, TOrigin::Clock}).IsEmpty();
  }
  bool FollowsClock(auto& shapeOrLink) {
    return !(Of(shapeOrLink) * TSet{TOrigin::Clock, TOrigin::ComputersClock}).IsEmpty();
  }
  // Returns whether the next print can have another value although the user has changed nothing.
  bool ChangesByItself(auto& shapeOrLink) {
    return FollowsClock(shapeOrLink) || Has(shapeOrLink, TOrigin::Counter);
  }
  // Returns the counters that select the query's record, also by way of other objects and queries.
  const std::vector<TzelCounter*>& CountersOf(TzelDatasource& query);

 private:
  std::unordered_map<const TZWDeShapeBase*, TSet<TOrigin>> FKnown;
  std::unordered_map<const TzelDatasource*, std::vector<TzelCounter*>> FCounters;
};

}  // namespace orv
