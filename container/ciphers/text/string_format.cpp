#include "container/ciphers/text/string_format.h"

#include <algorithm>
#include <mutex>

#include "container/ciphers/text/built_in_formats.h"

namespace orv {
namespace {

struct Registry {
  std::mutex Mutex;
  std::vector<std::shared_ptr<const TStringFormat>> Formats = MakeBuiltInFormats();
  int Default = kFormatMime64;

  auto Find(int format) {
    return std::find_if(Formats.begin(), Formats.end(),
                        [&](const auto& known) { return known->Format() == format; });
  }
};

Registry& Formats() {
  static Registry registry;
  return registry;
}

std::shared_ptr<const TStringFormat> Require(int format) {
  auto known = StringFormat(format);
  if (!known) throw EStringFormat("String Format \"" + std::to_string(format) + "\" not exists.");
  return known;
}

bool IsValid(std::string_view value, int format, bool toStr) {
  if (value.empty()) return true;
  const auto known = StringFormat(format);
  return known && known->IsValid(value, toStr);
}

}  // namespace

std::shared_ptr<const TStringFormat> StringFormat(int format) {
  Registry& registry = Formats();
  const std::lock_guard lock(registry.Mutex);
  const auto found = registry.Find(format == kFormatDefault ? registry.Default : format);
  return found == registry.Formats.end() ? nullptr : *found;
}

std::vector<std::shared_ptr<const TStringFormat>> GetStringFormats() {
  const std::lock_guard lock(Formats().Mutex);
  return Formats().Formats;
}

void RegisterStringFormats(std::vector<std::shared_ptr<const TStringFormat>> formats) {
  Registry& registry = Formats();
  const std::lock_guard lock(registry.Mutex);
  for (auto& format : formats) {
    if (!format || format->Format() == kFormatDefault) continue;
    const auto found = registry.Find(format->Format());
    if (found == registry.Formats.end())
      registry.Formats.push_back(std::move(format));
    else
      *found = std::move(format);
  }
}

int DefaultStringFormat() {
  const std::lock_guard lock(Formats().Mutex);
  return Formats().Default;
}

void SetDefaultStringFormat(int format) {
  Registry& registry = Formats();
  const std::lock_guard lock(registry.Mutex);
  registry.Default = registry.Find(format) == registry.Formats.end() ? kFormatMime64 : format;
}

std::string StrToFormat(std::string_view bytes, int format) {
  if (bytes.empty() || format == 0) return {};
  const auto known = Require(format);
  if (!known->IsValid(bytes, false))
    throw EStringFormat("Input can not be convert to " + std::string(known->Name()) + " Format.");
  return known->StrTo(bytes);
}

std::string FormatToStr(std::string_view text, int format) {
  if (text.empty() || format == 0) return {};
  const auto known = Require(format);
  if (!known->IsValid(text, true))
    throw EStringFormat("Input is not an valid " + std::string(known->Name()) + " Format.");
  return known->ToStr(text);
}

std::string ConvertFormat(std::string_view text, int fromFormat, int toFormat) {
  if (fromFormat == 0 || toFormat == 0) return {};
  if (fromFormat == toFormat) return std::string(text);
  return StrToFormat(FormatToStr(text, fromFormat), toFormat);
}

bool IsValidFormat(std::string_view text, int format) {
  return IsValid(text, format, true);
}
bool IsValidAnsiString(std::string_view bytes, int format) {
  return IsValid(bytes, format, false);
}

}  // namespace orv
