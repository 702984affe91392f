#include "plugins/designer/commands/designer_state.h"

#include "drawing/containers/group.h"
#include "model/objects/barcodes/object/barcode.h"
#include "model/objects/boxes/picture.h"
#include "model/objects/printer_code/ruvo.h"
#include "model/objects/text/text.h"

namespace orv {
namespace {

// Returns the first selected object of each class. Even thousands of objects only belong to a few
// classes, and checking all of them would take too long.
std::vector<TZWDeShapeBase*> FirstOfEachClass(TShapeSpan shapes) {
  std::vector<const std::type_info*> seen;
  std::vector<TZWDeShapeBase*> firsts;
  for (TZWDeShapeBase* const shape : shapes) {
    if (std::ranges::find(seen, &typeid(*shape)) != seen.end()) continue;
    seen.push_back(&typeid(*shape));
    firsts.push_back(shape);
  }
  return firsts;
}

}  // namespace

TDesignerState::TDesignerState(TframeDesigner* frame) : Frame(frame) {
  if (!frame) return;
  Editor = &frame->Editor();
  Count = Editor->SelectionCount();
  const std::vector<TZWDeShapeBase*> seen = Editor->SeenSelections();
  First = seen.empty() ? Editor->GetSelection(0) : seen.front();
  for (TZWDeShapeBase* const shape : FirstOfEachClass(Editor->Selections())) {
    if (!FirstText && !SelectionContainsBC) {
      FirstText = dynamic_cast<TzelText*>(shape);
      SelectionContainsBC = dynamic_cast<TzelBarcode*>(shape) != nullptr;
    }
    if (!FirstPrintable) FirstPrintable = dynamic_cast<TzelPrintableObject*>(shape);
    if (!FirstRuvo) FirstRuvo = dynamic_cast<TzelRuvo*>(shape);
    HasPicture |= dynamic_cast<TzelPicture*>(shape) != nullptr;
    HasLine |= shape->Has(TZWDeShapeStyle::zwssAcceptsPoint);
    HasGroup |= dynamic_cast<TZWDeGroup*>(shape) != nullptr;
    HasPack |= dynamic_cast<TZWDePackage*>(shape) && shape->Has(TZWDeShapeStyle::zwssIsContainer);
  }
}

}  // namespace orv
