// The head of a group in a tree of devices or models: bold, on the group's colour.
#pragma once

#include "drawing/colors/color.h"

class QString;
class QTreeWidget;
class QTreeWidgetItem;

namespace orv {

// The colour is a light one in every style.
QTreeWidgetItem* AddGroupRow(QTreeWidget& tree, const QString& text, TColor color);

}  // namespace orv
