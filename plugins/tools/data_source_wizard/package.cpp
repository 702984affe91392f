#include "packages/framework/plugins/package.h"

#include "plugins/tools/data_source_wizard/data_source_plugin.h"

ORV_PLUGIN_PACKAGE(orv::dbwizard::TzelDataSourceWizard)
