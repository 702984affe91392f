#include "driver/ui/fonts/command_fonts_page.h"

#include "base/fixed_text.h"
#include "base/one_of.h"
#include "driver/ui/job_pages/command_editor.h"

namespace thermui {
namespace {

constexpr int kPosition = 120;
constexpr size_t kLongestAffix = sizeof CommandFontRecord::Prefix - 1;

struct AffixRow {
  int Types, Edit, Button;
  int32_t CommandFontRecord::*Type;
  char (CommandFontRecord::*Text)[kLongestAffix + 1];

  int32_t TypeIn(const Window& window) const { return std::max(window.Selection(Types), 0); }

  // For a new font, the edit field keeps the text that the user has typed.
  void ShowText(Window& window, const CommandFontRecord* stored) const {
    const bool used = TypeIn(window) != kNoAffix;
    if (stored) SetDlgItemTextA(window, Edit, used ? base::TextOf(stored->*Text) : "");
    window.Enable(Button, used);
  }
};

constexpr AffixRow kRows[] = {
    {122, 126, 123, &CommandFontRecord::PrefixType, &CommandFontRecord::Prefix},
    {121, 124, 125, &CommandFontRecord::SuffixType, &CommandFontRecord::Suffix}};

}  // namespace

void CommandFontDialog::Init() {
  FontDialog::Init();
  const CommandFontRecord font = Stored() ? *Stored() : CommandFontRecord{};
  FillListW(Controls(), kPosition, Translate("Element Position|Before End Page|After End Page"),
            font.Location);
  CheckRadio(Controls(), kMergeRadios, base::IsOneOf(font.JoinMode, 2, 3) ? font.JoinMode - 1 : 0);
  for (const AffixRow& row : kRows) {
    FillListW(Controls(), row.Types, Translate("Empty|File|Text|Parsed Text"), font.*row.Type);
    if (Stored()) row.ShowText(Controls(), Stored());
  }
}

void CommandFontDialog::OnCommand(int control, Notification) {
  for (const AffixRow& row : kRows) {
    if (control == row.Types)
      row.ShowText(Controls(), Stored());
    else if (control == row.Button &&
             base::IsOneOf(row.TypeIn(Controls()), kTextAffix, kParsedAffix))
      EditCustomCommandText(Data(), Controls(), row.Edit, kLongestAffix);
    else if (control == row.Button)
      ChooseCommandFile(Controls(), row.Edit, kLongestAffix);
  }
}

std::optional<CommandFontRecord> CommandFontDialog::ReadSettings() {
  Window& window = Controls();
  CommandFontRecord font{.JoinMode = CheckedRadio(window, kMergeRadios) + 1,
                         .Location = std::max(window.Selection(kPosition), 0)};
  for (const AffixRow& row : kRows) {
    font.*row.Type = row.TypeIn(window);
    if (font.*row.Type == kFileAffix &&
        !CheckCommandPath(window, window.Text(row.Edit), kLongestAffix))
      return std::nullopt;
    base::SetText(font.*row.Text, GetDlgItemTextA(window, row.Edit));
  }
  return font;
}

}  // namespace thermui
