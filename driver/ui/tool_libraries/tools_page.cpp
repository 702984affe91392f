#include "driver/ui/tool_libraries/tools_page.h"

#include <set>

#include "base/text.h"
#include "driver/modeldb/text/driver_file.h"
#include "driver/resources/texts/languages.h"
#include "driver/ui/tool_libraries/tool_entries.h"
#include "platform/files.h"

namespace thermui {
namespace {

constexpr int kGroups = 112, kFunctions = 113, kDescription = 115;
constexpr int kInput = 116, kSend = 117, kBrowse = 118;

// Returns the folder of the rendering library, or that of the data file if the library is
// registered without a path.
std::string ToolFolder(const PageData& data) {
  const std::optional<DriverFiles> driver = GetDriverInfo(data.Printer);
  const std::string folder(FolderPart(driver ? base::ToUtf8(driver->DriverPath) : ""));
  return folder.empty() ? std::string(FolderPart(data.Model->DataFilePath)) : folder;
}

}  // namespace

void ToolsPage::Init() {
  LoadLibraries();
  std::set<std::u16string> groups;
  for (const ToolFunction& function : FFunctions)
    if (groups.insert(function.Group).second) Controls().AddItem(kGroups, function.Group);
  Controls().Select(kGroups, 0);
  ShowGroup();
}

void ToolsPage::OnCommand(int control, Notification) {
  if (control == kGroups) ShowGroup();
  if (control == kFunctions) ShowFunction();
  if (control == kSend) Send();
  if (control != kBrowse) return;
  if (const auto file = ChooseAnyFile(Controls())) Controls().SetText(kInput, *file);
}

void ToolsPage::LoadLibraries() {
  const auto report = [&](const std::u16string& message) {
    Controls().ShowMessage(message, Translate("Driver"), MessageIcon::Error);
  };
  const std::u16string folder = base::ToUtf16(ToolFolder(Data()));
  for (const ToolEntry& entry : ReadToolEntries(Data().Printer)) {
    const std::u16string file = folder + base::DecodeBytes(NamePart(entry.Library)) + u"x64.dll";
    auto library =
        ToolLibrary::Open(std::filesystem::absolute(platform::NativePath(file)),
                          FindLanguage(UiLanguage::Current()).ToolLanguageId, Data().PrinterName,
                          base::DecodeBytes(entry.Parameter), report);
    if (!library) continue;
    for (ToolFunction& function : library->Functions()) FFunctions.push_back(std::move(function));
    FLibraries.push_back(std::move(library));
  }
}

const ToolFunction* ToolsPage::SelectedFunction() const {
  const int index = SelectedItemData(Controls(), kFunctions, -1);
  return index < 0 || FFunctions.empty() ? nullptr : &FFunctions[index];
}

void ToolsPage::ShowGroup() {
  const std::u16string group = Controls().ItemText(kGroups, Controls().Selection(kGroups));
  Controls().ClearItems(kFunctions);
  for (int index = 0; index < std::ssize(FFunctions); ++index)
    if (FFunctions[index].Group == group)
      Controls().AddItem(kFunctions, FFunctions[index].Name, index);
  Controls().Select(kFunctions, 0);
  ShowFunction();
}

void ToolsPage::ShowFunction() {
  const ToolFunction* const function = SelectedFunction();
  Controls().SetText(kDescription, function ? function->Description : u"");
  Controls().SetText(kInput, {});
  Controls().Show(kInput, function && function->Input != ToolInput::None);
  Controls().Show(kBrowse, function && function->Input == ToolInput::File);
  Controls().Enable(kSend, function != nullptr);
}

void ToolsPage::Send() {
  const ToolFunction* const function = SelectedFunction();
  if (!function) return;
  const auto error =
      function->Library->Execute(Controls().NativeHandle(), *function, Controls().Text(kInput));
  if (error) Controls().ShowMessage(*error, Translate("Error"), MessageIcon::Error);
}

}  // namespace thermui
