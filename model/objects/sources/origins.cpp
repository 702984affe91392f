#include "model/objects/sources/origins.h"

#include <unordered_set>

#include "model/document/datasources/datasource.h"
#include "model/document/formulas/formula.h"
#include "model/document/prompts/prompt.h"
#include "model/document/variables/variable.h"
#include "model/document/widgets/counter.h"
#include "model/document/widgets/date_time.h"
#include "model/objects/sources/links_of.h"

namespace orv {

using enum TzelDataBehavior;

namespace {

bool UsesPrinterFiles(TzelFormula& formula) {
  return std::ranges::any_of(formula.GetFormulaConstruction().All(), [](const auto& step) {
    return step.Active() && step.GetForceStandalone();
  });
}

TSet<TOrigin> OwnOrigins(TZWDeShapeBase& shape) {
  using enum TOrigin;
  if (const auto* const counter = dynamic_cast<TzelCounter*>(&shape)) {
    TSet origins{Counter, Printer};
    if (counter->KindOfCounter() != TzelNumberBase::zelnbDecimal) origins += Letters;
    if (counter->StandaloneSave()) origins += PrinterAlone;
    return origins;
  }
  if (AsDevicePrompt(&shape)) return {Outside, Printer, PrinterAlone};
  if (dynamic_cast<TzelPrompt*>(&shape) || dynamic_cast<TzelCustomVariable*>(&shape))
    return Outside;
  if (const auto* const date = dynamic_cast<TzelDateTime*>(&shape))
    return date->UseHostDateTime() ? ComputersClock : Clock;
  auto* const formula = dynamic_cast<TzelFormula*>(&shape);
  return formula && UsesPrinterFiles(*formula) ? TSet{Printer, PrinterAlone} : TSet<TOrigin>();
}

}  // namespace

TzelPrompt* AsDevicePrompt(TZWDeShapeBase* shape) {
  auto* const prompt = dynamic_cast<TzelPrompt*>(shape);
  return prompt && prompt->PromptUse() == TzelPromptUse::zelpuStandAlone ? prompt : nullptr;
}

TSet<TOrigin> TOrigins::Of(TZWDeShapeBase& shape) {
  if (const auto known = FKnown.find(&shape); known != FKnown.end()) return known->second;
  TSet<TOrigin> origins = OwnOrigins(shape);
  for (const TzelDatalink* const link : LinksOf(shape)) origins += Of(*link);
  return FKnown[&shape] = origins;
}

TSet<TOrigin> TOrigins::Of(const TzelDatalink& link) {
  using enum TOrigin;
  if (link.Variable()) return Of(*link.Variable()) + Link;
  if (link.GetDataBehavior() == zeldbOLEDatabase) {
    auto* const query = dynamic_cast<TzelDatasource*>(link.zelDatasource());
    return query && !CountersOf(*query).empty() ? TSet{Link, Outside, Record, CountedRecord}
                                                : TSet{Link, Outside, Record};
  }
  if (link.GetDataBehavior() == zeldbSQLDatabase) return {Link, Outside, Printer, PrinterAlone};
  return {};
}

const std::vector<TzelCounter*>& TOrigins::CountersOf(TzelDatasource& query) {
  const auto [known, isNew] = FCounters.try_emplace(&query);
  std::vector<TzelCounter*>& counters = known->second;
  if (!isNew) return counters;
  // A query can depend on itself.
  std::unordered_set<const void*> seen{&query};
  std::vector<TzelDatalink*> links = LinksOf(query);
  const auto follow = [&](auto& source) {
    if (!seen.insert(&source).second) return false;
    std::ranges::copy(LinksOf(source), std::back_inserter(links));
    return true;
  };
  while (!links.empty()) {
    const TzelDatalink& link = *links.back();
    links.pop_back();
    if (TZWDeShapeBase* const shape = link.Variable()) {
      auto* const counter = dynamic_cast<TzelCounter*>(shape);
      if (follow(*shape) && counter) counters.push_back(counter);
    } else if (auto* const other = dynamic_cast<TzelDatasource*>(link.zelDatasource())) {
      follow(*other);
    }
  }
  return counters;
}

}  // namespace orv
