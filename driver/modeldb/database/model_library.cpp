#include "driver/modeldb/database/model_library.h"

#include "driver/modeldb/database/catalogue.h"
#include "driver/modeldb/text/numbers.h"

namespace thermdrv {
namespace {

struct InstallDefineRow {
  int32_t Key;
  const char* Text;
};

constexpr InstallDefineRow InstallDefineTable[] = {
    {100, "VODADORO"},  // family name of the device fonts
    {101, "-1"},        // memory-card slots keep the sizes of the model
    {102, "1"},         // two-way communication is allowed
    {103, ""},          // 2: companion files have the base name of 108
    {107, "318"},       // the brand under which the driver is sold
    {109, ""},          // overrides every model's RotateOrient
    {112, ""},          // default SpoolMode plus 1
    {104, ""},         {105, ""},  {108, "ORVOEM"}, {110, "Orv"},
    {111, "1"},        {113, "1"}, {114, ""},       {115, "6560"},
};

ModelLibrary Library;

}  // namespace

void SetModelLibrary(const ModelLibrary& library) {
  Library = library;
}

CDatTable ModelBlocks() {
  static const Catalogue builtIn(BuiltInCatalogue());
  return Library.Blocks ? Library.Blocks : builtIn.Blocks();
}

bool GetCDatStructure(CDatTable* table, int32_t* count) {
  *table = ModelBlocks();
  *count = kCDatBlockCount;
  return true;
}

bool InstallDefine(int32_t key, const char** text) {
  for (const InstallDefineRow& row : InstallDefineTable) {
    if (row.Key != key) continue;
    *text = row.Text;
    return true;
  }
  return false;
}

std::string_view GetInstallDefine(int32_t key) {
  const char* text = "";
  (Library.InstallDefine ? Library.InstallDefine : InstallDefine)(key, &text);
  return text;
}

int32_t GetInstallNumber(int32_t key) {
  return ParseDecimal(GetInstallDefine(key));
}

}  // namespace thermdrv
