#include "model/objects/sources/filled_counters.h"

#include "base/scope_guard.h"
#include "model/base/errors.h"
#include "model/document/objects_db.h"
#include "model/document/widgets/counter.h"
#include "model/objects/text/text.h"

namespace orv {

QChar FillOf(const TzelCounter& counter) {
  if (counter.KindOfCounter() == TzelNumberBase::zelnbDecimal) return u'0';
  const auto* const text =
      counter.GetClientCount() > 0 ? dynamic_cast<TzelText*>(&counter.GetClient(0)) : nullptr;
  return text && !text->GetMask().MissingChar().isNull() ? text->GetMask().MissingChar() : u' ';
}

TFilledCounters::TFilledCounters(TzelObjectsDB& label, std::vector<TzelCounter*> counters)
    : FLabel(label), FCounters(std::move(counters)) {
  const TDocumentLock lock(FLabel);
  base::ScopeGuard undo([this] { ShowPlain(); });
  for (TzelCounter* const counter : FCounters) counter->FillUp(FillOf(*counter));
  undo.Dismiss();
}

TFilledCounters::~TFilledCounters() {
  ShowPlain();
}

void TFilledCounters::ShowPlain() const {
  const TDocumentLock lock(FLabel);
  for (TzelCounter* const counter : FCounters) {
    try {
      counter->FillUp({});
    } catch (const EzelException&) {
      // Too many objects are linked in a row. The next print will report that.
    }
  }
}

}  // namespace orv
