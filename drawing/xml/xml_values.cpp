#include "drawing/xml/xml_values.h"

#include <cstring>
#include <optional>

#include "base/number_text.h"

namespace orv::xml {
namespace {

// Nearly every element contains a single value. Without this option, each value would need its own
// node, which would double the tree.
constexpr unsigned kParseOptions = (pugi::parse_default & ~pugi::parse_eol) |
                                   pugi::parse_ws_pcdata_single | pugi::parse_embed_pcdata;

std::string_view Trimmed(std::string_view text) {
  const auto first = text.find_first_not_of(" \t\r\n");
  if (first == std::string_view::npos) return {};
  return text.substr(first, text.find_last_not_of(" \t\r\n") - first + 1);
}

// Returns the text of the child without surrounding blanks, or nullopt if there is no such child.
std::optional<std::string_view> ValueOf(pugi::xml_node node, const char* name) {
  const pugi::xml_node child = node.child(name);
  if (!child) return std::nullopt;
  return Trimmed(child.text().get());
}

}  // namespace

bool Parse(pugi::xml_document& document, QByteArrayView text) {
  return document.load_buffer(text.data(), text.size(), kParseOptions, pugi::encoding_utf8);
}

bool ParseInPlace(pugi::xml_document& document, std::string& text) {
  return document.load_buffer_inplace(text.data(), text.size(), kParseOptions, pugi::encoding_utf8);
}

QByteArray ToText(pugi::xml_node node) {
  struct Writer : pugi::xml_writer {
    void write(const void* data, size_t size) override {
      const qsizetype end = Text.size();
      // The text is resized instead of appended to, which would copy it each time it outgrows its
      // memory.
      Text.resize(end + static_cast<qsizetype>(size));
      std::memcpy(Text.data() + end, data, size);
    }
    QByteArray Text;
  } writer;
  node.print(writer, "", pugi::format_raw | pugi::format_no_declaration, pugi::encoding_utf8);
  return writer.Text;
}

pugi::xml_node Write(pugi::xml_node node, const char* name, const QString& value) {
  pugi::xml_node child = node.append_child(name);
  if (!value.isEmpty()) child.text().set(value.toUtf8().constData());
  return child;
}

pugi::xml_node Write(pugi::xml_node node, const char* name, double value) {
  pugi::xml_node child = node.append_child(name);
  child.text().set(base::FormatReal(value).c_str());
  return child;
}

QString ReadText(pugi::xml_node node, const char* name, const QString& fallback) {
  const pugi::xml_node child = node.child(name);
  return child ? QString::fromUtf8(child.text().get()) : fallback;
}

bool ReadBool(pugi::xml_node node, const char* name, bool fallback) {
  const auto text = ValueOf(node, name);
  if (!text) return fallback;
  if (*text == "1" || *text == "true") return true;
  if (*text == "0" || *text == "false" || text->empty()) return false;
  return fallback;
}

double ReadDouble(pugi::xml_node node, const char* name, double fallback) {
  const auto text = ValueOf(node, name);
  if (!text) return fallback;
  if (text->empty()) return 0;
  return base::ParseReal(*text).value_or(fallback);
}

int64_t ReadInt64(pugi::xml_node node, const char* name, int64_t fallback) {
  const auto text = ValueOf(node, name);
  if (!text) return fallback;
  if (text->empty()) return 0;
  return base::ParseInteger<int64_t>(*text).value_or(fallback);
}

}  // namespace orv::xml
