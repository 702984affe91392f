#include "packages/aux/code_editor/ruvo_lexer.h"

#include <Qsci/qsciabstractapis.h>
#include <Qsci/qsciscintilla.h>

#include <QFontDatabase>

namespace orv {
namespace {

// The styles in the order of TRuvoStyle. A colour of 0 stands for the colour of plain text.
constexpr struct {
  const char* Name;
  QRgb OnLight, OnDark;
  bool IsBold, IsItalic;
} kStyles[] = {{"Plain", 0, 0, false, false},
               {"Keyword", 0x1B4FA8, 0x6CB8F0, true, false},
               {"Number", 0x9A4A00, 0xF6B73C, true, false},
               {"String", 0xB0232E, 0xF48A8A, false, false},
               {"Line comment", 0x2B7A3B, 0x7FCB8F, false, true},
               {"Block comment", 0x2B7A3B, 0x7FCB8F, false, true},
               {"Symbol", 0x0F6E78, 0x6FD0D8, false, false}};

constexpr std::pair<const char*, const char*> kCompletions[] = {
    {"ShowMessage", "(string Msg)"},
    {"MessageDlg", "(string Msg; TMsgDlgType DlgType; TMsgDlgButtons Buttons; LongInt: HelpCtx)"}};

// This class replaces QsciAPIs, which crashes if it is destroyed while its thread is still
// preparing the list.
class TCompletions : public QsciAbstractAPIs {
 public:
  using QsciAbstractAPIs::QsciAbstractAPIs;

  // The last word in the context is the one that the user is typing.
  void updateAutoCompletionList(const QStringList& context, QStringList& list) override {
    for (const auto& [name, parameters] : kCompletions) {
      if (!context.isEmpty() && QLatin1String(name).startsWith(context.back(), Qt::CaseInsensitive))
        list += QLatin1String(name);
    }
  }

  QStringList callTips(const QStringList& context, int, QsciScintilla::CallTipsStyle,
                       QList<int>& shifts) override {
    for (const auto& [name, parameters] : kCompletions) {
      if (!context.contains(QLatin1String(name), Qt::CaseInsensitive)) continue;
      shifts += 0;
      return {QString::fromLatin1(name) + QLatin1String(parameters)};
    }
    return {};
  }
};

}  // namespace

TRuvoLexer::TRuvoLexer(QWidget& memo, TRuvoDialect dialect)
    : QsciLexerCustom(&memo), FDialect(dialect) {
  setAPIs(new TCompletions(this));
}

void TRuvoLexer::SetColors(const QPalette& palette) {
  const QColor paper = palette.color(QPalette::Base);
  const QColor ink = palette.color(QPalette::Text);
  QFont font = QFontDatabase::systemFont(QFontDatabase::FixedFont);
  setDefaultPaper(paper);
  setDefaultColor(ink);
  setDefaultFont(font);
  for (int i = 0; i < std::ssize(kStyles); ++i) {
    const QRgb color = paper.lightness() < 128 ? kStyles[i].OnDark : kStyles[i].OnLight;
    font.setBold(kStyles[i].IsBold);
    font.setItalic(kStyles[i].IsItalic);
    setFont(font, i);
    setColor(color ? QColor(color) : ink, i);
    setPaper(paper, i);
  }
}

QString TRuvoLexer::description(int style) const {
  return style >= 0 && style < std::ssize(kStyles) ? QString::fromLatin1(kStyles[style].Name)
                                                   : QString();
}

// QScintilla always begins at the start of a line. A line break only has the style of a block
// comment when it lies in one, so the style before `start` shows whether the comment continues.
void TRuvoLexer::styleText(int start, int end) {
  if (!editor() || end <= start) return;
  const QByteArray bytes = editor()->bytes(start, end).left(end - start);
  bool inBlockComment =
      start > 0 && editor()->SendScintilla(QsciScintilla::SCI_GETSTYLEAT, start - 1) ==
                       static_cast<int>(TRuvoStyle::BlockComment);
  startStyling(start);
  for (std::string_view rest(bytes.constData(), bytes.size()); !rest.empty();) {
    const TRuvoToken token = NextRuvoToken(rest, FDialect, std::exchange(inBlockComment, false));
    setStyling(static_cast<int>(token.Length), static_cast<int>(token.Style));
    rest.remove_prefix(token.Length);
  }
}

}  // namespace orv
