#include "model/document/groups/registration.h"

#include "drawing/shapes/registry/shape_registry.h"
#include "model/document/groups/group.h"
#include "model/document/groups/pack.h"

namespace orv {

void RegisterPackages() {
  TZWDeRegister::RegisterShape(TzelPackage::kClass, "Package");
  TZWDeRegister::RegisterShape(TzelPackPackage::kClass, "Package");
  TZWDeRegister::RegisterShape(TzelGroup::kClass, "Group");
}

}  // namespace orv
