#include "export/label/written_counters.h"

#include "export/fields/references.h"
#include "export/formulas/formula_field.h"
#include "export/formulas/operations.h"
#include "model/document/objects_db.h"
#include "model/document/widgets/counter.h"
#include "model/objects/sources/links_of.h"

namespace orv {
namespace {

class TCounterSearch {
 public:
  explicit TCounterSearch(TQLHelper& helper) : FHelper(helper) {}

  std::vector<TzelCounter*> Found;

  void FollowDrawn(TZWDeShapeBase& object) {
    for (const TzelDatalink* const link : LinksOf(object)) Follow(*link);
  }

  void FollowSource(TZWDeShapeBase& source) {
    if (auto* const counter = dynamic_cast<TzelCounter*>(&source)) return Add(*counter);
    if (!FSeen.insert(&source).second) return;
    auto* const formula = dynamic_cast<TzelFormula*>(&source);
    if (!formula) return FollowDrawn(source);
    if (FindUntranslatable(*formula) || TQLFormulaField::IsCalculatedHere(FHelper, *formula) ||
        TQLFormulaField::CutsCounter(FHelper, *formula))
      return;
    for (TzelOperandItem* const operand : formula->GetOperandDatalinkEnum())
      if (TakesText(*operand)) Follow(*operand->GetDataLink());
  }

 private:
  void Follow(const TzelDatalink& link) {
    TZWDeShapeBase* const source = PrinterSource(FHelper, link);
    if (source && !link.Client().TakesPlainNumbers()) FollowSource(*source);
  }

  void Add(TzelCounter& counter) {
    const bool isKnown = std::ranges::find(Found, &counter) != Found.end();
    // Only the printer knows a number that it saves.
    if (!isKnown && !counter.StandaloneSave()) Found.push_back(&counter);
  }

  TQLHelper& FHelper;
  std::unordered_set<const TZWDeShapeBase*> FSeen;
};

}  // namespace

std::vector<TzelCounter*> FindWrittenCounters(TQLHelper& helper,
                                              const std::vector<TZWDeShapeBase*>& drawn) {
  TCounterSearch search(helper);
  for (TZWDeShapeBase* const object : drawn) search.FollowDrawn(*object);
  for (const IzelLinkedWidget* const widget :
       helper.Label.WidgetList().GetList<IzelLinkedWidget>()) {
    TZWDeShapeBase& shape = widget->WidgetShape();
    if (helper.SentObjects.contains(&shape) && !helper.GraphicObjects.contains(&shape) &&
        helper.Origins.Has(shape, TOrigin::Counter) && !QuillanNameOf(shape).isEmpty() &&
        IsNamedInText(helper, shape))
      search.FollowSource(shape);
  }
  return std::move(search.Found);
}

}  // namespace orv
