#include "driver/modeldb/loading/load_model.h"

#include "base/text.h"
#include "driver/modeldb/database/cdat.h"
#include "driver/modeldb/database/model_section.h"
#include "driver/modeldb/devmode/driver_devmode.h"
#include "driver/modeldb/devmode/private_part.h"
#include "driver/modeldb/fonts/character_tables.h"
#include "driver/modeldb/loading/data_file_overlay.h"
#include "driver/modeldb/loading/model_fonts.h"
#include "driver/modeldb/loading/model_record.h"
#include "driver/modeldb/storage/printer_data.h"
#include "driver/modeldb/text/fields.h"
#include "driver/modeldb/text/ini_reader.h"
#include "driver/modeldb/text/numbers.h"

namespace thermdrv {
namespace {

// True when a label program made the DEVMODE; such a program places every character itself.
bool IsLabelProgram(const platform::DEVMODEW* devMode) {
  if (!devMode || !IsDriverDevMode(*devMode)) return false;
  const PrivatePart<const platform::DEVMODEW> own(*devMode);
  return own.CreatorTag() == kCreatorTag && own.Mode() > 2;
}

PrinterOverrides ReadOverrides(platform::Handle printer, const platform::DEVMODEW* devMode) {
  const auto read = [&](const char* name) {
    const auto value = ReadPrinterNumber(printer, kDriverDataKey, name);
    return value ? static_cast<int32_t>(*value) : -1;
  };
  return {.UseVector = IsLabelProgram(devMode) ? 1 : read("UseVectorFonts"),
          .SubstLines = read("SubstituteLines"),
          .NumZeros = read("NumZeros"),
          .SpoolMode = read("SpoolMode"),
          .OptimizeTextOutput = read("OptimizeTextOutput")};
}

template <typename Table, typename Load>
bool LoadWidthTables(std::vector<Table>& tables, const std::string& name, int block, Load load) {
  const std::string section = name + "s";
  const int32_t count = ModelSection(block, section).Number(name + "Num");
  for (int i = 1; i <= count; ++i) {
    const auto table = load(AppendNumber(name, i), section, block);
    if (!table) return false;
    tables.push_back(*table);
  }
  return true;
}

}  // namespace

std::unique_ptr<PrinterModel> LoadPrinterModel(platform::Handle printer,
                                               std::u16string_view dataFilePath,
                                               const platform::DEVMODEW* devMode) {
  auto model = std::make_unique<PrinterModel>();
  model->DataFilePath = base::ToUtf8(dataFilePath);
  model->Printer = printer;
  const int block = ResolveModelSource(model->DataFilePath);
  if (!LoadModelRecord(*model, block, ReadOverrides(printer, devMode))) return nullptr;
  if (!LoadModelTables(*model, block, devMode)) return nullptr;
  return model;
}

bool LoadModelTables(PrinterModel& model, int block, const platform::DEVMODEW* devMode) {
  model.State = ModelState::Loading;
  model.CharMaps = LoadCharMaps(block);
  model.ProportTableRes = ModelSection(block, "ProportTables").Number("ProportTableRes");
  model.FormatTables = LoadFormatTables(block);
  model.DatePictures = LoadPictureList("DatePictures", block);
  model.TimePictures = LoadPictureList("TimePictures", block);
  for (int slot = 1; slot < kEscapeSlotCount; ++slot)
    model.Escapes[slot] =
        FindCDatValue("Escapes", kEscapeSlotNames[slot], block).value_or(std::string_view());
  const bool loaded =
      LoadWidthTables(model.ProportTables, "ProportTable", block, LoadProportTable) &&
      LoadWidthTables(model.UnicodeProportTables, "UnicodeProportTable", block,
                      LoadUnicodeProportTable) &&
      LoadModelFonts(model, "Resolution0", block, devMode);
  if (loaded) {
    model.State = ModelState::Loaded;
    if (FindCDatBlockForFile(model.DataFilePath) == 0) ApplyDataFileOverlay(model);
    // Loops over the fonts use this count, so a wrong value from a data file must not survive.
    model.Capabilities["NumFonts"_param] = static_cast<int32_t>(model.Fonts.size());
  }
  FreeIniCache();
  return loaded;
}

void FreeModel(PrinterModel& model) {
  model = {};
  FreeIniCache();
}

std::string_view GetEscapeTemplate(const PrinterModel* model, int slot) {
  return model && slot > 0 && slot < kEscapeSlotCount ? model->Escapes[slot] : std::string_view();
}

std::string_view GetModelStringField(const PrinterModel* model, int n, int k) {
  constexpr int kMostLists = 20;
  std::string_view field;
  if (n >= 0 && n <= kMostLists)
    GetPipeField(GetEscapeTemplate(model, "TestPrint"_slot + n), k, &field);
  return field;
}

}  // namespace thermdrv
