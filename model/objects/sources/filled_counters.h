// The numbers of counters as directly driven printers write them: as long as the counter's maximum.
#pragma once

#include <QChar>
#include <vector>

#include "zelobjectsdb_export.h"

namespace orv {

class TzelCounter;
class TzelObjectsDB;

// Returns the character that the printer puts in front of a number. This is 0 for decimal numbers.
ZELOBJECTSDB_EXPORT QChar FillOf(const TzelCounter& counter);

// Shows counters of a label like the printer for as long as the object exists, also in all that
// follows them.
class ZELOBJECTSDB_EXPORT TFilledCounters {
 public:
  TFilledCounters(TzelObjectsDB& label, std::vector<TzelCounter*> counters);
  TFilledCounters(const TFilledCounters&) = delete;
  ~TFilledCounters();

 private:
  void ShowPlain() const;

  TzelObjectsDB& FLabel;
  const std::vector<TzelCounter*> FCounters;
};

}  // namespace orv
