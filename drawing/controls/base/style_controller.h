// Shares one set of border settings among many controls, which follow its changes.
#pragma once

#include "base/observer_list.h"
#include "drawing/changes/batch.h"
#include "drawing/controls/borders/border_props.h"

namespace orv {

class TZWDeCustomControl;

class ORVDRAWENGR_EXPORT TZWDeStyleBorderProps : public TZWDeBorderProps {
 public:
  // The controls are notified of a batch once, when the outermost one ends.
  void BeginUpdate() { FBatch.Begin(); }
  void EndUpdate() {
    if (FBatch.End() && OnChange) OnChange();
  }
  int UpdateCount() const { return FBatch.Depth(); }

 private:
  TNesting FBatch;
};

class ORVDRAWENGR_EXPORT TZWDeCustomStyleController {
 public:
  TZWDeCustomStyleController();
  TZWDeCustomStyleController(const TZWDeCustomStyleController&) = delete;
  TZWDeCustomStyleController& operator=(const TZWDeCustomStyleController&) = delete;
  // Unregisters the controls, which keep their current border.
  ~TZWDeCustomStyleController();

  TZWDeStyleBorderProps& BorderProps() { return FBorderProps; }

  // TZWDeCustomControl::SetStyleController calls these.
  void RegisterChanges(TZWDeCustomControl& control);
  void UnregisterChanges(TZWDeCustomControl& control);

 private:
  void Changed();

  TZWDeStyleBorderProps FBorderProps;
  base::ObserverList<TZWDeCustomControl> FControls;
};

}  // namespace orv
