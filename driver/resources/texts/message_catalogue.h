// The translations of one language. The compiled catalogue is read directly, because gettext's own
// language is process-wide and belongs to the program that loaded the driver.
#pragma once

#include <map>
#include <string>
#include <string_view>

namespace thermui {

class MessageCatalogue {
 public:
  // Read once and kept. Any thread may call it.
  static const MessageCatalogue& Of(int language);

  // The bytes of a .mo file; a damaged one gives the entries before the damage.
  explicit MessageCatalogue(std::string_view file);

  bool Has(std::string_view english) const { return FTexts.contains(english); }
  std::u16string Translate(std::string_view english) const;

 private:
  std::map<std::string, std::string, std::less<>> FTexts;
};

}  // namespace thermui
