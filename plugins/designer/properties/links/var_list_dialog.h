// "Variable list": picks the source of a data link.
#pragma once

#include "packages/framework/forms/form.h"
#include "plugins/designer/fields/source_node.h"

namespace orv {

class TSourceLinker;
class TzelDatalink;

// OK sets the link, and shows a message if the link refuses the source. An empty set of categories
// means all categories.
TModalResult ShowVarListDlg(QWidget* owner, TSourceLinker& linker, TzelDatalink& link,
                            TzelWidgetCategories categories = {});

}  // namespace orv
