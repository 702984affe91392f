// One set of border settings for many controls, which follow its changes.
#pragma once

#include "base/observer_list.h"
#include "drawing/changes/batch.h"
#include "drawing/controls/borders/border_props.h"

namespace orv {

class TZWDeCustomControl;

class ORVDRAWENGR_EXPORT TZWDeStyleBorderProps : public TZWDeBorderProps {
 public:
  // The controls hear of a batch once, at its outermost end.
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
  // Its controls keep the border that they have.
  ~TZWDeCustomStyleController();

  TZWDeStyleBorderProps& BorderProps() { return FBorderProps; }

  // Called by the control, whose StyleController this becomes or was.
  void RegisterChanges(TZWDeCustomControl& control);
  void UnregisterChanges(TZWDeCustomControl& control);

 private:
  void Changed();

  TZWDeStyleBorderProps FBorderProps;
  base::ObserverList<TZWDeCustomControl> FControls;
};

}  // namespace orv
