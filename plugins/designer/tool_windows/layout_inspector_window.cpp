#include "plugins/designer/tool_windows/layout_inspector_window.h"

#include "common/text/translate.h"

namespace orv {

TfrmLayoutInspect::TfrmLayoutInspect(QWidget* parent)
    : TInspectorWindow("frmLayoutInspect", N_("Layout inspector"), parent) {
  Inspector().OnBeforeEvalProperty = [](auto& property, bool& show) {
    show = !IsNamed(property, "ShowLaserParameters");
  };
}

void TfrmLayoutInspect::InspectComponent(TzelLayoutProperties* layout) {
  Inspector().SetInspComp(nullptr);
  FLayout.reset();
  if (layout) Inspector().SetInspComp(&FLayout.emplace(*layout));
}

}  // namespace orv
