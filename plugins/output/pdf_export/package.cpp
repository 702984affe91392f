#include "packages/framework/plugins/package.h"
#include "plugins/output/pdf_export/pdf_export.h"

ORV_PLUGIN_PACKAGE(orv::TzelPdfExport)
