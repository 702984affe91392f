// Handles the "..." button beside a custom command, which lets the user choose a file or edit the
// command's text.
#pragma once

#include "driver/ui/frame/page_data.h"

namespace thermui {

// Shows a message and returns false when the path cannot be stored unchanged in `longest` bytes.
bool CheckCommandPath(Window& window, std::u16string_view path, size_t longest);

// Lets the user choose a file or, for EditCustomCommandText, edit the text, and writes the result
// into the control `edit`.
void ChooseCommandFile(Window& window, int edit, size_t longest);
void EditCustomCommandText(PageData& data, Window& window, int edit, size_t longest);

}  // namespace thermui
