#include "driver/resources/qt/qt_text.h"

namespace thermui {
namespace {

constexpr char16_t kFirstSymbol = 0x2400;  // for NUL; the other 31 follow
constexpr char16_t kDelete = 0x7F;
constexpr char16_t kDeleteSymbol = 0x2421;

}  // namespace

QString ToEditorText(std::u16string_view text, bool hasLines) {
  QString shown;
  for (size_t i = 0; i < text.size(); ++i) {
    if (hasLines && text.substr(i).starts_with(u"\r\n"))
      shown += text[++i];
    else if (text[i] < u' ')
      shown += static_cast<char16_t>(kFirstSymbol + text[i]);
    else
      shown += text[i] == kDelete ? kDeleteSymbol : text[i];
  }
  return shown;
}

std::u16string FromEditorText(const QString& text) {
  std::u16string plain;
  for (const QChar shown : text) {
    const char16_t code = shown.unicode();
    if (code == QChar::ParagraphSeparator || code == QChar::LineSeparator)
      plain += u"\r\n";
    else if (code >= kFirstSymbol && code < kFirstSymbol + u' ')
      plain += static_cast<char16_t>(code - kFirstSymbol);
    else
      plain += code == kDeleteSymbol ? kDelete : code;
  }
  return plain;
}

}  // namespace thermui
