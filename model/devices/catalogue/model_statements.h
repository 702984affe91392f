// The SQL queries that a device runs on the devices catalogue.
#pragma once

#include "zelobjectsdb_export.h"

namespace orv {

enum class TzelOpenDatasetKind {
  zelodsAllowedPorts,
  zelodsDeviceOptions,
  zelodsOptionType1,
  zelodsPrintModes,
  zelodsLabelSensors,
  zelodsPrintSpeeds,
  zelodsElectronic,
  zelodsGeneration,
  zelodsMemory,
  zelodsModel,
  zelodsLabelProperties,
  zelodsEmbeddedOption,
  zelodsDeviceOptionsProperties,
  zelodsOrientation,
  zelodsCharacteristic,
  zelodsPrintSpeedsLevel,
};
inline constexpr int kDatasetKindCount = 16;

// The SQL text of a query. Its only parameter is the key of a model, but for
// zelodsDeviceOptionsProperties that of an option family.
ZELOBJECTSDB_EXPORT const char* ModelStatement(TzelOpenDatasetKind kind);

}  // namespace orv
