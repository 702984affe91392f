// A printer maker's own program that builds card images. It leaves the names of the cards that it
// has assigned in a file beside the data file.
#pragma once

#include <array>
#include <future>
#include <optional>
#include <string>

#include "driver/ui/frame/page_data.h"

namespace thermui {

bool HasFontDownloader(const PageData& data);

// The future is ready when it has ended. Nothing when it cannot be started.
std::optional<std::shared_future<void>> StartFontDownloader(const PageData& data);

// For the first to the fourth slot that takes cards; empty where none was assigned. Deletes the
// file.
std::array<std::string, 4> TakeAssignedCards(const PageData& data);

}  // namespace thermui
