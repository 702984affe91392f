#include "export/fields/widget_fields.h"

#include "common/text/escapes.h"
#include "export/fields/references.h"
#include "export/fields/shown_value.h"
#include "model/document/prompts/prompt.h"
#include "model/document/values/value_text.h"
#include "model/document/variables/variable.h"
#include "model/document/widgets/counter.h"

namespace orv {

using namespace Qt::StringLiterals;

namespace {

// Defines a hidden field whose mark for invisibility follows the content.
void DefineValueField(TQLHelper& helper, const QString& name, const QString& content) {
  helper.DefineField(name, FieldCommand('T', name) + kFormulaCoords, content + kInvisible);
}

QString FillAndBase(const TzelCounter& counter) {
  constexpr int kBases[] = {10, 26, 36, 16};
  if (counter.KindOfCounter() == TzelNumberBase::zelnbDecimal) return {};
  return FunctionCall(
      "C", {FillOf(counter), QString::number(kBases[static_cast<int>(counter.KindOfCounter())])});
}

// The counter's number on the first label of the helper's element.
qulonglong StartOf(const TQLHelper& helper, const TzelCounter& counter) {
  return helper.CompleteQDef() ? counter.GetCurrentValue()
                               : counter.ValueOnLabel(helper.FirstLabel);
}

QString Serial(const TzelCounter& counter, qulonglong start, int copies) {
  const auto inBase = [&](qulonglong value) {
    return TzelUtils::ConvertValueToStr(value, counter.KindOfCounter());
  };
  QStringList arguments{inBase(start).rightJustified(inBase(counter.GetMaxValue()).size(), u'0')};
  const qint64 repeats = qint64{std::max(counter.Freq(), 1)} * std::max(copies, 1);
  if (counter.Increment() != 1 || repeats != 1) arguments += QString::number(counter.Increment());
  if (repeats != 1) arguments += QString::number(repeats);
  return FunctionCall("SER", arguments);
}

// Declares the printer's file that stores the counter. Returns the function that adds the increment
// to the stored value.
QString SavedSerial(TQLHelper& helper, const TzelCounter& counter) {
  const QString saved = helper.FormedName(u'X' + counter.GetQuillanName());
  const qint64 repeats = qint64{std::max(counter.Freq(), 1)} * std::max(helper.Qty.Copies, 1);
  helper.Builder().DeclareAt(TMark::EndHeaderIndex, "E TMP;" + counter.GetStandaloneFilename());
  DefineValueField(helper, saved, FunctionCall("RTMP", {QString::number(repeats)}));
  const QString step =
      TzelUtils::ConvertValueToStr(std::abs(qint64{counter.Increment()}), counter.KindOfCounter());
  return FunctionCall("+", {saved, counter.Increment() < 0 ? u'-' + step : step});
}

// Replaces the characters that would end the argument or the function.
QString AsArgument(const QString& text) {
  return TzelUtils::ParseForUnicodeChars(text)
      .replace(u',', u';')
      .replace(u'[', u'(')
      .replace(u']', u')');
}

// Returns the default text of a prompt. A number keeps its decimals, with the decimal point that
// the printer needs for calculating.
QString DefaultOf(const TzelPrompt& prompt) {
  const QString& text = prompt.DefaultText();
  const std::optional<double> number = text.contains(u',') ? RealOf(text) : std::nullopt;
  if (!number) return AsArgument(text);
  const qsizetype point = std::max(text.lastIndexOf(u','), text.lastIndexOf(u'.'));
  return QString::number(*number, 'f', static_cast<int>(text.trimmed().size() - point - 1));
}

QString InputRules(const TzelPrompt& prompt) {
  // The mask characters of the printer, by the allowed characters of a prompt and its letter case.
  constexpr const char* kMasks[3][3] = {{"", "3", "5"}, {"0", "0", "0"}, {"6", "2", "4"}};
  QString rules;
  if (prompt.InputLength() > 0) rules += ",L" + QString::number(prompt.InputLength());
  if (prompt.InputMask().isEmpty()) return rules;
  const QString mask =
      kMasks[static_cast<int>(prompt.AllowedChars())][static_cast<int>(prompt.PromptCase())];
  return rules + (prompt.SpaceCharacterAllowed() ? ",M" : ",M!") +
         mask.repeated(prompt.InputLength());
}

}  // namespace

bool IsExported(const TzelLinkedWidget& widget) {
  return widget.GetClientCount() > 0 && !QuillanNameOf(widget).isEmpty();
}

void TQLCounterField::toQuillan(TQLHelper& helper, TzelCounter& counter) {
  TZWDeShapeBase*& winfObject = helper.ExportElem().WinfObject;
  const bool isReported = !winfObject && helper.CPUType != 3;
  if (isReported) winfObject = &counter;
  const bool isSaved = counter.StandaloneSave();
  // The printer does not know at which number the counter starts again.
  const bool startsAgain =
      helper.FirstLabel > 0 && !isSaved && counter.LabelsToRestart(helper.FirstLabel - 1) == 1;
  if (!(helper.CompleteQDef() || startsAgain) || !IsExported(counter)) return;

  QString content = isSaved ? SavedSerial(helper, counter)
                            : Serial(counter, StartOf(helper, counter), helper.Qty.Copies);
  content += FillAndBase(counter);
  if (isReported) content += "[WINF]";
  if (isSaved) content += "[WTMP]";
  const QString field = GetCounterName(helper, counter);
  helper.CompleteQDef() ? DefineValueField(helper, field, content)
                        : helper.ReplaceField(field, content, true);
}

QString TQLCounterField::PlainContent(const TQLHelper& helper, const TzelCounter& counter) {
  const auto length = [&](qulonglong value) {
    return TzelUtils::ConvertValueToStr(value, counter.KindOfCounter()).size();
  };
  // Within an element, only a counter that counts down gets shorter.
  const qulonglong shortest =
      counter.Increment() < 0 ? counter.GetMinValue() : StartOf(helper, counter);
  if (counter.StandaloneSave() || length(shortest) >= length(counter.GetMaxValue())) return {};
  return FunctionCall("*", {"1", GetCounterName(helper, counter)}) + FillAndBase(counter) +
         "[D:0,0]";
}

void TQLPrompt::toQuillan(TQLHelper& helper, TzelPrompt& prompt) {
  if (!helper.CompleteQDef() || !IsExported(prompt)) return;
  const bool isSelection = IsSelection(helper, &prompt);
  QStringList arguments{AsArgument(prompt.GetPrompt())};
  if (isSelection) {
    const QStringList choices = prompt.ChoiceList().Strings();
    const QString list = ChoicesName(helper, prompt);
    helper.SetHiddenField(list, Disarmed(choices.join("[U:GS]")));
    const qsizetype preset = prompt.ChoiceList().IndexOf(prompt.DefaultText());
    arguments << list << QString::number(std::max<qsizetype>(preset, 0) + 1);
  } else {
    arguments << DefaultOf(prompt);
  }

  QString options;
  if (prompt.EnterCount() > 0) options += QString::number(prompt.EnterCount());
  if (prompt.DeletePrevious()) options += ",D";
  if (!isSelection) options += InputRules(prompt);
  if (prompt.RepeatIfRecordNotFound()) options += ",R";
  if (prompt.AmountRepeat()) options += ",J";
  helper.SetHiddenField(QuillanNameOf(prompt),
                        FunctionCall(isSelection ? "SELECT" : "?", arguments << options));
}

void TQLVariableField::toQuillan(TQLHelper& helper, TzelCustomVariable& variable) {
  if (!helper.CompleteQDef() || !IsExported(variable)) return;
  const QString value = Disarmed(TzelUtils::StrEscapedToString(variable.GetText()));
  DefineValueField(helper, QuillanNameOf(variable), ShownValue(helper, variable, value));
}

}  // namespace orv
