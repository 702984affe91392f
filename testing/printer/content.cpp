#include "testing/printer/content.h"

#include "common/text/escapes.h"

namespace orv::testing {
namespace {

ContentPiece FunctionOf(const QString& text) {
  // The function's name ends at the first colon or comma, as in "J:r40" and "NAME,1,3".
  const qsizetype colon = text.indexOf(u':');
  const qsizetype comma = text.indexOf(u',');
  const qsizetype end = colon >= 0 && (comma < 0 || colon < comma) ? colon : comma;
  if (end < 0) return {.Text = text, .IsFunction = true};
  return {text.left(end), true, text.mid(end + 1).split(u',')};
}

}  // namespace

std::vector<ContentPiece> PiecesOf(const QString& content) {
  std::vector<ContentPiece> pieces;
  const auto addText = [&](const QString& text) {
    if (text.isEmpty()) return;
    if (pieces.empty() || pieces.back().IsFunction) pieces.emplace_back();
    pieces.back().Text += text;
  };
  for (qsizetype at = 0; at < content.size();) {
    const qsizetype open = content.indexOf(u'[', at);
    const qsizetype close = open < 0 ? -1 : content.indexOf(u']', open + 2);
    if (close < 0) {
      addText(content.mid(at));
      break;
    }
    addText(content.mid(at, open - at));
    const QString call = content.mid(open + 1, close - open - 1);
    // "[U:GS]" is a character given by its name.
    if (call.startsWith(u"U:"))
      addText(TzelUtils::ParseForUnicodeChars(u'[' + call + u']'));
    else
      pieces.push_back(FunctionOf(call));
    at = close + 1;
  }
  return pieces;
}

}  // namespace orv::testing
