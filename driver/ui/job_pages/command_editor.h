// What the "..." button beside a command does: it chooses a file, or opens an editor of its text.
#pragma once

#include "driver/ui/frame/page_data.h"

namespace thermui {

// False, after a message, for a path that cannot be stored as it is in `longest` bytes.
bool CheckCommandPath(Window& window, std::u16string_view path, size_t longest);

// Both put their result into the edit.
void ChooseCommandFile(Window& window, int edit, size_t longest);
void EditCustomCommandText(PageData& data, Window& window, int edit, size_t longest);

}  // namespace thermui
