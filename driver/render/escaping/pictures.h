// Finds the printer's own format for a date or time picture in a model's DatePictures or
// TimePictures.
#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>

namespace thermdrv {

// A text that is no picture is tried once more without its last three bytes.
std::optional<std::string_view> FindPictureFormat(std::span<const std::string> table,
                                                  std::string_view text);

// The format, or else the text. A wide text is UTF-16, unless its second byte shows that it is not,
// and comes back in the ANSI code page.
std::string LookupPicture(std::span<const std::string> table, std::string_view text,
                          bool wide = false);

}  // namespace thermdrv
