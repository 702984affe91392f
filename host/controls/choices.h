// Kinds of field that choose among values which are known only when the dialog opens.
#pragma once

#include "packages/framework/binder/field_control.h"

namespace orv {

struct TListItem {
  QString Text;
  QVariant Value;  // a text, or a 64-bit integer
};

namespace controls {

// A value that is not listed shows the item `fallback`. With -1, or without items, it shows none
// and stays the field's value.
TControlMaker ValueList(std::vector<TListItem> items, int fallback = 0);
TControlMaker NumberList(const std::vector<int64_t>& numbers, const char* unit, int fallback = 0);
TControlMaker TextList(const QStringList& texts);

// `describe` gives the text beside it for a position.
TControlMaker Slider(int min, int max, int step, std::function<QString(int)> describe);

}  // namespace controls
}  // namespace orv
