// A test's own printer models and build settings, in place of the built-in ones for as long as it
// lives.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "driver/modeldb/compiler/block_writer.h"
#include "driver/modeldb/database/catalogue.h"
#include "driver/modeldb/database/model_library.h"

namespace thermdrv {

class TestModelLibrary {
 public:
  ~TestModelLibrary() {
    SetModelLibrary({});
    Defines().clear();
  }

  void UseModels(const std::vector<compiler::ModelDescription>& models) {
    FFile = compiler::CompileCatalogue(models);
    FCatalogue = std::make_unique<Catalogue>(FFile);
    Install();
  }
  void Define(int32_t key, const char* text) {
    Defines()[key] = text;
    Install();
  }

 private:
  static std::map<int32_t, const char*>& Defines() {
    static std::map<int32_t, const char*> defines;
    return defines;
  }
  static bool LookUp(int32_t key, const char** text) {
    const auto found = Defines().find(key);
    if (found == Defines().end()) return InstallDefine(key, text);
    *text = found->second;
    return true;
  }
  void Install() { SetModelLibrary({FCatalogue ? FCatalogue->Blocks() : nullptr, LookUp}); }

  std::string FFile;
  std::unique_ptr<Catalogue> FCatalogue;
};

}  // namespace thermdrv
