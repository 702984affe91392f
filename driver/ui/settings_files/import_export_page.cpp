#include "driver/ui/settings_files/import_export_page.h"

#include <system_error>

#include "base/text.h"
#include "driver/ui/frame/file_errors.h"
#include "driver/ui/settings_files/export_settings.h"
#include "driver/ui/settings_files/import_settings.h"
#include "driver/ui/settings_files/settings_format.h"

namespace thermui {
namespace {

constexpr int kImport = 101, kExport = 102;

std::u16string RefusalText(const ESettingsValue& refused) {
  return FillIn(Translate("The value \"%s\" is too long or not allowed. Nothing was changed."),
                {base::ToUtf16(refused.what())});
}

}  // namespace

void ImportExportPage::OnCommand(int control, Notification) {
  if (control != kImport && control != kExport) return;
  const std::optional<std::u16string> file =
      Controls().ChooseFile({.Filter = Translate("Driver Settings (*.drs)"),
                             .Extension = u"drs",
                             .ForSaving = control == kExport});
  if (file && control == kExport) Export(base::ToUtf8(*file));
  if (file && control == kImport) Import(base::ToUtf8(*file));
}

void ImportExportPage::Export(const std::string& file) {
  try {
    ExportDriverSettings(Data(), file);
  } catch (const ESettingsValue& refused) {
    Controls().ShowMessage(RefusalText(refused), Translate("Warning"), MessageIcon::Warning);
  } catch (const std::system_error& failure) {
    ShowFileError(Controls(), platform::ErrorOf(failure), "exporting driver settings");
  }
}

void ImportExportPage::Import(const std::string& file) {
  const auto fail = [&](const std::u16string& text) {
    Controls().ShowMessage(text, Translate("Importing Settings Error"), MessageIcon::Error);
  };
  const SettingsFileKind kind = ClassifySettingsFile(file, Model());
  if (kind == SettingsFileKind::NoSettings) return;
  if (kind == SettingsFileKind::OtherFamily)
    return fail(Translate("Settings being imported do not belong to the same type of printers!"));
  try {
    const WaitCursor busy(Controls());
    ImportDriverSettings(Data(), file);
  } catch (const ESettingsValue& refused) {
    fail(RefusalText(refused));
  } catch (const std::system_error& failure) {
    CheckStored(platform::ErrorOf(failure));
  }
}

}  // namespace thermui
