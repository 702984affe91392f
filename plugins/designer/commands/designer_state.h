// The state on which the commands' rules depend, determined once for all commands. It is valid only
// until the next change.
#pragma once

#include "plugins/designer/frame/designer_frame.h"

namespace orv {

class TzelPrintableObject;
class TzelRuvo;
class TzelText;

struct TDesignerState {
  explicit TDesignerState(TframeDesigner* frame);

  bool HasFrame() const { return Frame != nullptr; }
  bool NothingSelected() const { return Frame && Count == 0; }
  bool AnySelected() const { return Count > 0; }
  bool SeveralSelected() const { return Count > 1; }
  bool SelectionContainsText() const { return FirstText != nullptr; }
  template <typename T>
  bool FirstIs() const {
    return dynamic_cast<const T*>(First) != nullptr;
  }

  // The active label's frame; null on the welcome page.
  TframeDesigner* Frame;
  TZWDeEditor* Editor = nullptr;

  // The selected objects. When both texts and barcodes are selected, only the kind that comes first
  // is reported.
  int Count = 0;
  TZWDeShapeBase* First = nullptr;
  TzelText* FirstText = nullptr;
  bool SelectionContainsBC = false;
  const TzelPrintableObject* FirstPrintable = nullptr;
  const TzelRuvo* FirstRuvo = nullptr;
  bool HasPicture = false;
  bool HasLine = false;  // a shape to which points can be added
  bool HasGroup = false;
  bool HasPack = false;
};

}  // namespace orv
