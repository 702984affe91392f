// The page and the dialog for command fonts, whose text is sent to the printer as commands between
// a prefix and a suffix.
#pragma once

#include "driver/ui/fonts/fonts_page.h"

namespace thermui {

class CommandFontDialog : public FontDialog<CommandFontRecord> {
 public:
  CommandFontDialog(PageData& data, CommandFontList& fonts, int index)
      : FontDialog(data, 146, 145, fonts, index) {}

 private:
  void Init() override;
  void OnCommand(int control, Notification notification) override;
  std::optional<CommandFontRecord> ReadSettings() override;
};

class CommandFontsPage : public FontsPage<CommandFontRecord, CommandFontDialog> {
 public:
  explicit CommandFontsPage(PageData& data) : FontsPage(data, 145, LoadCommandFontList) {}
};

}  // namespace thermui
