#include "driver/ui/settings_files/import_settings.h"

#include <system_error>

#include "base/fixed_text.h"
#include "base/one_of.h"
#include "base/safe_file.h"
#include "base/scope_guard.h"
#include "driver/modeldb/fonts/barcode_fonts.h"
#include "driver/modeldb/fonts/command_fonts.h"
#include "driver/modeldb/storage/companion_files.h"
#include "driver/modeldb/text/fields.h"
#include "driver/modeldb/text/ini_reader.h"
#include "driver/modeldb/text/numbers.h"
#include "driver/ui/frame/length_fields.h"
#include "driver/ui/lists/font_lists.h"
#include "driver/ui/lists/stock_list.h"
#include "driver/ui/settings_files/command_sections.h"
#include "driver/ui/settings_files/settings_format.h"

namespace thermui {
namespace {

BarcodeFontList ReadBarcodeFonts(const std::string& file) {
  if (ParseDecimal(ReadIniString("Barcodes", "BarcodeNum", file)) <= 0) return {};
  return NamedFonts(LoadBarcodeFontFile(file));
}

CommandFontList ReadCommandFonts(const std::string& file) {
  const bool isOwnSource =
      file.size() >= 4 && CompareNoCase(file.substr(file.size() - 4), ".drs") == 0;
  const std::string source = isOwnSource ? file : MakeCompanionPath(file, ".CMF");
  CommandFontList fonts = NamedFonts(LoadCommandFontFile(source));
  // The model's reader shortens long texts, even if they come from an exported file.
  for (int index = 0; auto& [name, settings] : fonts) {
    const std::string section = Numbered("COMMAND_FONT", index++);
    const auto readWhole = [&](const char* key, int32_t type, auto& field) {
      if (type == kNoAffix) return;
      std::string text = ReadIniString(section, key, source, SIZE_MAX);
      if (type != kFileAffix) text = UnescapeBytes(text);
      if (text.size() >= sizeof field) throw ESettingsValue(section + ", " + key);
      base::SetText(field, text);
    };
    readWhole("Prefix", settings.PrefixType, settings.Prefix);
    readWhole("Suffix", settings.SuffixType, settings.Suffix);
  }
  return fonts;
}

void ImportParameterSection(const std::string& file, DriverDevMode& devMode,
                            PrinterDataChange& change) {
  for (int number = kJobParams.First; number < kJobParams.End(); ++number) {
    const std::string value = ReadIniString(kParameters, GetParamName(number), file);
    // The resolution is that of the printer's own print head, regardless of the printer for which
    // the file was written.
    if (!value.empty() && !base::IsOneOf(number, "HDPI"_param, "VDPI"_param))
      SetDevModeParam(devMode, number, ParseDecimal(value));
  }
  const auto takeSwitch = [&](const char* name) {
    const std::string value = ReadIniString(kParameters, name, file);
    if (!value.empty()) change.SetSwitch(name, ParseDecimal(value));
  };
  for (const char* name : kExportedSwitches) takeSwitch(name);
  takeSwitch("ForceDriverSettings");
}

// All files are written under temporary names before the first existing file is replaced.
void WriteFiles(const PendingFiles& files) {
  std::vector<std::unique_ptr<base::SafeFile>> written;
  for (const auto& [path, bytes] : files) {
    std::filesystem::create_directories(path.parent_path());
    if (std::filesystem::is_directory(path))
      throw std::system_error(std::make_error_code(std::errc::is_a_directory), path.native());
    written.emplace_back(std::make_unique<base::SafeFile>(path))->Write(bytes);
  }
  for (const auto& file : written) file->Commit();
}

void Require(uint32_t result) {
  if (result == platform::ERROR_SUCCESS) return;
  using enum std::errc;
  throw std::system_error(
      std::make_error_code(result == platform::ERROR_ACCESS_DENIED ? permission_denied
                           : result == platform::ERROR_DISK_FULL   ? no_space_on_device
                                                                   : io_error));
}

}  // namespace

SettingsFileKind ClassifySettingsFile(const std::string& file, const PrinterModel& model) {
  FreeIniCache();
  const bool isSettings = ReadIniString(kFileInfo, "Type", file) == kSettingsFileType;
  const std::optional<std::string> family = FindIniString(kFileInfo, kFamilyKey, file);
  FreeIniCache();
  if (!isSettings) return SettingsFileKind::NoSettings;
  if (!family) return SettingsFileKind::AnyFamily;
  return ParseDecimal(*family) == model.Capabilities["AdvancedDlg"_param]
             ? SettingsFileKind::ThisFamily
             : SettingsFileKind::OtherFamily;
}

void ImportDriverSettings(PageData& data, const std::string& file) {
  const base::ScopeGuard forgetFiles([] { FreeIniCache(); });
  StockList stocks = ReadStockFile(file);
  DriverDevMode devMode = data.DevMode;
  PrinterDataChange change;
  PendingFiles files;
  SaveStockRecords(stocks, change);
  SaveFonts(ReadBarcodeFonts(file), change);
  ImportParameterSection(file, devMode, change);
  ImportMemoryCardSections(*data.Model, file, files);
  ImportCustomEscapeSection(file, devMode, files);
  SaveFonts(ReadCommandFonts(file), change);

  WriteFiles(files);
  Require(change.Store(data.Printer));
  FreeIniCache();
  FollowDefaultStock(data.Printer, stocks);
  data.Model->Stocks = std::move(stocks);
  data.StocksModified = false;
  // A selected stock would replace the imported size, darkness and speed.
  const auto changes = [&](int param) {
    return GetDevModeParam(devMode, param) != GetDevModeParam(data.DevMode, param);
  };
  const bool changesLabel = changes("PageWidth"_param) || changes("PageHeight"_param) ||
                            changes("Darkness"_param) || changes("Speed"_param);
  data.DevMode = devMode;
  ResolveLocaleUnit(data.DevMode);
  data.StockIndex = changesLabel ? 0 : FindStockIndex(*data.Model, data.DevMode);
  for (const auto& [templateNumber, page] : std::map(data.OpenPages))
    data.Send(templateNumber, kReloadCommand);
}

}  // namespace thermui
