#include "driver/modeldb/compiler/model_check.h"

#include "base/number_text.h"
#include "driver/modeldb/compiler/source_text.h"
#include "driver/modeldb/compiler/template_check.h"
#include "driver/modeldb/parameters/escape_slots.h"
#include "driver/modeldb/parameters/vocabulary.h"

namespace thermdrv::compiler {
namespace {

constexpr size_t kLongestName = 31;
constexpr size_t kLongestTemplate = 5399;

constexpr std::string_view kSections[] = {
    "AnsiToOem",     "Barcodes", "Codepages",    "ConstParams", "DatePictures", "Defaults",
    "Escapes",       "Export",   "FormatTables", "MemoryCards", "VeskInfo",     "Printer",
    "ProportTables", "RFID1",    "RFID2",        "Resolution0", "TimePictures", "Version"};

// A model without one of these commands prints empty labels or nothing.
constexpr std::string_view kNeededConstants[] = {
    "AdvancedDlg",   "Download", "MaxCopies",      "MaxHeight",   "MaxWidth",  "MinHBlockSize",
    "MinVBlockSize", "NumFonts", "PassesRequired", "PrinterType", "HDPIRatio", "VDPIRatio"};
constexpr std::string_view kNeededDefaults[] = {"PageWidth", "PageHeight",  "HDPI",       "VDPI",
                                                "Quantity",  "MCSlotType1", "MCSlotSize1"};
constexpr std::string_view kNeededEscapes[] = {"StartDoc", "StartPage",  "EndPage",  "DlGrStart",
                                               "DlGrEnd",  "DlGrRecall", "Text",     "Barcode",
                                               "PDF417",   "HorzLine",   "VertLine", "Rect"};

int32_t Number(const Section& section, std::string_view key) {
  const auto value = section.find(std::string(key));
  if (value == section.end()) return 0;
  const auto number = base::ParseInteger<int32_t>(value->second);
  if (!number) throw SourceError(std::string(key) + " is no number: " + value->second);
  return *number;
}

void CheckNumbers(const Section& section, const ParamGroup& group,
                  std::span<const std::string_view> needed) {
  for (const auto& [key, value] : section) {
    if (kStringParams.Holds(GetStringParamIdByName(key))) continue;
    if (!group.Holds(GetParamIdByName(key))) throw SourceError("no such parameter here: " + key);
    Number(section, key);
  }
  for (const std::string_view key : needed)
    if (Number(section, key) <= 0) throw SourceError("nothing prints without " + std::string(key));
}

void CheckEscapes(const Section& escapes) {
  for (const auto& [key, value] : escapes) {
    if (GetEscapeSlotByName(key) <= 0) throw SourceError("no such command: " + key);
    if (value.size() > kLongestTemplate) throw SourceError("too long a command: " + key);
    if (key.starts_with("String")) continue;  // a list, not a command
    try {
      CheckTemplate(value);
    } catch (const SourceError& error) {
      throw SourceError(key + ": " + error.what());
    }
  }
  for (const std::string_view key : kNeededEscapes) {
    const auto command = escapes.find(std::string(key));
    if (command == escapes.end() || command->second.empty())
      throw SourceError("no command " + std::string(key));
  }
}

}  // namespace

void CheckModel(const ModelDescription& model) {
  if (model.Name.empty() || model.Name.size() > kLongestName) throw SourceError("no usable name");
  for (const std::string_view name : kSections)
    if (!model.Sections.contains(std::string(name)))
      throw SourceError("no section " + std::string(name));
  CheckNumbers(model.Sections.at("ConstParams"), kCapabilities, kNeededConstants);
  CheckNumbers(model.Sections.at("Defaults"), kJobParams, kNeededDefaults);
  CheckNumbers(model.Sections.at("VeskInfo"), kObjectCapabilities, {});
  CheckEscapes(model.Sections.at("Escapes"));
}

}  // namespace thermdrv::compiler
