#include "driver/ui/job_pages/custom_commands_page.h"

#include <algorithm>

#include "driver/ui/job_pages/command_editor.h"
#include "driver/ui/lists/custom_commands.h"

namespace thermui {
namespace {

constexpr int kPositions = 102;
constexpr int kPageDataPosition = 3;

struct CommandRow {
  int End;  // 0 for the start of the position, 1 for its end
  int Kinds, Edit, Button;

  int NumberAt(int position) const { return 2 * position + End; }
  CommandKind KindIn(const Window& window) const {
    return static_cast<CommandKind>(std::max(window.Selection(Kinds), 0));
  }
  void ShowText(Window& window, const std::string& text) const {
    const bool used = KindIn(window) != CommandKind::Empty;
    SetDlgItemTextA(window, Edit, used ? text : "");
    EnableControls(window, {Edit, Button}, used);
  }
};

constexpr CommandRow kRows[] = {{0, 109, 100, 104}, {1, 110, 101, 105}};

}  // namespace

void CustomCommandsPage::Init() {
  for (int number = 0; number < kCustomCommandCount; ++number)  // clears the kinds without a text
    SetCustomCommand(DevMode(), number, GetCustomCommand(DevMode(), number));
  FillListW(Controls(), kPositions, Translate("Document|Document (data)|Page|Page (data)"),
            FPosition);
  for (const CommandRow& row : kRows) {
    const CustomCommand command = GetCustomCommand(DevMode(), row.NumberAt(FPosition));
    FillListW(Controls(), row.Kinds, Translate("Empty|File|Parsed Text|Text"),
              static_cast<int>(command.Kind));
    row.ShowText(Controls(), command.Text);
  }
  Controls().Enable(kRows[0].Kinds, FPosition != kPageDataPosition || Family() != 236);
}

void CustomCommandsPage::Apply() {
  for (const CommandRow& row : kRows) {
    const int number = row.NumberAt(FPosition);
    const CommandKind kind = row.KindIn(Controls());
    if (kind != CommandKind::File ||
        CheckCommandPath(Controls(), Controls().Text(row.Edit), kLongestCommand))
      SetCustomCommand(DevMode(), number, {kind, GetDlgItemTextA(Controls(), row.Edit)});
    // Shows the stored command: a text may have been shortened, and a refused path is replaced by
    // the old command.
    const CustomCommand stored = GetCustomCommand(DevMode(), number);
    Controls().Select(row.Kinds, static_cast<int>(stored.Kind));
    row.ShowText(Controls(), stored.Text);
  }
}

void CustomCommandsPage::OnCommand(int control, Notification) {
  if (control == kPositions) {
    Apply();
    FPosition = std::max(Controls().Selection(kPositions), 0);
    Init();
  }
  for (const CommandRow& row : kRows) {
    if (control == row.Kinds)
      row.ShowText(Controls(), GetCustomCommand(DevMode(), row.NumberAt(FPosition)).Text);
    else if (control == row.Button && row.KindIn(Controls()) == CommandKind::File)
      ChooseCommandFile(Controls(), row.Edit, kLongestCommand);
    else if (control == row.Button)
      EditCustomCommandText(Data(), Controls(), row.Edit, kLongestCommand);
  }
}

}  // namespace thermui
