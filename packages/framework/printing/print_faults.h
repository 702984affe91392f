// The faults in all records of a print, which are collected so that the user sees them in a single
// question.
#pragma once

#include <QString>
#include <map>
#include <set>
#include <vector>

#include "zelcorepluginframework_export.h"

class QWidget;

namespace orv {

struct TPrintFault {
  QString What;           // a sentence for the user, which many objects can share
  QString Object;         // empty for the label as a whole
  QString Data;           // number, text or file that causes the fault, if any
  std::set<int> Records;  // from 1; empty without a database
  // Whether many records may rightly have the fault. All such faults of an object are listed in one
  // line.
  bool SharesLine = false;
};

class ZELCOREPLUGINFRAMEWORK_EXPORT TPrintFaults {
 public:
  // Adds a fault. If several records have the same fault, it is listed once with all their numbers.
  // `record` is 0 if there is none.
  void Add(const QString& what, const QString& object, const QString& data = {}, int record = 0,
           bool sharesLine = false);
  // The faults in the order in which they were found.
  const std::vector<TPrintFault>& All() const { return FFaults; }
  // The text of a message: one line for each fault, but no more than fit on a screen.
  QString Text() const;

 private:
  std::vector<TPrintFault> FFaults;
  std::map<QString, size_t> FPlaces;
};

// The faults that the user has accepted for one label by printing it.
using TAcceptedFaults = std::set<QString>;

// Lists the faults that are new for this label in a window. Returns true if there are none, or if
// the user wants to print in spite of them, which accepts them.
ZELCOREPLUGINFRAMEWORK_EXPORT bool AcceptsFaults(QWidget* parent, const TPrintFaults& faults,
                                                 TAcceptedFaults& accepted);

}  // namespace orv
