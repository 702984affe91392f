#include "packages/framework/plugins/package.h"

#include "plugins/tools/symbology_wizard/symbology_plugin.h"

ORV_PLUGIN_PACKAGE(orv::bcwizard::TzelSymbologyWizard)
