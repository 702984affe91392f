#include "packages/framework/plugins/package.h"
#include "plugins/output/viewer/viewer_plugin.h"

ORV_PLUGIN_PACKAGE(orv::TzelQuillanEditor)
