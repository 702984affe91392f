#include "model/base/model_item.h"

#include "drawing/shapes/registry/shape_id.h"
#include "model/base/stored_fields.h"

namespace orv {

TzelBase::TzelBase() : FID(TZWDeUtils::GenerateGlobalUniqueID()) {}

void TzelBase::EndUpdate() {
  if (FBatch.End() && std::exchange(FHasChanges, false)) DoChanged();
}

void TzelBase::Changed() {
  if (InUpdate()) FHasChanges = true;
}

void TzelBase::LoadFromXML(pugi::xml_node node) {
  FID = xml::ReadID(node, FID);
}

void TzelBase::SaveToXML(pugi::xml_node node) const {
  xml::WriteID(node, FID);
}

}  // namespace orv
