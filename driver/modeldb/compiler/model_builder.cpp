#include "driver/modeldb/compiler/model_builder.h"

#include <algorithm>

#include "base/ascii.h"
#include "driver/modeldb/compiler/font_sections.h"
#include "driver/modeldb/compiler/model_check.h"
#include "driver/modeldb/compiler/source_text.h"

namespace thermdrv::compiler {
namespace {

// The parsed source texts from which the models of a folder are built.
struct Sources {
  SourceText Language;  // the same for all: commands, barcodes, dates
  SourceText Typefaces;
  SourceText Widths;
  std::map<std::string, SourceText> Bases;
};

// Returns the name of the driver's data file. It consists of the letters and digits of the model's
// name.
std::string BlockName(const std::string& name) {
  std::string block;
  for (const char c : name)
    if (base::IsLetter(c) || base::IsDigit(c)) block += base::ToUpper(c);
  return block;
}

// Replaces the snippets in a command. Snippets can contain other snippets.
std::string FillInSnippets(std::string command, const TableRow& snippets) {
  constexpr int kDeepest = 5;
  for (int i = 0; i < kDeepest && command.find('$') != std::string::npos; ++i)
    command = FillIn(command, snippets);
  return command;
}

ModelDescription BuildModel(const TableRow& row, const Sources& sources) {
  ModelDescription model{BlockName(row.at("name")), {}};
  const SourceText& base = sources.Bases.at(row.at("base"));
  TableRow snippets;
  for (const SourceText* text : {&sources.Language, &base})
    for (const auto& [section, values] : *text)
      for (const auto& [key, value] : values) {
        if (section == "Snippets")
          snippets[key] = value;
        else if (section != "Fonts")
          model.Sections[section][key] = section == "Escapes" ? value : FillIn(value, row);
      }
  for (auto& [slot, command] : model.Sections["Escapes"])
    command = FillInSnippets(command, snippets);
  AddFonts(model, base.at("Fonts"), sources.Typefaces, sources.Widths);
  return model;
}

}  // namespace

std::vector<ModelDescription> BuildModels(const std::filesystem::path& folder) {
  Sources sources{.Language = ReadSourceText(folder / "language.ini"),
                  .Typefaces = ReadSourceText(folder / "typefaces.ini"),
                  .Widths = ReadSourceText(folder / "character_widths.ini"),
                  .Bases = {}};
  std::vector<ModelDescription> models;
  for (const TableRow& row : ReadTable(folder / "models.csv")) {
    const std::string& base = row.at("base");
    if (!sources.Bases.contains(base))
      sources.Bases[base] = ReadSourceText(folder / (base + ".ini"));
    try {
      models.push_back(BuildModel(row, sources));
      CheckModel(models.back());
    } catch (const SourceError& error) {
      throw SourceError(row.at("name") + ": " + error.what());
    }
  }
  std::ranges::sort(models, {}, &ModelDescription::Name);
  const auto twin = std::ranges::adjacent_find(models, {}, &ModelDescription::Name);
  if (twin != models.end()) throw SourceError("two models named " + twin->Name);
  return models;
}

}  // namespace thermdrv::compiler
