#include "model/document/roots/registration.h"

#include "drawing/shapes/registry/shape_registry.h"
#include "model/document/roots/group.h"
#include "model/document/roots/pack.h"

namespace orv {

void RegisterObjectRoots() {
  TZWDeRegister::RegisterShape(TzelPackage::kClass, "Package");
  TZWDeRegister::RegisterShape(TzelPackPackage::kClass, "Package");
  TZWDeRegister::RegisterShape(TzelGroup::kClass, "Group");
}

}  // namespace orv
