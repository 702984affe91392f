#include "driver/render/escaping/pictures.h"

#include "base/text.h"
#include "driver/render/escaping/byte_text.h"

namespace thermdrv {
namespace {

std::optional<std::string_view> FindExactly(std::span<const std::string> table,
                                            std::string_view picture) {
  for (const std::string_view entry : table)
    if (entry.find('|') == picture.size() && entry.starts_with(picture))
      return entry.substr(picture.size() + 1);
  return std::nullopt;
}

}  // namespace

std::optional<std::string_view> FindPictureFormat(std::span<const std::string> table,
                                                  std::string_view text) {
  constexpr size_t kTail = 3;
  const auto format = FindExactly(table, text);
  if (format || text.size() <= kTail) return format;
  return FindExactly(table, text.substr(0, text.size() - kTail));
}

std::string LookupPicture(std::span<const std::string> table, std::string_view text, bool wide) {
  if (wide && text.size() > 1 && text[1] == '\0')
    return LookupPicture(table, base::EncodeBytes(Utf16FromBytes(text)));
  return std::string(FindPictureFormat(table, text).value_or(text));
}

}  // namespace thermdrv
