// The numbered texts of the driver's windows and messages, in the language of the calling thread.
#pragma once

#include <span>
#include <string>
#include <string_view>

namespace thermui {

// Sets the language of the calling thread during the object's lifetime. Without such an object, the
// language is English.
class UiLanguage {
 public:
  explicit UiLanguage(int number);
  UiLanguage(const UiLanguage&) = delete;
  UiLanguage& operator=(const UiLanguage&) = delete;
  ~UiLanguage();

  static int Current();

 private:
  int FBefore;
};

// The text with this number, translated; "<UNKNOWN>" for an unknown number. In a list, '|'
// separates the items.
std::u16string LoadResString(int number);

// Translates a text that has no number.
std::u16string Translate(std::string_view english);

struct ResourceString {
  int Number;
  const char* Text;
};
std::span<const ResourceString> ResourceStrings();

}  // namespace thermui
