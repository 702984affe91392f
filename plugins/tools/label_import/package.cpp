#include "packages/framework/plugins/package.h"

#include "plugins/tools/label_import/import_plugin.h"

ORV_PLUGIN_PACKAGE(orv::TzelLegacyLabelImport)
