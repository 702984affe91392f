#include "packages/aux/script_merge/parser/basic_parser.h"

#include <QFileInfo>
#include <bit>

#include "base/installed_folder.h"
#include "base/scope_guard.h"
#include "common/files/host_path.h"
#include "common/files/text_encoding.h"
#include "common/text/translate.h"
#include "model/objects/text/text.h"
#include "packages/aux/script_merge/parser/merge_utils.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

constexpr qsizetype kLongestArgument = 1024;

bool StartsWith(QStringView text, QStringView word) {
  return text.startsWith(word, Qt::CaseInsensitive);
}

// Returns whether the line contains "Sub" and then "Main". There must be no other word with an "s"
// between them.
bool IsMainProcedure(QStringView line) {
  bool followsSub = false;
  for (; !line.isEmpty() && line.front() != u'\''; line = line.sliced(1)) {
    if (StartsWith(line, u"S")) followsSub = StartsWith(line, u"SUB");
    if (followsSub && StartsWith(line, u"MAIN")) return true;
  }
  return false;
}

// Returns the statement behind the prefix "DCS." or "ZEL.", or std::nullopt if the line has no such
// prefix.
std::optional<QStringView> FindStatement(QStringView line) {
  for (; !line.isEmpty() && line.front() != u'\'' && !StartsWith(line, u"END SUB");
       line = line.sliced(1))
    if (StartsWith(line, u"DCS.") || StartsWith(line, u"ZEL.")) return line.sliced(4);
  return {};
}

QStringList SplitArguments(QStringView text) {
  QStringList arguments{QString()};
  bool isQuoted = false;
  for (const QChar c : text) {
    if (c == u'"') isQuoted = !isQuoted;
    if (!isQuoted && (c == u')' || c == u'\'')) break;
    if (!isQuoted && c == u',') {
      arguments.emplace_back();
    } else if (isQuoted || !c.isSpace()) {
      arguments.last() += c;
    }
  }
  return arguments == QStringList{QString()} ? QStringList() : arguments;
}

constexpr uint32_t HashOf(std::u16string_view name) {
  uint32_t hash = 0;
  for (const char16_t unit : name) hash = std::rotl(hash, 5) ^ unit;
  return hash;
}

}  // namespace

QString DefaultInstructionFile() {
  return FromHostPath(base::InstalledFolder() / "script_instructions.txt");
}

void TZelCustomBasicParser::SetInstructionFileName(const QString& name) {
  if (std::exchange(FInstructionFileName, name) == name) return;
  QFile file(QFileInfo(name).absoluteFilePath());
  if (!file.open(QIODevice::ReadOnly))
    return ReportError(OnError, QString::asprintf(gettext("Instruction file %s not found"),
                                                  qUtf8Printable(file.fileName())));
  const QByteArray bytes = file.readAll();
  FInstructions.emplace();
  for (const QString& line : ScriptLines(DecodeText(bytes, DetectEncoding(bytes))))
    if (!line.trimmed().isEmpty()) FInstructions->insert(line.trimmed().toUpper());
}

QString TZelCustomBasicParser::Translate(QStringList& script) {
  if (!OnGetVarStrValue) throw EzelBasicXMLMergeExcept(u"GetVarValue proc not assigned"_s);
  QString result;
  PrepareTranslation();
  base::ScopeGuard failed([&] { EndOfTranslation(true, result); });
  auto line = std::ranges::find_if(script, IsMainProcedure);
  if (line != script.end()) DoAfterSubMainFound();
  while (line != script.end() && ++line != script.end()) {
    StatementLine = line->trimmed();
    const std::optional<QStringView> statement = FindStatement(StatementLine);
    if (statement && !ProcessStatement(*statement, result)) return {};
  }
  failed.Dismiss();
  EndOfTranslation(false, result);
  return result;
}

bool TZelCustomBasicParser::ProcessStatement(QStringView statement, QString& result) {
  try {
    const qsizetype parenthesis = statement.indexOf(u'(');
    if (parenthesis < 0) throw ESyntaxError();
    if (!FInstructions)
      throw Ezel(QString::asprintf(gettext("Instruction file %s not found"),
                                   qUtf8Printable(FInstructionFileName)));
    const QString name = statement.first(parenthesis).trimmed().toString().toUpper();
    if (!FInstructions->contains(name)) return true;

    Arguments = QStringList{name} + SplitArguments(statement.sliced(parenthesis + 1));
    if (std::ranges::max(Arguments, {}, &QString::size).size() > kLongestArgument)
      throw ESyntaxError();
    Element.Clear();
    DoOnAfterElmPropertiesClear();
    RunCommand(name);
    GetInstructionResult(Arguments, result);
    return true;
  } catch (const ESyntaxError&) {
    ReportError(OnError, QString::asprintf(gettext("Syntax error in line %s"),
                                           qUtf8Printable(StatementLine)));
  } catch (const std::exception& error) {
    ReportError(OnError, u"Merge : %1 %2"_s.arg(QString::fromUtf8(error.what()), StatementLine));
  }
  return false;
}

// Runs the command with this name. Existing scripts use other names for some commands. Only the
// hashes of these names are known, so the hashes are compared.
void TZelCustomBasicParser::RunCommand(const QString& name) {
  switch (HashOf(name.toStdU16String())) {
    case HashOf(u"ACTIVELAYER"):
      return TradActiveLayer();
    case HashOf(u"BARCODE"):
      return TradBarCode();
    case HashOf(u"BRUSHCOLOR"):
      return TradBrushColor();
    case HashOf(u"CIRCLE"):
      return TradCircle();
    case HashOf(u"DATAMATRIX"):
      return TradDataMatrix();
    case HashOf(u"IMPORTHPGL"):
      return TradImportHPGL();
    case HashOf(u"RECTANGLE_FILLED"):
      return TradRectangle_Filled();
    case HashOf(u"RECTANGLE_ROUNDED"):
      return TradRectangle_Rounded();
    case HashOf(u"TEXT"):
    case 0x8F4B5AD3:
    case 0xDE5EA21C:
      return TradText();
    case HashOf(u"VECTOR"):
    case 0xA810D9B2:
      return TradVector();
    case HashOf(u"PENCOLOR"):
    case 0xD7B6BB23:
      return TradPenColor();
    case HashOf(u"TESTMARKINGCOMPLETE"):
    case 0xE194AAD0:
      return TradTestMarkingComplete();
    case HashOf(u"IMAGE"):
    case 0xE2D0F16D:
      return TradImage();
    case HashOf(u"RECTANGLE"):
    case 0x6E1645FD:
      return TradRectangle();
    case HashOf(u"ROTATION"):
    case 0x6E1B2F2D:
      return TradRotation();
  }
}

static_assert(HashOf(u"ACTIVELAYER") == 0x0FEDDAAF && HashOf(u"RECTANGLE_ROUNDED") == 0x2D33E764);

TPointF TZelCustomBasicParser::TranslateToOrig(TPointF point) const {
  return {point.x + LayoutWidth / 2, LayoutHeight / 2 - point.y};
}

TPointF TZelCustomBasicParser::CalcCoordBaseRef(int refPos, float x, float y, float w,
                                                float h) const {
  // For each reference point, the shares of the object's width to the left of it and of the height
  // below it.
  constexpr std::pair<float, float> kShares[] = {{0, 0},   {0, 0.5}, {0, 1},   {0.5, 1},  {1, 1},
                                                 {1, 0.5}, {1, 0},   {0.5, 0}, {0.5, 0.5}};
  const auto [left, below] = kShares[refPos >= 2 && refPos <= 9 ? refPos - 1 : 0];
  const TPointF point =
      CoordsOrigin == TZWDeRulersOrigin::zwrulOrigCenter ? TranslateToOrig({x, y}) : TPointF(x, y);
  return {point.x - w * left, point.y + h * below};
}

void TZelCustomBasicParser::VerifyTextWidth(TzelText& text, float width) const {
  // The user may not have set a minimum height. Without this limit, the loop would never end for a
  // text that cannot become narrower.
  constexpr float kLowest = 0.01f;
  while (width > 0 && text.GetWidth() > width + 0.5f) {
    const float factor = width / text.GetWidth() * static_cast<float>(text.Squeeze()) / 100;
    const float lower = text.FontHeight() * 0.95f;
    if (factor > MinCompFactor || lower < std::max(MinFontHeight, kLowest))
      return text.SetSqueeze(static_cast<int>(std::lrint(std::max(factor, MinCompFactor) * 100)));
    text.TextFont().SetHeight(lower);
    text.SetSqueeze(100);
  }
}

}  // namespace orv
