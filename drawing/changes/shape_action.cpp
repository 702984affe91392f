#include "drawing/changes/shape_action.h"

#include <algorithm>

namespace orv {

void TZWDeActionList::Add(TZWDeAction action, const QString& propName) {
  TZWDeActionListRec record{action, propName};
  if (std::ranges::find(FRecords, record) == FRecords.end()) FRecords.push_back(std::move(record));
}

bool TZWDeActionList::HaveAction(TZWDeAction action) const {
  return std::ranges::find(FRecords, action, &TZWDeActionListRec::Action) != FRecords.end();
}

bool TZWDeActionList::HavePropName(const QString& propName) const {
  return std::ranges::find(FRecords, propName, &TZWDeActionListRec::PropName) != FRecords.end();
}

}  // namespace orv
