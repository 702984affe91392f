#include <charconv>

#include "base/text.h"
#include "platform/internal/registry/tree.h"
#include "platform/names.h"

namespace platform {
namespace {

constexpr char kHexDigits[] = "0123456789abcdef";

void AppendQuoted(std::string& out, std::string_view text) {
  out += '"';
  for (const char letter : text) {
    switch (letter) {
      case '\n':
        out += "\\n";
        break;
      case '\r':
        out += "\\r";
        break;
      case '"':
      case '\\':
        out += '\\';
        [[fallthrough]];
      default:
        out += letter;
    }
  }
  out += '"';
}

// Removes a quoted text from the line and returns it.
std::optional<std::string> TakeQuoted(std::string_view& line) {
  if (!line.starts_with('"')) return std::nullopt;
  std::string text;
  for (size_t i = 1; i < line.size(); ++i) {
    if (line[i] == '"') {
      line.remove_prefix(i + 1);
      return text;
    }
    if (line[i] != '\\') {
      text += line[i];
      continue;
    }
    if (++i == line.size()) break;
    text += line[i] == 'n' ? '\n' : line[i] == 'r' ? '\r' : line[i];
  }
  return std::nullopt;
}

void AppendValue(std::string& out, const RegistryValue& value) {
  if (const auto number = value.AsDword()) {
    out += "dword:" + std::to_string(*number);
    return;
  }
  if (const auto text = value.AsText()) {
    const std::string utf8 = base::ToUtf8(*text);
    if (base::ToUtf16(utf8) == *text) {
      AppendQuoted(out, utf8);
      return;
    }
  }
  out += "hex" + std::to_string(value.Type) + ':';
  for (const unsigned char byte : value.Data) {
    out += kHexDigits[byte >> 4];
    out += kHexDigits[byte & 15];
  }
}

template <typename T>
bool TakeNumber(std::string_view& text, T& number, int radix = 10) {
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number, radix);
  if (error != std::errc{}) return false;
  text.remove_prefix(end - text.data());
  return true;
}

std::optional<RegistryValue> ParseValue(std::string_view text) {
  if (text.starts_with('"')) {
    const auto content = TakeQuoted(text);
    if (!content || !text.empty()) return std::nullopt;
    return RegistryValue::Text(base::ToUtf16(*content));
  }
  if (text.starts_with("dword:")) {
    text.remove_prefix(6);
    uint32_t number = 0;
    if (!TakeNumber(text, number) || !text.empty()) return std::nullopt;
    return RegistryValue::Dword(number);
  }
  if (!text.starts_with("hex")) return std::nullopt;
  text.remove_prefix(3);
  RegistryValue value;
  if (!TakeNumber(text, value.Type) || !text.starts_with(':') || text.size() % 2 == 0)
    return std::nullopt;
  for (text.remove_prefix(1); !text.empty();) {
    std::string_view pair = text.substr(0, 2);
    uint8_t byte = 0;
    if (!TakeNumber(pair, byte, 16) || !pair.empty()) return std::nullopt;
    value.Data += static_cast<char>(byte);
    text.remove_prefix(2);
  }
  return value;
}

void AppendKey(std::string& out, const RegistryNode& node, const std::string& path) {
  // A key with only subkeys needs no line of its own.
  if (!path.empty() && (!node.Values.empty() || node.Subkeys.empty())) {
    out += '[' + path + "]\n";
    for (const auto& [key, entry] : node.Values) {
      AppendQuoted(out, base::ToUtf8(entry.Name));
      out += '=';
      AppendValue(out, entry.Value);
      out += '\n';
    }
  }
  for (const auto& [key, subkey] : node.Subkeys)
    AppendKey(out, *subkey, (path.empty() ? "" : path + '\\') + base::ToUtf8(subkey->Name));
}

bool ParseEntry(std::string_view line, RegistryNode& node) {
  const auto name = TakeQuoted(line);
  if (!name || !line.starts_with('=')) return false;
  auto value = ParseValue(line.substr(1));
  if (!value) return false;
  std::u16string wide = base::ToUtf16(*name);
  const std::u16string key = FoldName(wide);
  node.Values[key] = {std::move(wide), std::move(*value)};
  return true;
}

}  // namespace

std::string RegistryToText(const RegistryNode& root) {
  std::string text;
  AppendKey(text, root, "");
  return text;
}

ParsedRegistry RegistryFromText(std::string_view text) {
  ParsedRegistry result;
  RegistryNode* node = nullptr;
  while (!text.empty()) {
    const size_t end = std::min(text.find('\n'), text.size());
    std::string_view line = text.substr(0, end);
    text.remove_prefix(std::min(end + 1, text.size()));
    if (line.ends_with('\r')) line.remove_suffix(1);
    if (line.empty() || line.front() == ';') continue;
    if (line.front() == '[' && line.back() == ']') {
      const std::u16string path = base::ToUtf16(line.substr(1, line.size() - 2));
      node = IsRegistryPath(path) ? &result.Root.Create(path) : nullptr;
      result.Damaged |= !node;
    } else if (!node || !ParseEntry(line, *node)) {
      result.Damaged = true;
    }
  }
  return result;
}

}  // namespace platform
