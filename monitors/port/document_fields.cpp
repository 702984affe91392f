#include "monitors/port/document_fields.h"

#include <cstdlib>

#include "base/text.h"

namespace portmon {
namespace {

int32_t Number(std::u16string_view text) {
  const long value = std::strtol(base::ToUtf8(text).c_str(), nullptr, 10);
  return value >= 0 && value <= INT32_MAX ? static_cast<int32_t>(value) : 0;
}

}  // namespace

DocumentFields ReadDocumentFields(std::u16string_view name) {
  constexpr size_t kLongestField = 61;
  DocumentFields fields;
  // The first field is the document's name.
  for (size_t separator = name.find(u'|'); separator != name.npos; separator = name.find(u'|')) {
    name.remove_prefix(separator + 1);
    const std::u16string_view field = name.substr(0, name.find(u'|')).substr(0, kLongestField);
    if (field.empty()) break;
    // Returns the value for a key. Any single character may separate them.
    const auto value = [&](std::u16string_view key) {
      return field.substr(std::min(key.size() + 1, field.size()));
    };
    if (field.starts_with(u"IP")) {
      fields.Address = value(u"IP");
    } else if (field.starts_with(u"PORT")) {
      fields.PortNumber = Number(value(u"PORT"));
    } else if (field.starts_with(u"CTO")) {
      const int32_t timeout = Number(value(u"CTO"));
      fields.ConnectTimeout = timeout > 0 ? timeout : kConnectTimeout;
    }
  }
  return fields;
}

}  // namespace portmon
