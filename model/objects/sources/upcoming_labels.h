// Shows the labels of a print before it begins, each with the numbers of its counters and the
// records that they select.
#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "zelobjectsdb_export.h"

namespace orv {

class TzelCounter;
class TzelDatasource;
class TzelObjectsDB;

class ZELOBJECTSDB_EXPORT TUpcomingLabels {
 public:
  // Without counters, the labels only differ by the records to which the caller moves.
  TUpcomingLabels(TzelObjectsDB& label, std::vector<TzelCounter*> counters);
  TUpcomingLabels(const TUpcomingLabels&) = delete;
  // Gives the label its present numbers and records back without asking the databases again.
  ~TUpcomingLabels();

  // One for each counter.
  using TNumbers = std::vector<uint64_t>;
  // Returns the numbers of a label, counted from 0.
  TNumbers NumbersOn(int64_t label) const;
  // Shows the numbers in all that follows the counters. A query that depends on them runs, and
  // throws EDataSetError if it fails.
  void Show(const TNumbers& numbers);

 private:
  struct TKept {
    TzelDatasource* Source;
    std::function<void()> ShowRecords;
  };
  void Return();

  TzelObjectsDB& FLabel;
  const std::vector<TzelCounter*> FCounters;
  TNumbers FStart;
  std::vector<TKept> FSources;
};

}  // namespace orv
