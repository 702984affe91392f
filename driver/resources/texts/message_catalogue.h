// The translations of one language. This class reads the compiled gettext catalogue itself, because
// gettext's functions have one language for the whole process, and that belongs to the program that
// has loaded the driver.
#pragma once

#include <map>
#include <string>
#include <string_view>

namespace thermui {

class MessageCatalogue {
 public:
  // The catalogue of a language, which is read once and cached. Thread-safe.
  static const MessageCatalogue& Of(int language);

  // `file` has the bytes of a .mo file. From a damaged file, reads the entries before the damage.
  explicit MessageCatalogue(std::string_view file);

  bool Has(std::string_view english) const { return FTexts.contains(english); }
  std::u16string Translate(std::string_view english) const;

 private:
  std::map<std::string, std::string, std::less<>> FTexts;
};

}  // namespace thermui
