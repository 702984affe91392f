// The tool window "Layout inspector", which shows the page settings of a label. Its owner must
// clear it before the document is destroyed.
#pragma once

#include "plugins/designer/tool_windows/inspector_window.h"
#include "plugins/designer/tool_windows/layout_publisher.h"

namespace orv {

class TfrmLayoutInspect : public TInspectorWindow {
  Q_OBJECT

 public:
  explicit TfrmLayoutInspect(QWidget* parent);

  void InspectComponent(TzelLayoutProperties* layout);
  void ClearInspector() { InspectComponent(nullptr); }
  // Shows the present values. To be called when the page was changed elsewhere.
  void Refresh() { Inspector().Refresh(); }

 protected:
  const TzelLayoutProperties* Layout() const override {
    return FLayout ? &FLayout->Layout() : nullptr;
  }

 private:
  std::optional<TLayoutPublisher> FLayout;
};

}  // namespace orv
