// Commands that a window sends to the printer as a job of their own.
#pragma once

#include <string>
#include <string_view>

#include "driver/ui/frame/page_data.h"

namespace thermui {

// False, with the last error set, when the spooler did not take all of it; then nothing is printed.
bool SendRawDocument(const PageData& data, const std::u16string& documentName,
                     std::string_view bytes);

}  // namespace thermui
