#include "drawing/changes/shape_action.h"

#include <algorithm>

namespace orv {

void TZWDeActionList::Add(TZWDeAction action, const QString& propName) {
  const bool isListed = std::ranges::any_of(FRecords, [&](const TZWDeActionListRec& record) {
    return record.Action == action && record.PropName == propName;
  });
  if (!isListed) FRecords.push_back({action, propName});
}

bool TZWDeActionList::HaveAction(TZWDeAction action) const {
  return std::ranges::find(FRecords, action, &TZWDeActionListRec::Action) != FRecords.end();
}

bool TZWDeActionList::HavePropName(const QString& propName) const {
  return std::ranges::find(FRecords, propName, &TZWDeActionListRec::PropName) != FRecords.end();
}

}  // namespace orv
