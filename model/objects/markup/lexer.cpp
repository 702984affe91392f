#include "model/objects/markup/lexer.h"

#include "model/objects/markup/html_colors.h"

namespace orv {

using namespace Qt::StringLiterals;

namespace {

// Tags that set a style. They are put around a word in this order, beginning with the innermost.
constexpr std::pair<QStringView, TFontStyle> kStyleTags[] = {
    {u"B", TFontStyle::fsBold}, {u"I", TFontStyle::fsItalic}, {u"U", TFontStyle::fsUnderline}};
constexpr std::pair<QStringView, TzelTextCase> kCaseTags[] = {
    {u"UPPER", TzelTextCase::TzeltcToUpper}, {u"LOWER", TzelTextCase::TzeltcToLower}};
constexpr QStringView kColorTag = u"COLOR";
constexpr QStringView kColorOpener = u"COLOR=\"";

// Returns the next tag, which extends from the last "<" before the first ">". The result is empty
// if there is none.
QStringView SearchForTag(QStringView text, qsizetype from) {
  const qsizetype first = text.indexOf(u'<', from);
  const qsizetype end = first < 0 ? -1 : text.indexOf(u'>', first);
  if (end < 0) return {};
  const qsizetype start = text.lastIndexOf(u'<', end);
  return text.sliced(start, end + 1 - start);
}

// The formatting at the current position, which each tag changes.
class TFormattingState {
 public:
  explicit TFormattingState(const TzelTextFormatting& start)
      : Current(start), FStartStyle(start.Style), FColors{start.Color} {}

  // Applies the tag with this content between "<" or "</" and ">". Returns false if it is not a
  // tag.
  bool Apply(QStringView name, bool isClosing) {
    for (const auto& [tag, style] : kStyleTags) {
      if (name != tag) continue;
      Current.Style.Set(style, !isClosing || FStartStyle.Contains(style));
      return true;
    }
    for (const auto& [tag, textCase] : kCaseTags) {
      if (name != tag) continue;
      Current.TextCase = isClosing ? TzelTextCase::TzeltcNone : textCase;
      return true;
    }
    return ApplyColor(name, isClosing);
  }

  TzelTextFormatting Current;

 private:
  bool ApplyColor(QStringView name, bool isClosing) {
    if (isClosing ? name != kColorTag : !name.startsWith(kColorOpener)) return false;
    if (!isClosing) {
      const QStringView quoted = name.sliced(kColorOpener.size());
      FColors.push_back(HTML2Color(quoted.isEmpty() ? quoted : quoted.chopped(1)));
    } else if (!FColors.empty()) {
      FColors.pop_back();
    }
    Current.Color = FColors.empty() ? clNone : FColors.back();
    return true;
  }

  TFontStyles FStartStyle;
  std::vector<TColor> FColors;
};

bool IsControl(QChar c) {
  return c < u' ';
}

bool IsLineEnd(QChar c) {
  return c == u'\n' || c == u'\r';
}

// Returns whether the text begins with a character that allows a line break behind it.
bool SeparatesWords(QStringView text) {
  const char16_t c = text.front().unicode();
  return (c >= u' ' && c <= u'/') || QStringView(u":;=?@^_`").contains(QChar(c)) ||
         (c >= u'{' && c <= u'¿');
}

// Returns whether the text begins with a character that separates keywords. Unlike words, keywords
// can be in „quotes“ and contain an apostrophe, as in "d’orzo".
bool SeparatesKeywords(QStringView text) {
  const QChar c = text.front();
  if (c <= u'¿') return SeparatesWords(text);
  const bool isApostrophe = c == u'’' && text.size() > 1 && text[1].isLetter();
  return !isApostrophe && (c.isPunct() || c.isSpace());
}

// Returns the end of the word that begins at `start`: the next separator, line end or the end of
// the text.
qsizetype EndOfWord(QStringView text, qsizetype start, bool (*isSeparator)(QStringView)) {
  bool isInTag = false;
  for (qsizetype i = start; i < text.size(); ++i) {
    const char16_t c = text[i].unicode();
    if (c == u'<' || c == u'>') isInTag = c == u'<';
    const bool belongsToTag =
        isInTag && (c == u'"' || c == u'#' || c == u'=' || (c == u'/' && text[i - 1] == u'<'));
    if (IsLineEnd(c) || (!belongsToTag && isSeparator(text.sliced(i)))) return i;
  }
  return text.size();
}

QString Wrapped(const QString& word, QStringView opener, QStringView name) {
  return u"<%1>%2</%3>"_s.arg(opener, word, name);
}

}  // namespace

TzelLexer::TzelLexer(QString data, const TzelTextFormatting& start)
    : FData(std::move(data)), FStart(start) {}

void TzelLexer::ParseAll() {
  FTags.clear();
  if (!FData.contains(u'<')) return;
  TFormattingState state(FStart);
  const QStringView data = FData;
  qsizetype line = 0;
  qsizetype lineStart = 0;
  qsizetype counted = 0;
  for (QStringView tag = SearchForTag(data, 0); !tag.isEmpty();
       tag = SearchForTag(data, tag.end() - data.begin())) {
    const qsizetype offset = tag.begin() - data.begin();
    for (; counted < offset; ++counted) {
      if (data[counted] != u'\n') continue;
      ++line;
      lineStart = counted + 1;
    }
    const bool isClosing = tag[1] == u'/';
    const TzelTextFormatting before = state.Current;
    if (tag.contains(u'\n') || !state.Apply(tag.sliced(isClosing ? 2 : 1).chopped(1), isClosing))
      continue;
    FTags.push_back(
        {tag.toString(), offset, line, offset - lineStart + 1, isClosing, before, state.Current});
  }
}

QString TzelLexer::RemoveTags(QStringView text) {
  QString visible;
  for (QStringView tag = SearchForTag(text, 0); !tag.isEmpty(); tag = SearchForTag(text, 0)) {
    visible += QStringView(text.begin(), tag.begin());
    text = QStringView(tag.end(), text.end());
  }
  return visible += text;
}

void TzelLexer::SplitIntoWords(const TzelLexerSplitFunction& take) {
  const QStringView text = FData;
  QString rewritten;
  qsizetype copied = 0;
  qsizetype start = 0;
  for (bool goOn = true; goOn; start = copied + 1) {
    while (start < text.size() && text[start] <= u' ') ++start;
    if (start >= text.size()) break;
    const QStringView word = text.sliced(start, EndOfWord(text, start, SeparatesKeywords) - start);
    FCurrentWord = word.toString();
    goOn = take(word);
    rewritten.append(text.sliced(copied, start - copied)).append(FCurrentWord);
    copied = start + word.size();
  }
  FData = rewritten.append(text.sliced(copied));
}

void TzelLexer::ApplyFormattingToCurrentWord(const TzelTextFormatting& formatting) {
  for (const auto& [tag, style] : kStyleTags) {
    if (formatting.Style.Contains(style)) FCurrentWord = Wrapped(FCurrentWord, tag, tag);
  }
  if (formatting.Color != clNone) {
    const TRgb rgb = ColorToRGB(formatting.Color);
    const QString value = QString::asprintf("#%02X%02X%02X\"", rgb.R, rgb.G, rgb.B);
    FCurrentWord = Wrapped(FCurrentWord, kColorOpener.toString() + value, kColorTag);
  }
  for (const auto& [tag, textCase] : kCaseTags) {
    if (formatting.TextCase == textCase) FCurrentWord = Wrapped(FCurrentWord, tag, tag);
  }
}

void TzelLexer::SplitIntoWords2(QStringView text, const TzelLexerSplitFunction& take) {
  qsizetype start = 0;
  while (true) {
    while (start < text.size() && IsControl(text[start])) ++start;
    if (start == text.size()) return;
    qsizetype end = EndOfWord(text, start, SeparatesWords);
    if (end < text.size() && !IsLineEnd(text[end])) ++end;
    if (!take(text.sliced(start, end - start))) return;
    start = end;
  }
}

}  // namespace orv
