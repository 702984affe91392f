#include "plugins/designer/tool_windows/designer_tool.h"

#include "plugins/designer/base/designer_context.h"

namespace orv {

TfrmDesignerTool::TfrmDesignerTool(const char* name, const char* caption, QWidget* parent)
    : TfrmTool(name, caption, parent) {
  GetjvFormStorage().AppStorage = DesignerContext().IniFileStorage;
}

}  // namespace orv
