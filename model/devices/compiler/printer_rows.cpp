#include "model/devices/compiler/printer_rows.h"

namespace orv::compiler {
namespace {

using namespace thermdrv::compiler;

// Reads a base model. Settings that it lacks are taken from the common language of all printers.
SourceText ReadBaseModel(const std::filesystem::path& folder, const std::string& base) {
  SourceText model = ReadSourceText(folder / (base + ".ini"));
  for (auto& [name, section] : ReadSourceText(folder / "language.ini")) model[name].merge(section);
  model["Defaults"].try_emplace("Darkness", "0");
  return model;
}

std::string ValueOf(SourceText& model, const TableRow& row, const char* section, const char* key) {
  if (!model[section].contains(key)) throw SourceError(row.at("name") + " has no " + key);
  return FillIn(model[section][key], row);
}

}  // namespace

TPrinterRows ReadPrinterRows(const std::filesystem::path& folder) {
  TPrinterRows rows{ReadTable(folder / "models.csv")};
  for (TableRow& row : rows.Printers) {
    SourceText model = ReadBaseModel(folder, row.at("base"));
    const auto limit = [&](const char* key) { return ValueOf(model, row, "ConstParams", key); };
    for (const std::string& speed : SplitList(limit("SpeedLimits"), ','))
      rows.Speeds.push_back({{"name", row.at("name")}, {"speed", speed}});

    const std::string darkness = limit("DarknessLimits");
    const size_t dots = darkness.find("..");
    if (dots == std::string::npos) throw SourceError("the darkness is no range: " + darkness);
    row["darkness_min"] = darkness.substr(0, dots);
    row["darkness_max"] = darkness.substr(dots + 2);
    row["darkness"] = ValueOf(model, row, "Defaults", "Darkness");
    row["min_width"] = limit("MinWidth");
    row["min_length"] = limit("MinHeight");
  }
  return rows;
}

}  // namespace orv::compiler
