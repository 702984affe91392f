#include "packages/framework/plugins/package.h"

#include "plugins/tools/token_catalog/token_catalog_plugin.h"

ORV_PLUGIN_PACKAGE(orv::keywords::TzelTokenCatalog)
