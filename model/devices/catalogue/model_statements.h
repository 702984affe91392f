// The questions that a device asks of the devices catalogue.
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

// Each has one parameter: the key of a model, or for the options' properties that of a family.
ZELOBJECTSDB_EXPORT const char* ModelStatement(TzelOpenDatasetKind kind);

}  // namespace orv
