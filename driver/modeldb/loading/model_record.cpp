#include "driver/modeldb/loading/model_record.h"

#include "base/fixed_text.h"
#include "driver/modeldb/database/model_library.h"
#include "driver/modeldb/database/model_section.h"
#include "driver/modeldb/loading/memory_card_slots.h"
#include "driver/modeldb/loading/model_barcodes.h"
#include "driver/modeldb/loading/rfid_types.h"
#include "driver/modeldb/paper/stocks.h"
#include "driver/modeldb/text/ini_reader.h"
#include "driver/modeldb/text/numbers.h"

namespace thermdrv {
namespace {

constexpr size_t kLongestName = 31;

void ApplyOverrides(PrinterModel& model, const PrinterOverrides& overrides) {
  auto& capabilities = model.Capabilities;
  const auto take = [&](int number, int32_t value) {
    if (value >= 0) capabilities[number] = value;
  };
  take("UseVector"_param, overrides.UseVector);
  take("SubstLines"_param, overrides.SubstLines);
  if (overrides.NumZeros > 0 && capabilities["NumZeros"_param] > 0)
    capabilities["NumZeros"_param] = overrides.NumZeros;
  const int32_t driverSpoolMode = GetInstallNumber(112);
  take("SpoolMode"_param, overrides.SpoolMode >= 0 ? overrides.SpoolMode : driverSpoolMode - 1);
  take("OptimizeTextOutput"_param, overrides.OptimizeTextOutput);
}

// Some drivers let the user choose the sizes of the cards.
void MoveSlotsToSettings(PrinterModel& model) {
  const int32_t chosen = GetInstallNumber(101);
  if (chosen < 0) return;
  for (int i = 0; i < 4; ++i) {
    MemoryCardSlot& slot = model.MemoryCards[i];
    model.JobDefaults["MCSlotSize1"_param + i] = slot.Size / 1024;
    slot.Size = slot.Flags = 0;
  }
  if (chosen > 16) return;
  model.MemoryCards[0].Flags = chosen;
  model.JobDefaults["MCSlotType1"_param] = chosen;
  model.JobDefaults["MCSlotSize1"_param] = 0;
}

std::array<CodePageEntry, 16> LoadCodepages(int block) {
  constexpr struct {
    int32_t CharSet;
    const char* Name;
  } kKnown[] = {{0, "Western"},  {238, "Central European"}, {204, "Cyrillic"},
                {186, "Baltic"}, {177, "Hebrew"},           {161, "Greek"},
                {178, "Arabic"}, {162, "Turkish"},          {128, "Japanese"}};
  const ModelSection section(block, "Codepages");
  std::array<CodePageEntry, 16> entries;
  for (size_t i = 0; i < entries.size(); ++i) {
    if (i < std::size(kKnown)) {
      entries[i].CharSet = kKnown[i].CharSet;
      base::SetText(entries[i].Name, kKnown[i].Name);
    }
    base::SetText(entries[i].Text, section.Text(AppendNumber("CP", static_cast<int>(i)), 15));
  }
  return entries;
}

ExportKinds LoadExportKinds(int block) {
  const ModelSection section(block, "Export");
  ExportKinds kinds;
  const std::string capabilities = section.Text("Capabilities", 39);
  for (size_t i = 0; i < std::min(capabilities.size(), std::size(kinds.Capabilities)); ++i)
    kinds.Capabilities[i] = capabilities[capabilities.size() - 1 - i] == '1';
  for (int i = 0; i < static_cast<int>(std::size(kinds.Names)); ++i) {
    const std::string name = section.Text(AppendNumber("Name", i + 1), 63);
    if (name.empty()) break;
    base::SetText(kinds.Names[i], name);
    kinds.Flags[i] = static_cast<uint8_t>(section.Number(AppendNumber("Flags", i + 1)));
    ++kinds.Count;
  }
  return kinds;
}

// The capabilities, texts and defaults, and the barcodes that the section names.
void LoadResolutionSection(PrinterModel& model, const std::string& section, int block) {
  constexpr size_t kLongestString = 299;
  const auto load = [](const ModelSection& from, const ParamGroup& group, auto& values) {
    for (int number = group.First; number < group.End(); ++number)
      values[number] = from.Number(group.Names[number - group.First]);
  };
  const ModelSection constants(block, "ConstParams");
  load(ModelSection(block, "VeskInfo"), kObjectCapabilities, model.ObjectCapabilities);
  load(constants, kCapabilities, model.Capabilities);
  model.Capabilities["Version"_param] = 0;  // the driver's version, which the device context sets
  load(ModelSection(block, "Defaults"), kJobParams, model.JobDefaults);
  for (size_t i = 0; i < model.Strings.size(); ++i)
    model.Strings[i] = constants.Text(kStringParams.Names[i], kLongestString);

  if (GetInstallNumber(107) == 342) model.JobDefaults["DitherType"_param] = 3;

  const std::string barcodes = ModelSection(block, section).Text("Barcodes", kLongestName);
  if (!barcodes.empty()) model.Barcodes = LoadModelBarcodes(barcodes, block);
}

}  // namespace

bool LoadModelRecord(PrinterModel& model, int block, const PrinterOverrides& overrides) {
  constexpr int32_t kNewestWithoutSections = 7;
  model.State = ModelState::Loading;
  model.Version = ModelSection(block, "Version").Number("Version");
  model.PrinterName = ModelSection(block, "Printer").Text("Name", kLongestName);
  bool loaded = model.Version > kNewestWithoutSections;
  if (loaded) {
    model.CodePages = LoadCodepages(block);
    model.RfidTagTypes = LoadRfidDefinitions(block);
    model.RfidFieldTypes = LoadRfidFieldTypes(block);
    model.Exports = LoadExportKinds(block);
    LoadResolutionSection(model, "Resolution0", block);
    ApplyOverrides(model, overrides);
  }
  for (int i = 0; i < 4; ++i) model.MemoryCards[i] = LoadMemoryCardSlot(i, block);
  MoveSlotsToSettings(model);
  if (GetInstallNumber(102) == 0) model.Capabilities["BiDir"_param] = 0;

  loaded = loaded && (!StocksEnabled() || LoadStockList(model));
  if (loaded) model.State = ModelState::Loaded;
  FreeIniCache();
  return loaded;
}

std::vector<std::string> LoadPictureList(const std::string& section, int block) {
  constexpr int32_t kMostPictures = 1000;
  const ModelSection pictures(block, section);
  std::vector<std::string> list;
  const int32_t count = std::min(pictures.Number("NumPictures"), kMostPictures);
  for (int i = 0; i < count; ++i)
    list.push_back(pictures.Text(AppendNumber("Picture", i), kLongestName));
  return list;
}

}  // namespace thermdrv
