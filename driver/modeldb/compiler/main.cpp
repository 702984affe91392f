// Compiles the printer models: compile_models <folder of the texts> <file to write>
// A header with its checksum is written beside the file.
#include <cstdio>
#include <exception>

#include "base/crc.h"
#include "base/safe_file.h"
#include "driver/modeldb/compiler/model_builder.h"

int main(int argumentCount, char** arguments) try {
  if (argumentCount != 3) {
    std::fprintf(stderr, "usage: %s <folder> <file>\n", arguments[0]);
    return 2;
  }
  const auto models = thermdrv::compiler::BuildModels(arguments[1]);
  const std::string catalogue = thermdrv::compiler::CompileCatalogue(models);
  base::WriteFileSafely(arguments[2], catalogue);
  const uint32_t checksum = base::Crc32(0, catalogue.data(), catalogue.size());
  base::WriteFileSafely(std::string(arguments[2]) + ".h",
                        "#define PRINTER_MODELS_CHECKSUM \"" + std::to_string(checksum) + "\"\n");
  return 0;
} catch (const std::exception& error) {
  std::fprintf(stderr, "%s\n", error.what());
  return 1;
}
