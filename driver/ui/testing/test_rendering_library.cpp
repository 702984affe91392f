#include "driver/ui/testing/test_rendering_library.h"

#include <algorithm>
#include <memory>
#include <stdexcept>

#include "driver/modeldb/compiler/model_builder.h"
#include "driver/modeldb/database/catalogue.h"
#include "driver/modeldb/database/model_library.h"

namespace {

using thermdrv::Catalogue, thermdrv::CDatBlock, thermdrv::CDatTable, thermdrv::kCDatBlockCount;
namespace compiler = thermdrv::compiler;

std::string CompiledModel;
std::unique_ptr<Catalogue> Models;
// The table must keep its address, because the user interface requests it only once.
std::array<const CDatBlock*, kCDatBlockCount> Table;
std::map<int, std::string> Defines;

}  // namespace

void thermui::testing::SetTestModel(const std::string& model,
                                    const std::vector<ModelValue>& changes,
                                    const std::map<int, std::string>& defines) {
  static auto shipped = compiler::BuildModels(MODELS_FOLDER);
  const auto found = std::ranges::find_if(shipped, [&](compiler::ModelDescription& candidate) {
    return candidate.Sections["Printer"]["Name"] == model;
  });
  if (found == shipped.end()) throw std::invalid_argument("no such model: " + model);
  compiler::ModelDescription changed = *found;
  for (const ModelValue& change : changes)
    changed.Sections[change.Section][change.Key] = change.Value;
  CompiledModel = compiler::CompileCatalogue({&changed, 1});
  Models = std::make_unique<Catalogue>(CompiledModel);
  std::copy_n(Models->Blocks(), Table.size(), Table.begin());
  Defines = defines;
}

extern "C" {

THERMDRVTEST_EXPORT bool GetCDatStructure(CDatTable* table, int32_t* count) {
  *table = Table.data();
  *count = kCDatBlockCount;
  return true;
}

THERMDRVTEST_EXPORT bool InstallDefine(int32_t key, const char** text) {
  const auto found = Defines.find(key);
  if (found == Defines.end()) return thermdrv::InstallDefine(key, text);
  *text = found->second.c_str();
  return true;
}
}
