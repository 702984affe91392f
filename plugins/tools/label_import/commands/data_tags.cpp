#include "plugins/tools/label_import/commands/data_tags.h"

#include <QRegularExpression>

#include "common/text/translate.h"
#include "model/document/formulas/formula.h"
#include "model/document/operations/built_in_operations.h"
#include "model/document/prompts/prompt.h"

namespace orv {
namespace {

using enum TzelLineParserStatus;
using enum TzelTextDataResult;

constexpr const char* kStrangeSyntax = N_("Strange syntax in following line: %s");
constexpr const char* kUnhandled = N_("The following line could not be handled: %s");
constexpr const char* kUnfinishedFormula =
    N_("The associated object is created and linked but the formula\nneeds to be completed for "
       "the following line: %s");

class TDataAnalysis {
 public:
  TDataAnalysis(TConversion& conversion, const TCommandLine& line, const TObjectHead& head,
                TObjectData& data)
      : FConversion(conversion), FLine(line), FHead(head), FData(data) {}

  // Returns true if the tag was removed from the data, so that there may be another one to read.
  bool ReadFirstTag();

 private:
  bool ReadSetting(const QString& name, const QString& value);
  void ReadReference(const QString& name, bool isAlone);
  void DoPromptDecode(TTokenizer& fields);
  void ApplyPromptOption(TzelPrompt& prompt, const QString& option);
  void KeepTextsAround(const QString& before, const QString& after);
  TzelFormula& AddFormula(TzelOperationType operation);
  void DecodeSubstring();
  void DecodeConcatenation();
  TzelFormula& AddPart(TZWDeShapeBase& source, const QString& start, const QString& length);

  void Warn(const char* key) { FConversion.Log.AddWarning(key, FLine.Text()); }
  // Returns the name for a prompt or formula. If the object has no name, the label chooses one
  // itself.
  QString NameWith(const char* ending) const {
    return FHead.Name.isEmpty() ? QString() : FHead.Name + QLatin1String(ending);
  }
  void SetSource(TzelTextDataResult kind, TZWDeShapeBase& source) {
    FData.DataResult = kind;
    FData.Source = &source;
    FData.Text = source.Name();
  }

  TConversion& FConversion;
  const TCommandLine& FLine;
  const TObjectHead& FHead;
  TObjectData& FData;
};

bool TDataAnalysis::ReadFirstTag() {
  // "[U:...]" stands for a character, and labels use the same form, so only the code subsets are
  // tags.
  static const QRegularExpression kTag(QStringLiteral("\\[(?!U:(?!CODE[ABC]\\]))"));
  const qsizetype start = FData.Text.indexOf(kTag);
  if (start < 0) return false;
  TTokenizer fields(FData.Text, start + 1);
  const QString name = fields.UpToColon();
  if (fields.Status() == lpsSquareBracketClosed) {
    ReadReference(name, start == 0 && fields.Position() == FData.Text.size());
  } else if (fields.Status() == lpsComma) {
    FConversion.FindSource(name) ? DecodeConcatenation() : DecodeSubstring();
  } else if (fields.Status() != lpsColumn) {
    Warn(kStrangeSyntax);
  } else if (name == u"?") {
    const QString before = FData.Text.first(start);
    DoPromptDecode(fields);
    KeepTextsAround(before, fields.RestOfLine());
  } else if (ReadSetting(name, fields.NextField())) {
    FData.Text.remove(start, fields.Position() - start);
    return true;
  }
  return false;
}

bool TDataAnalysis::ReadSetting(const QString& name, const QString& value) {
  if (name == u"J") {
    FData.Justification = {value.startsWith(u'c')   ? TAlignment::taCenter
                           : value.startsWith(u'r') ? TAlignment::taRightJustify
                                                    : TAlignment::taLeftJustify,
                           FLine.Length(value.mid(1))};
    return true;
  }
  if (name != u"U") {
    Warn(kUnhandled);
    return false;
  }
  const qsizetype subset = QStringList{"CODEA", "CODEB", "CODEC"}.indexOf(value);
  if (subset >= 0) FData.Code128Subset = static_cast<TzelCode128CodeSubset>(subset);
  return subset >= 0;
}

void TDataAnalysis::ReadReference(const QString& name, bool isAlone) {
  TZWDeShapeBase* const source = FConversion.FindSource(name);
  // If there is no such object, it is a function of the printer, such as a date. Labels do not
  // support it.
  if (!source) return Warn(kUnhandled);
  isAlone ? SetSource(tdrObjectRef, *source) : DecodeConcatenation();
}

void TDataAnalysis::DoPromptDecode(TTokenizer& fields) {
  const auto hasMore = [&] {
    return fields.Status() != lpsSquareBracketClosed && fields.Status() != lpsEndOfLine;
  };
  const auto next = [&] { return hasMore() ? fields.NextArgument() : QString(); };
  auto& prompt =
      FConversion.Add<TzelPrompt>(TzelLayoutObject::zelPrompt, FConversion.StandardLayer());
  FConversion.GiveName(prompt, NameWith(FData.Invisible ? "" : "P"));
  prompt.SetPromptUse(TzelPromptUse::zelpuStandAlone);
  // The default settings of a prompt in a printer's program. Its options can change them.
  prompt.SetRepeatIfRecordNotFound(false);
  prompt.SetSpaceCharacterAllowed(true);
  prompt.SetPrompt(next());
  prompt.SetDefaultText(next());
  prompt.SetEnterCount(IntegerOf(next(), 1));
  while (hasMore()) ApplyPromptOption(prompt, next());
  SetSource(tdrPrompt, prompt);
}

void TDataAnalysis::ApplyPromptOption(TzelPrompt& prompt, const QString& option) {
  if (option.startsWith(u'D')) prompt.SetDeletePrevious(true);
  if (option.startsWith(u'L')) prompt.SetInputLength(IntegerOf(option.mid(1), 1));
  if (option.startsWith(u'M')) {
    const bool forbidsBlanks = option.startsWith(u"M!");
    prompt.SetSpaceCharacterAllowed(!forbidsBlanks);
    if (option.size() > 1 + forbidsBlanks) Warn(N_("Prompt input mask not handled: %s"));
  }
  if (option.startsWith(u'R')) prompt.SetRepeatIfRecordNotFound(true);
  if (option.startsWith(u'J')) prompt.SetAmountRepeat(true);
}

// Adds a formula with one step, which has no operands yet.
TzelFormula& TDataAnalysis::AddFormula(TzelOperationType operation) {
  auto& formula =
      FConversion.Add<TzelFormula>(TzelLayoutObject::zelFormula, FConversion.StandardLayer());
  FConversion.GiveName(formula, NameWith("F"));
  SetSource(tdrFormula, formula);
  formula.GetFormulaConstruction().Add().SetOperation(&BuiltInOperation(operation));
  return formula;
}

// Joins a prompt with the texts in front of it and behind it, such as the prefix of a number.
void TDataAnalysis::KeepTextsAround(const QString& before, const QString& after) {
  if (before.isEmpty() && after.isEmpty()) return;
  // An invisible field has given its name to the prompt, so nothing could refer to a formula.
  if (FData.Invisible) return Warn(kUnfinishedFormula);
  TZWDeShapeBase* const prompt = FData.Source;
  TzelFormula& formula = AddFormula(TzelOperationType::optConcat);
  TzelOperands& operands = formula.GetFormulaConstruction().GetItem(0).Operands();
  if (!before.isEmpty()) operands.Add().SetConstValue(before);
  operands.Add().GetDataLink()->SetVariable(prompt);
  if (!after.isEmpty()) operands.Add().SetConstValue(after);
  formula.Update();
  if (after.contains(u'[')) Warn(kUnfinishedFormula);  // further tags remain in the text
}

// Creates an incomplete formula, which the user has to complete.
void TDataAnalysis::DecodeSubstring() {
  const QString data = FData.Text;
  TzelFormula& formula = AddFormula(TzelOperationType::optLeft);
  formula.GetFormulaConstruction().GetItem(0).Operands().Add().SetConstValue(data);
  formula.Update();
  Warn(kUnfinishedFormula);
}

TzelFormula& TDataAnalysis::AddPart(TZWDeShapeBase& source, const QString& start,
                                    const QString& length) {
  auto& formula =
      FConversion.Add<TzelFormula>(TzelLayoutObject::zelFormula, FConversion.StandardLayer());
  TzelFormulaConstructionItem& step = formula.GetFormulaConstruction().Add();
  step.SetOperation(&BuiltInOperation(TzelOperationType::optMid));
  step.Operands().Add().GetDataLink()->SetVariable(&source);
  step.Operands().Add().SetConstValue(start);
  step.Operands().Add().SetConstValue(length.isEmpty() ? QStringLiteral("-1") : length);
  formula.Update();
  return formula;
}

// Converts a text with references to other objects, or to parts of their content, to a formula.
// Functions of the printer remain in the text.
void TDataAnalysis::DecodeConcatenation() {
  // Limits the time, because the formula is calculated again after adding each operand. Real
  // programs do not contain so many tags.
  constexpr qsizetype kMostTags = 500;
  if (FData.Text.count(u'[') > kMostTags) return Warn(kUnhandled);
  static const QRegularExpression kReference(
      QStringLiteral("\\[([^][:,]+)(?:,(\\d+)(?:,(\\d+))?)?\\]"));
  const QString data = FData.Text;
  TzelFormula& formula = AddFormula(TzelOperationType::optConcat);
  TzelOperands& operands = formula.GetFormulaConstruction().GetItem(0).Operands();
  qsizetype done = 0;
  bool hasFunction = false;
  const auto addTextUpTo = [&](qsizetype end) {
    QString text = data.sliced(done, end - done);
    if (!text.isEmpty()) operands.Add().SetConstValue(text);
    hasFunction |= text.remove(QStringLiteral("[U:")).contains(u'[');
  };
  for (const QRegularExpressionMatch& match : kReference.globalMatch(data)) {
    TZWDeShapeBase* source = FConversion.FindSource(match.captured(1));
    if (!source) continue;
    addTextUpTo(match.capturedStart());
    if (const QString start = match.captured(2); !start.isEmpty())
      source = &AddPart(*source, start, match.captured(3));
    operands.Add().GetDataLink()->SetVariable(source);
    done = match.capturedEnd();
  }
  addTextUpTo(data.size());
  formula.Update();
  if (hasFunction) Warn(kUnfinishedFormula);
}

// Replaces the field names in the printer's functions, such as "[LEN:SSCC$A0]", by the names in the
// label.
QString WithLabelNames(QString data) {
  static const QRegularExpression kFunction(QStringLiteral("\\[(?!\\?:|U:)[^][]*\\]"));
  static const QRegularExpression kName(QStringLiteral("[A-Za-z]\\w*\\$\\w+"));
  for (const QRegularExpressionMatch& function : kFunction.globalMatch(data)) {
    for (const QRegularExpressionMatch& name : kName.globalMatch(function.captured()))
      data.replace(function.capturedStart() + name.capturedStart(), name.capturedLength(),
                   LabelNameOf(name.captured()));
  }
  return data;
}

}  // namespace

TObjectData AnalyseTextData(TConversion& conversion, TCommandLine& line, const TObjectHead& head) {
  constexpr QStringView kInvisible = u"[I]";
  TObjectData data{.Text = WithLabelNames(line.RestOfLine())};
  if (const qsizetype tag = data.Text.indexOf(kInvisible); tag >= 0) {
    data.Invisible = true;
    data.Text.remove(tag, kInvisible.size());
  }
  TDataAnalysis analysis(conversion, line, head, data);
  while (analysis.ReadFirstTag()) continue;
  return data;
}

}  // namespace orv
