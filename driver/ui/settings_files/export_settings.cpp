#include "driver/ui/settings_files/export_settings.h"

#include "base/fixed_text.h"
#include "base/safe_file.h"
#include "base/scope_guard.h"
#include "base/text.h"
#include "driver/modeldb/text/ini_reader.h"
#include "driver/ui/lists/font_lists.h"
#include "driver/ui/settings_files/command_sections.h"
#include "driver/ui/settings_files/settings_format.h"

namespace thermui {
namespace {

void WriteBarcodeFontSections(const BarcodeFontList& fonts, IniDocument& file) {
  file.Set("Barcodes", "BarcodeNum", std::ssize(fonts));
  for (int index = 0; const auto& [name, settings] : fonts) {
    const std::string section = Numbered("BARFONT", index++);
    file.Set(section, "Name", name);
    for (const BarcodeFontField& field : BarcodeFontFields(settings.Kind))
      file.Set(section, field.Key, field.ValueIn(settings));
  }
}

void WriteCommandFontSections(const CommandFontList& fonts, IniDocument& file) {
  for (int index = 0; const auto& [name, settings] : fonts) {
    const std::string section = Numbered("COMMAND_FONT", index++);
    const auto writeAffix = [&](const char* key, int32_t type, std::string_view text) {
      if (type != kNoAffix)
        file.Set(section, key, type == kFileAffix ? std::string(text) : EscapeBytes(text));
    };
    file.Set(section, "Name", name);
    file.Set(section, "JoinMode", settings.JoinMode);
    file.Set(section, "Location", settings.Location);
    file.Set(section, "PrefixType", settings.PrefixType);
    file.Set(section, "SuffixType", settings.SuffixType);
    writeAffix("Prefix", settings.PrefixType, base::TextOf(settings.Prefix));
    writeAffix("Suffix", settings.SuffixType, base::TextOf(settings.Suffix));
  }
}

void ExportStockSection(const StockRecord& stock, const std::string& section, IniDocument& file) {
  // No reader uses the two maxima. They have the same values as the stock itself.
  constexpr std::pair<const char*, uint16_t StockRecord::*> kFirstWords[] = {
      {"ID", &StockRecord::ID},
      {"Kind", &StockRecord::Kind},
      {"Darkness", &StockRecord::Darkness},
      {"DarknessMax", &StockRecord::Darkness},
      {"Speed", &StockRecord::Speed},
      {"SpeedMax", &StockRecord::Speed},
      {"Sensor", &StockRecord::Sensor},
      {"Unit", &StockRecord::Unit},
      {"Width", &StockRecord::Width},
      {"Height", &StockRecord::Height},
      {"Gap", &StockRecord::Gap},
      {"Mark", &StockRecord::Mark},
      {"MarginLeft", &StockRecord::MarginLeft},
      {"MarginTop", &StockRecord::MarginTop},
      {"MarginRight", &StockRecord::MarginRight},
      {"MarginBottom", &StockRecord::MarginBottom},
      {"PrintWidth", &StockRecord::PrintWidth},
      {"PrintHeight", &StockRecord::PrintHeight},
  };
  const auto writeWord = [&](const char* key, uint16_t word) {
    file.Set(section, key, static_cast<int16_t>(word));
  };
  file.Set(section, "Name", base::TextOf(stock.Name));
  for (const auto& [key, word] : kFirstWords) writeWord(key, stock.*word);
  file.Set(section, "Flags", stock.Flags);
  writeWord("PaperType", stock.PaperType);
  writeWord("GapOffset", stock.GapOffset);
  writeWord("RegOffset", stock.RegOffset);
  file.Set(section, "Size", stock.Size);
}

void ExportParameterSection(const PageData& data, IniDocument& file) {
  file.Set(kParameters, "PaperSize", data.DevMode.Public.dmPaperSize);
  file.Set(kParameters, "FormName",
           base::EncodeBytes(base::TextOf(data.DevMode.Public.dmFormName)));
  for (int number = kJobParams.First; number < kJobParams.End(); ++number)
    file.Set(kParameters, GetParamName(number), data.Param(number));
  for (const char* name : kExportedSwitches)
    if (const auto value = ReadPrinterSwitch(data.Printer, name))
      file.Set(kParameters, name, *value);
}

}  // namespace

void ExportDriverSettings(const PageData& data, const std::filesystem::path& file) {
  FreeIniCache();
  const base::ScopeGuard forgetFiles([] { FreeIniCache(); });
  IniDocument settings;
  settings.Set(kFileInfo, "Type", kSettingsFileType);
  settings.Set(kFileInfo, kFamilyKey, data.Family());
  WriteBarcodeFontSections(LoadBarcodeFontList(*data.Model), settings);
  WriteCommandFontSections(LoadCommandFontList(*data.Model), settings);
  for (int index = 0; const StockRecord& stock : data.Model->Stocks)
    ExportStockSection(stock, Numbered("PAPER", index++), settings);
  ExportParameterSection(data, settings);
  ExportMemoryCardSections(*data.Model, data.DevMode, settings);
  ExportCustomEscapeSection(data.DevMode, settings);
  base::WriteFileSafely(file, settings.Text());
}

}  // namespace thermui
