// Adds the heading of a group to a tree of devices or models, bold and on the group's colour.
#pragma once

#include "drawing/colors/color.h"

class QString;
class QTreeWidget;
class QTreeWidgetItem;

namespace orv {

// `color` must be light, because the text is dark in all styles.
QTreeWidgetItem* AddGroupRow(QTreeWidget& tree, const QString& text, TColor color);

}  // namespace orv
