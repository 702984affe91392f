// Starts the font downloader, a program of the printer's maker that builds card images. It writes
// the names of the cards that it has assigned to a file beside the driver's data file.
#pragma once

#include <array>
#include <future>
#include <optional>
#include <string>

#include "driver/ui/frame/page_data.h"

namespace thermui {

bool HasFontDownloader(const PageData& data);

// Starts the program. The future becomes ready when the program has ended. Returns nullopt when it
// cannot be started.
std::optional<std::shared_future<void>> StartFontDownloader(const PageData& data);

// Reads the assigned cards for up to four card slots, empty where none was assigned, and deletes
// the file.
std::array<std::string, 4> TakeAssignedCards(const PageData& data);

}  // namespace thermui
