// The library's exported functions: entry points for the graphics engine, and access to models and
// build settings for the driver's user interface.
#include "driver/modeldb/database/model_library.h"
#include "driver/render/entry/driver.h"
#include "thermdrv64_export.h"

extern "C" {

THERMDRV64_EXPORT bool DrvEnableDriver(uint32_t engineVersion, uint32_t size,
                                       platform::DRVENABLEDATA* data) {
  return thermdrv::DrvEnableDriver(engineVersion, size, data);
}

THERMDRV64_EXPORT void DrvDisableDriver() {
  thermdrv::DrvDisableDriver();
}

THERMDRV64_EXPORT bool DrvQueryDriverInfo(uint32_t mode, void* buffer, uint32_t size,
                                          uint32_t* needed) {
  return thermdrv::DrvQueryDriverInfo(mode, buffer, size, needed);
}

THERMDRV64_EXPORT bool GetCDatStructure(thermdrv::CDatTable* table, int32_t* count) {
  return thermdrv::GetCDatStructure(table, count);
}

THERMDRV64_EXPORT bool InstallDefine(int32_t key, const char** text) {
  return thermdrv::InstallDefine(key, text);
}
}
