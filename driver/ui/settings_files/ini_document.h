// An INI text that is built in linear time, however many sections it gets.
#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace thermui {

class IniDocument {
 public:
  // Lines that are not set anew stay as they are.
  explicit IniDocument(std::string_view text = {});

  // The value reads back as it is, except that line breaks become blanks.
  void Set(std::string_view section, std::string_view key, std::string_view value);
  void Set(std::string_view section, std::string_view key, int64_t number);

  std::string Text() const;

 private:
  using Lines = std::vector<std::string>;

  std::vector<Lines> FSections{1};        // the first holds what stands before any header
  std::map<std::string, size_t> FByName;  // in small letters
};

}  // namespace thermui
