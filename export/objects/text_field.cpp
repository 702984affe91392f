#include "export/objects/text_field.h"

#include "base/one_of.h"
#include "common/text/escapes.h"
#include "export/formulas/formula_field.h"
#include "export/formulas/linked_content.h"
#include "export/objects/text_command.h"
#include "export/pictures/inks.h"
#include "export/pictures/rendering.h"
#include "model/document/formulas/formula.h"
#include "model/document/text/text_helper.h"
#include "model/document/widgets/counter.h"
#include "model/objects/markup/lexer.h"
#include "model/objects/sources/filled_counters.h"
#include "model/objects/text/text.h"

namespace orv {

using enum TzelDataBehavior;

namespace {

// Returns the field for a line: "Text1", "Text1a" to "Text1z", "Text1z1" and so on.
QString FieldName(const TQLHelper& helper, const TzelText& text, int index) {
  constexpr int kLetters = 26;
  const QString name = QuillanNameOf(text);
  if (index == 0 || name.isEmpty()) return name;
  if (index <= kLetters) return helper.FormedName(name + QChar(u'a' + index - 1));
  return helper.FormedName(name + u'z' + QString::number(index - kLetters));
}

QString ShownLine(const TzelText& text, int index) {
  const TzelTextLine* const line = text.GetTextLine(index);
  QString shown = line ? line->GetText() : QString();
  // A record may add markup to a text that is already sent as text.
  if (text.HasSeveralStyles()) shown = TzelLexer::RemoveTags(shown);
  return shown.remove(u'\r').remove(u'\n').replace(u'\t', u' ');
}

// Returns the prefix or suffix as it is searched in a value that the computer sends. One with soft
// hyphens or separate accents is only found if other objects show the value without it.
QString AffixInValue(const TzelText& text, const QString& affix) {
  if (text.GetClientCount() > 0) return text.AffixAsShown(affix);
  QString found = text.UnicodeInterpretation() ? TzelUtils::ParseForUnicodeChars(affix) : affix;
  return found.replace(u'\t', u' ');
}

int LineCount(const TzelText& text) {
  return std::max(text.GetNbLines(), 1);
}

// Returns whether the text's letters are white with an edge in another colour.
bool HasWhiteMiddles(const TzelText& text) {
  return !text.Negative() && IsWhite(text.Brush().GetColor()) && !IsWhite(InkColor(text));
}

// What lies below a negative text is left out where the screen shows white letters. The printer
// sets its own letters some dots beside them, and nobody could read the two together.
bool IsNegativeCover(const TQLHelper& helper, const TzelText& text) {
  return text.Negative() && helper.IsCover(text);
}

// Returns whether the printer writes the text's counter with the zeros that the mask demands.
bool IsWrittenAsMasked(const TzelText& text) {
  const auto* const counter = dynamic_cast<const TzelCounter*>(text.DataLink().Variable());
  if (!counter) return false;
  const auto textOf = [&](qulonglong value) {
    return TzelUtils::ConvertValueToStr(value, counter->KindOfCounter());
  };
  constexpr int kWithDigit = 1, kWithLetter = 10;
  return std::ranges::all_of(std::array{kWithDigit, kWithLetter}, [&](int value) {
    const QString written =
        textOf(value).rightJustified(textOf(counter->GetMaxValue()).size(), FillOf(*counter));
    return text.GetMask().FormatText(textOf(value)) == written;
  });
}

// Returns the width of a negative text's box, which the printer cannot change later. It is empty
// for other texts.
QString BoxWidthOf(const TQLHelper& helper, const TzelText& text) {
  return text.Negative() ? helper.printFloat(text.GetWidth()) : QString();
}

}  // namespace

void TQTextField::toQuillan(TzelText& text, bool colorLayer) {
  if (FHelper.CompleteQDef() && !NeedsToBeGraphic(text))
    FNative[&text].BoxWidth = BoxWidthOf(FHelper, text);
  const auto found = FNative.find(&text);
  if (found == FNative.end()) return FImages.toQuillan2(text, colorLayer);

  // The text can be another one from then on.
  if (SendsCounter(text)) FHelper.CountByComputer(text);
  TNativeText& native = found->second;
  const QString lastText = std::exchange(native.LastText, text.GetText());
  // Another object may have grown over the text, below it, or over the one whose field it shows.
  const bool hasChanged = lastText != native.LastText || FHelper.IsCovered(text) ||
                          IsNegativeCover(FHelper, text) ||
                          FHelper.GraphicObjects.contains(text.DataLink().Variable());
  if (!FHelper.CompleteQDef()) {
    if (!(hasChanged || FHelper.IsReplaceTemplate) || QuillanNameOf(text).isEmpty()) return;
    if (hasChanged && !FitsItsFields(text, native)) {
      EmptyLines(native);
      FNative.erase(found);
      return FImages.toQuillan2(text, colorLayer);
    }
    ReplaceLines(text, native);
  }
  FFonts.Use(text);
  while (std::ssize(native.Lines) < LineCount(text)) DefineLine(text, native, colorLayer);

  // After an empty value, which has no line of its own, the value may be in another line.
  const QString& valueField = native.Lines[static_cast<size_t>(ValueLines(text).First)].Value;
  if (valueField == QuillanNameOf(text)) {
    FHelper.MovedTo.erase(&text);
  } else {
    FHelper.MovedTo[&text] = valueField;
  }
}

// Returns whether the computer has to send the number of a counter in the text.
bool TQTextField::SendsCounter(TzelText& text) {
  const TzelDatalink& link = text.DataLink();
  return FHelper.Origins.Has(link, TOrigin::Counter) &&
         (IsFormattedHere(text) ||
          !(PrinterSource(FHelper, link) || FNative.contains(link.Variable())));
}

bool TQTextField::NeedsToBeGraphic(TzelText& text) {
  if (FFonts.NumberOf(text).isEmpty() || text.HasSeveralStyles() || text.UseKeyWord() ||
      FHelper.IsCovered(text) || IsNegativeCover(FHelper, text))
    return true;
  // The printer prints characters in their stored order.
  if (TzelTextHelper::IsReordered(text.GetCompleteText()) && FHelper.Knows(text.DataLink()))
    return true;
  // The printer can only format numbers.
  if (text.GetMask().IsEditMask() && FHelper.Origins.Has(text.DataLink(), TOrigin::Counter) &&
      FHelper.Knows(text.DataLink()))
    return true;
  // With several lines, each would get its own box, with gaps in between.
  if (text.Negative() && LineCount(text) > 1) return true;
  // A picture would show the same number on all labels.
  const bool hasToCount = HasOneValueField(FHelper, text) && !FHelper.KnowsAmount() &&
                          FHelper.Origins.Has(text.DataLink(), TOrigin::Counter);
  // The printer cannot break lines.
  if (text.MaxWidth() != 0 && !hasToCount &&
      base::IsOneOf(text.GetDataBehavior(), zeldbVariable, zeldbOLEDatabase)) {
    if (FHelper.Qty.Quantity > 1 || FHelper.Qty.InfinitePrint) {
      FHelper.AddMessage(N_("Warning: '%s' due to a combination of parameters this object is sent "
                            "as graphic but should be native. Check \"MaxWidth\" parameter..."),
                         text.Name());
    }
    return true;
  }
  return FHelper.GraphicObjects.contains(text.DataLink().Variable()) ||
         text.Brush().Style() == TBrushStyle::bsClear ||
         (HasWhiteMiddles(text) && FHelper.Knows(text.DataLink())) ||
         ReachesOtherHead(FHelper, text);
}

// Returns whether the fields from an earlier record can also show this one. They are kept in two
// cases even if a picture is needed: when the printer's user enters the value, and when other
// objects refer to the fields by name.
bool TQTextField::FitsItsFields(TzelText& text, const TNativeText& native) {
  return (!NeedsToBeGraphic(text) && BoxWidthOf(FHelper, text) == native.BoxWidth) ||
         !FHelper.Knows(text.DataLink()) || IsNamedInText(FHelper, text);
}

// Returns whether the printer has a field with the value of the text's link.
bool TQTextField::IsFromPrinter(const TzelText& text) const {
  const TzelDatalink& link = text.DataLink();
  return PrinterSource(FHelper, link) || PrinterQuery(link) || FNative.contains(link.Variable());
}

TQTextField::TValueLines TQTextField::ValueLines(const TzelText& text) const {
  const int last = LineCount(text) - 1;
  if (!IsFromPrinter(text)) return {0, last};
  const auto linesBefore = static_cast<int>(text.AffixAsShown(text.Prefix()).count(u'\n'));
  const auto linesBehind = static_cast<int>(SuffixLines(text).size()) - 1;
  // An empty value may have no line of its own, and follows the prefix then.
  const int first = std::min(linesBefore, last);
  return {first, std::max(first, last - linesBehind)};
}

TQTextField::TLineContent TQTextField::LineContent(TzelText& text, int line) {
  if (line >= LineCount(text)) return {};
  TLineContent content{.Value = ShownLine(text, line)};
  const TValueLines valueLines = ValueLines(text);
  if (line < valueLines.First || line > valueLines.Last) {
    content.Value = WithLiteralBrackets(FHelper, content.Value);
    return content;
  }
  QString prefix;
  QString suffix;
  if (line == valueLines.First)
    prefix = text.AffixAsShown(text.Prefix()).section(u'\n', line).replace(u'\n', u' ');
  if (line == valueLines.Last) suffix = SuffixLines(text).front();
  if (const std::optional<QString> reference = Reference(text, line, valueLines)) {
    content = {prefix, *reference, suffix};
  } else {
    if (line == 0) prefix = AffixInValue(text, text.Prefix());
    if (line == LineCount(text) - 1) suffix = AffixInValue(text, text.Suffix());
    // If a prefix or suffix was itself broken into lines, it remains part of the value.
    if (content.Value.startsWith(prefix)) content.Value.remove(0, (content.Prefix = prefix).size());
    if (content.Value.endsWith(suffix)) content.Value.chop((content.Suffix = suffix).size());
    content.Value = SafeValue(FHelper, text, content.Value);
    if (FHelper.Origins.Has(text.DataLink(), TOrigin::Counter)) FHelper.CountByComputer(text);
  }
  for (QString* const affix : {&content.Prefix, &content.Suffix})
    *affix = WithLiteralBrackets(FHelper, *affix);
  content.Prefix = BeforeField(content.Prefix);
  return content;
}

// Returns whether the computer has to format the value. The printer formats numbers by calculating,
// and would turn "3,49" into "1.50".
bool TQTextField::IsFormattedHere(TzelText& text) {
  const TzelDatalink& link = text.DataLink();
  if (!text.GetMask().IsMasked() || !FHelper.Knows(link)) return false;
  if (!FHelper.Origins.Has(link, TOrigin::Printer)) return true;
  if (FHelper.Origins.Has(link, TOrigin::Letters)) return !IsWrittenAsMasked(text);
  auto* const formula = dynamic_cast<TzelFormula*>(link.Variable());
  return (text.GetMask().DigitsAfterComma() > 0 &&
          TQLFormulaField::PrinterWritesOtherDecimals(FHelper)) ||
         (formula && TQLFormulaField::IsCalculatedHere(FHelper, *formula));
}

// Returns the printer's reference to the value of a line, or nothing when the value itself has to
// be sent.
std::optional<QString> TQTextField::Reference(TzelText& text, int line, TValueLines valueLines) {
  const TzelDatalink& link = text.DataLink();
  if (IsFormattedHere(text)) return std::nullopt;
  const QString reference = line == valueLines.First
                                ? GetQLContentValue(FHelper, text, link, &text.GetMask())
                                : QString();
  if (const auto native = FNative.find(link.Variable()); native != FNative.end()) {
    if (!reference.isEmpty()) return reference;
    // The source may have other line breaks than this text.
    const auto& source = dynamic_cast<const TzelText&>(*link.Variable());
    const std::vector<TLineFields>& lines = native->second.Lines;
    const int sourceLine = line - valueLines.First + ValueLines(source).First;
    if (sourceLine >= std::ssize(lines) || ShownLine(text, line) != ShownLine(source, sourceLine))
      return std::nullopt;
    return Bracketed(lines[static_cast<size_t>(sourceLine)].Value);
  }
  // Other sources have a single field, which cannot be divided into lines. So the first line shows
  // the whole value, unless the computer knows the value and can send each line.
  const bool isOnPrinter = PrinterSource(FHelper, link) || PrinterQuery(link);
  if (isOnPrinter &&
      (valueLines.First == valueLines.Last || FHelper.Origins.Has(link, TOrigin::Printer)))
    return reference;
  return std::nullopt;
}

// Defines the fields for the next line that has none yet.
void TQTextField::DefineLine(TzelText& text, TNativeText& native, bool colorLayer) {
  const auto line = static_cast<int>(native.Lines.size());
  // Other objects find the value in the field with the text's name.
  bool takesName = line == ValueLines(text).First && !std::exchange(native.HasNamedField, true);
  const auto define = [&](const QString& content, bool hidden) {
    const QString field =
        FieldName(FHelper, text, std::exchange(takesName, false) ? 0 : ++native.FurtherFields);
    const TLineCommand command{field, FFonts.NumberOf(text), line, colorLayer, hidden};
    FHelper.DefineField(field, TextCommand(FHelper, text, command), content);
    return field;
  };
  const auto [prefix, value, suffix] = LineContent(text, line);
  TLineFields& fields = native.Lines.emplace_back();
  if ((prefix.isEmpty() && suffix.isEmpty()) || QuillanNameOf(text).isEmpty()) {
    fields.Value = define(prefix + value + suffix, false);
  } else {
    fields.Value = define(value, true);
    fields.Shown = define(prefix + Bracketed(fields.Value) + suffix, false);
  }
}

void TQTextField::EmptyLines(const TNativeText& native) {
  for (const TLineFields& fields : native.Lines) {
    FHelper.ReplaceField(fields.Value, {});
    FHelper.ReplaceField(fields.Shown, {});
  }
}

// Empties the fields of lines that no longer exist, and moves the suffix to the new last line.
void TQTextField::ReplaceLines(TzelText& text, TNativeText& native) {
  const bool force = FHelper.IsReplaceTemplate && IsStandaloneShape(FHelper, text, text.DataLink());
  for (int line = 0; const TLineFields& fields : native.Lines) {
    const auto [prefix, value, suffix] = LineContent(text, line++);
    if (fields.Shown.isEmpty()) {
      FHelper.ReplaceField(fields.Value, prefix + value + suffix, force);
    } else {
      FHelper.ReplaceField(fields.Value, value, force);
      FHelper.ReplaceField(fields.Shown, prefix + Bracketed(fields.Value) + suffix);
    }
  }
}

}  // namespace orv
