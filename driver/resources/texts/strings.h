// The numbered texts of the driver's windows and messages, in the language of the calling thread.
#pragma once

#include <span>
#include <string>
#include <string_view>

namespace thermui {

// Sets the thread's language for as long as it lives. Without one it is English.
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

// "<UNKNOWN>" for a number without a text. '|' separates the items of a list.
std::u16string LoadResString(int number);

// For a text that has no number.
std::u16string Translate(std::string_view english);

struct ResourceString {
  int Number;
  const char* Text;
};
std::span<const ResourceString> ResourceStrings();

}  // namespace thermui
