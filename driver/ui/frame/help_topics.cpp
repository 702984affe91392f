#include "driver/ui/frame/help_topics.h"

#include "base/installed_folder.h"
#include "driver/modeldb/database/model_library.h"
#include "driver/resources/texts/languages.h"
#include "driver/resources/texts/strings.h"

namespace thermui {
namespace {

constexpr char kContents[] = "helpcontents1.htm";

constexpr struct {
  int Template;
  const char* Path;
} kTopics[] = {
    {100, "Printer_properties_dialog_box/optionstab.htm"},
    {107, "Printer_memory/printermemorydialogbox.htm"},
    {108, "Barcode_fonts/Barcode_fonts_dialog_box/barcodefontsdialogbox.htm"},
    {109, "Barcode_fonts/Define_barcode_font_dialog_box/definebarcodefontdialogbox.htm"},
    {110, "Printer_settings/Printer_settings_overview/printersettingsoverview.htm"},
    {111, "Printer_memory/memorycardsorganizerdialogbox.htm"},
    {112, "Printer_memory/memorycarddetailsdialogbox.htm"},
    {113, "Language/languageoverview.htm"},
    {114, "Stocks/stocksoverview.htm"},
    {115, "Stocks/Definestockdialog.htm"},
    {117, "Tools/Open_Printer_Tools.htm"},
    {132, "Dithering/Dithering_overview.htm"},
    {133, "Import_export_settings/Import_Export_settings.htm"},
    {142, "Custom_printer_commands/customprintercommandsoverview.htm"},
    {145, "Command_fonts/command_fonts_overview.htm"},
    {258, "Custom_printer_commands/customprintercommandsoverview.htm"},
    {259, "Custom_printer_commands/Syntax_of_user_custom_commands/Syntaxofusercustomcommands.htm"},
    {300, "Getting_started/introduction.htm"},
};

const char* TopicOf(int templateNumber) {
  if (templateNumber >= 200 && templateNumber <= 248) return "Advanced_setup/overview3.htm";
  for (const auto& topic : kTopics)
    if (topic.Template == templateNumber) return topic.Path;
  return kContents;
}

// Returns the folder with the help pages. Its name is a build setting of the rendering library.
std::filesystem::path HelpFolder(int language) {
  constexpr int kHelpName = 100;
  return base::InstalledFolder() / "Help" / thermdrv::GetInstallDefine(kHelpName) /
         FindLanguage(language).Locale;
}

bool Exists(const std::filesystem::path& file) {
  std::error_code error;
  return std::filesystem::exists(file, error);
}

}  // namespace

bool HasHelp() {
  return Exists(HelpFolder(kEnglish) / kContents);
}

std::filesystem::path HelpTopicPath(int templateNumber) {
  const std::filesystem::path own = HelpFolder(UiLanguage::Current()) / TopicOf(templateNumber);
  return Exists(own) ? own : HelpFolder(kEnglish) / TopicOf(templateNumber);
}

void OpenHelpTopic(Window& owner, int templateNumber) {
  if (HasHelp()) owner.ShowHelp(HelpTopicPath(templateNumber));
}

}  // namespace thermui
