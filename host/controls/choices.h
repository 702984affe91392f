// Kinds of field that choose among values which are known only when the dialog opens.
#pragma once

#include "packages/framework/binder/field_control.h"

namespace orv {

struct TListItem {
  QString Text;
  QVariant Value;  // a text, or a 64-bit integer
};

namespace controls {

// A list for a field. An unlisted value shows the item with the index `fallback`. If `fallback` is
// -1 or there are no items, the list shows nothing and the field keeps its value.
TControlMaker ValueList(std::vector<TListItem> items, int fallback = 0);
TControlMaker NumberList(const std::vector<int64_t>& numbers, const char* unit, int fallback = 0);
TControlMaker TextList(const QStringList& texts);

// `describe` returns the text that is shown beside the slider for a position.
TControlMaker Slider(int min, int max, int step, std::function<QString(int)> describe);

}  // namespace controls
}  // namespace orv
