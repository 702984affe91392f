// Looks up the printer's format for a date or time picture such as "DD.MM.YY" in a model's
// DatePictures or TimePictures.
#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>

namespace thermdrv {

// The printer's format for the picture `text`. If the table lacks it, tries again without its last
// three bytes.
std::optional<std::string_view> FindPictureFormat(std::span<const std::string> table,
                                                  std::string_view text);

// Returns the printer's format, or `text` itself if the table does not contain it. A `wide` text is
// treated as UTF-16 if its second byte is 0, and converted to the ANSI code page.
std::string LookupPicture(std::span<const std::string> table, std::string_view text,
                          bool wide = false);

}  // namespace thermdrv
