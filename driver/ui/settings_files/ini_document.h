// Builds the text of an INI file, in linear time even with many sections.
#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace thermui {

class IniDocument {
 public:
  // Starts with an existing text, whose lines stay unchanged unless their values are set.
  explicit IniDocument(std::string_view text = {});

  // Sets a value. It can be read back unchanged, except that line breaks become blanks.
  void Set(std::string_view section, std::string_view key, std::string_view value);
  void Set(std::string_view section, std::string_view key, int64_t number);

  std::string Text() const;

 private:
  using Lines = std::vector<std::string>;

  // The first element contains the lines before the first header.
  std::vector<Lines> FSections{1};
  std::map<std::string, size_t> FByName;  // key: section name in lower case
};

}  // namespace thermui
