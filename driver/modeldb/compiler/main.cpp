// Compiles the printer models: compile_models <folder of the texts> <file to write>
#include <cstdio>
#include <exception>

#include "base/safe_file.h"
#include "driver/modeldb/compiler/model_builder.h"

int main(int argumentCount, char** arguments) try {
  if (argumentCount != 3) {
    std::fprintf(stderr, "usage: %s <folder> <file>\n", arguments[0]);
    return 2;
  }
  const auto models = thermdrv::compiler::BuildModels(arguments[1]);
  base::WriteFileSafely(arguments[2], thermdrv::compiler::CompileCatalogue(models));
  return 0;
} catch (const std::exception& error) {
  std::fprintf(stderr, "%s\n", error.what());
  return 1;
}
