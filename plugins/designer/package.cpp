// The entry points of the designer's package.
#include "packages/framework/plugins/package.h"

#include "plugins/designer/designer.h"

ORV_PLUGIN_PACKAGE(orv::TzelDesigner)
