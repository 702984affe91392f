#include "driver/resources/texts/strings.h"

#include <algorithm>
#include <utility>

#include "driver/resources/texts/languages.h"
#include "driver/resources/texts/message_catalogue.h"

namespace thermui {
namespace {

thread_local int ThreadLanguage = kEnglish;

}  // namespace

UiLanguage::UiLanguage(int number) : FBefore(std::exchange(ThreadLanguage, number)) {}

UiLanguage::~UiLanguage() {
  ThreadLanguage = FBefore;
}

int UiLanguage::Current() {
  return ThreadLanguage;
}

std::u16string LoadResString(int number) {
  const auto strings = ResourceStrings();
  const auto found = std::ranges::find(strings, number, &ResourceString::Number);
  return found == strings.end() ? u"<UNKNOWN>" : Translate(found->Text);
}

std::u16string Translate(std::string_view english) {
  return MessageCatalogue::Of(ThreadLanguage).Translate(english);
}

}  // namespace thermui
