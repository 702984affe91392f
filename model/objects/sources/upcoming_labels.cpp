#include "model/objects/sources/upcoming_labels.h"

#include "model/base/errors.h"
#include "model/document/datasources/connections.h"
#include "model/document/objects_db.h"
#include "model/document/widgets/counter.h"

namespace orv {
namespace {

qulonglong StartOf(const TzelCounter& counter) try {
  return counter.StartOfPrint();
} catch (const EzelException&) {
  // The print will report that it cannot use the counter's file.
  return counter.GetCurrentValue();
}

// Calls a step of the way back. After an exception, the next steps are still needed.
void Try(const auto& step) {
  try {
    step();
  } catch (const Ezel&) {
    // The next print will report the same.
  }
}

}  // namespace

TUpcomingLabels::TUpcomingLabels(TzelObjectsDB& label, std::vector<TzelCounter*> counters)
    : FLabel(label), FCounters(std::move(counters)) {
  for (const TzelCounter* const counter : FCounters) FStart.push_back(StartOf(*counter));
  for (TzelDBConnection& connection : label.GetDBConnections().All())
    for (TzelDatasource& source : connection.Datasources().All())
      FSources.push_back({&source, source.KeepRecords()});
}

TUpcomingLabels::~TUpcomingLabels() {
  Try([this] { Return(); });
}

void TUpcomingLabels::Return() {
  const TDocumentLock lock(FLabel);
  for (const TKept& kept : FSources) kept.Source->IgnoreParameters(true);
  for (TzelCounter* const counter : FCounters) Try([&] { counter->ShowOther({}); });
  for (const TKept& kept : FSources) Try(kept.ShowRecords);
  for (const TKept& kept : FSources) kept.Source->IgnoreParameters(false);
}

TUpcomingLabels::TNumbers TUpcomingLabels::NumbersOn(int64_t label) const {
  TNumbers numbers;
  for (size_t i = 0; i < FCounters.size(); ++i)
    numbers.push_back(FCounters[i]->ValueOnLabel(label, FStart[i]));
  return numbers;
}

void TUpcomingLabels::Show(const TNumbers& numbers) {
  if (numbers.empty()) return;
  const TDocumentLock lock(FLabel);
  for (size_t i = 0; i < FCounters.size(); ++i) FCounters[i]->ShowOther(numbers[i]);
}

}  // namespace orv
