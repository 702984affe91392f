#include "packages/framework/plugins/package.h"

#include "plugins/tools/grid_layout_manager/layout_manager_plugin.h"

ORV_PLUGIN_PACKAGE(orv::layouts::TzelGridLayoutManager)
