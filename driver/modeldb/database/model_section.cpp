#include "driver/modeldb/database/model_section.h"

#include "driver/modeldb/database/cdat.h"
#include "driver/modeldb/text/ini_reader.h"
#include "driver/modeldb/text/numbers.h"

namespace thermdrv {

std::optional<std::string> ModelSection::Find(std::string_view key, size_t longest) const {
  if (FSource.IsPath()) return FindIniString(FName, key, FSource.Path(), longest + 1);
  const auto value = FindCDatValue(FName, key, FSource.Block());
  if (!value) return std::nullopt;
  return std::string(value->substr(0, longest));
}

int32_t ModelSection::Number(std::string_view key, int32_t missing) const {
  constexpr size_t kLongestNumber = 31;
  const auto text = Find(key, kLongestNumber);
  return text ? ParseDecimal(*text) : missing;
}

uint32_t ParseBinaryDigits(std::string_view text) {
  text.remove_prefix(std::min(text.find_first_not_of(' '), text.size()));
  uint32_t value = 0;
  for (const char c : text) {
    if (c != '0' && c != '1') break;
    value = value << 1 | static_cast<uint32_t>(c - '0');
  }
  return value;
}

}  // namespace thermdrv
