// The page that runs commands of the printer's tool libraries. They stay loaded as long as the page
// exists.
#pragma once

#include "driver/ui/frame/page.h"
#include "driver/ui/tool_libraries/tool_library.h"

namespace thermui {

class ToolsPage : public Page {
 public:
  explicit ToolsPage(PageData& data) : Page(data, 117) {}

 private:
  void Init() override;
  void Reload() override {}
  void OnCommand(int control, Notification notification) override;

  void LoadLibraries();
  // Returns the selected command, or null.
  const ToolFunction* SelectedFunction() const;
  void ShowGroup();
  void ShowFunction();
  void Send();

  std::vector<std::unique_ptr<ToolLibrary>> FLibraries;
  std::vector<ToolFunction> FFunctions;
};

}  // namespace thermui
