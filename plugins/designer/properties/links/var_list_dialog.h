// "Variable list": picks the source of a data link.
#pragma once

#include "packages/framework/forms/form.h"
#include "plugins/designer/fields/source_node.h"

namespace orv {

class TSourceLinker;
class TzelDatalink;

// OK sets the link, and tells the user when the link refuses the source. The empty set of
// categories stands for all.
TModalResult ShowVarListDlg(QWidget* owner, TSourceLinker& linker, TzelDatalink& link,
                            TzelWidgetCategories categories = {});

}  // namespace orv
