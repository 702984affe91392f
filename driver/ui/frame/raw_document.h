// Sends printer commands from a window as a print job of their own.
#pragma once

#include <string>
#include <string_view>

#include "driver/ui/frame/page_data.h"

namespace thermui {

// Returns false, with the last error set, when the spooler does not accept all bytes; nothing is
// printed then.
bool SendRawDocument(const PageData& data, const std::u16string& documentName,
                     std::string_view bytes);

}  // namespace thermui
