// Where the shared code takes its models and build settings from. Both driver libraries link this
// code; the user-interface library points it to the exports of the rendering library, so that both
// see the same models.
#pragma once

#include <cstdint>
#include <string_view>

#include "driver/modeldb/database/cdat.h"

namespace thermdrv {

struct ModelLibrary {
  CDatTable Blocks = nullptr;  // null: the models linked in
  // Looks up a build setting; returns false, and leaves `text` alone, for an unknown key. Null: the
  // function InstallDefine below.
  bool (*InstallDefine)(int32_t key, const char** text) = nullptr;
};

// Call it before any model is loaded.
void SetModelLibrary(const ModelLibrary& library);

CDatTable ModelBlocks();

// The rendering library exports GetCDatStructure and InstallDefine under these names.
bool GetCDatStructure(CDatTable* table, int32_t* count);
bool InstallDefine(int32_t key, const char** text);

// A build setting of the driver; empty when it is not set.
std::string_view GetInstallDefine(int32_t key);

// A build setting of the driver as a number; 0 when it is not set.
int32_t GetInstallNumber(int32_t key);

}  // namespace thermdrv
