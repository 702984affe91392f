#include "drawing/editor/clients/editor_client.h"

namespace orv {

void TZWDeEditorClient::DoReorderShape(TZWDeLayer& layer, int curIndex, int newIndex) {
  TZWDeSurfaceClient::DoReorderShape(layer, curIndex, newIndex);
  Fire(OnSelectionChange);
}

}  // namespace orv
