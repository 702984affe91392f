#include "model/document/parts/persistent.h"

#include "drawing/shapes/registry/shape_id.h"
#include "drawing/shapes/shape_base.h"
#include "model/base/stored_fields.h"
#include "model/document/parts/document.h"

namespace orv {

TzelPersistent::TzelPersistent(TPartOwner owner, const char* undoName)
    : FOwner(owner), FUndoName(undoName), FID(TZWDeUtils::GenerateGlobalUniqueID()) {}

const TPropertyTable& TzelPersistent::Published() const {
  static constexpr TPropertyTable kTable{"TzelPersistent", {}};
  return kTable;
}

const TzelPersistent& TzelPersistent::Outermost() const {
  return FOwner.Part ? FOwner.Part->Outermost() : *this;
}

IzelDocument* TzelPersistent::Document() const {
  const TPartOwner& owner = Outermost().FOwner;
  return owner.Shape ? DocumentOf(*owner.Shape) : owner.Document;
}

void TzelPersistent::EndUpdate() {
  if (FBatch.End() && !GetNotifyLocked()) DoChanged();
}

void TzelPersistent::Changed() {
  if (!InUpdate()) DoChanged();
}

void TzelPersistent::DoChanged() {
  if (FOwner.Shape) FOwner.Shape->Changed();
  if (FOwner.Part) FOwner.Part->Changed();
}

void TzelPersistent::LoadFromXML(pugi::xml_node node) {
  FID = xml::ReadID(node, FID);
}

void TzelPersistent::SaveToXML(pugi::xml_node node) const {
  xml::WriteID(node, FID);
}

}  // namespace orv
