// Operations that join, cut and format texts.
#include "common/text/escapes.h"
#include "model/document/masks/mask.h"
#include "model/document/operations/computations.h"
#include "model/document/operations/formula_helper.h"
#include "model/document/values/value_text.h"

namespace orv::computations {
namespace {

// This count stands for the whole text.
constexpr int64_t kAll = -1;

qsizetype CountIn(const QString& text, int64_t count) {
  return count == kAll ? text.size() : std::clamp<int64_t>(count, 0, text.size());
}

bool IsBlank(QChar character) {
  return character <= u' ';
}

int DigitCountOf(const QVariant& argument) {
  return static_cast<int>(
      std::clamp<int64_t>(ParseWhole(ValueText(argument)).value_or(0), 0, TzelMask::kMostDigits));
}

}  // namespace

void Len(qlonglong& result, QVariantList& arguments) {
  result = ValueText(arguments.value(0)).size();
}

void Concat(QString& result, QVariantList& arguments) {
  for (qsizetype i = 1; i < arguments.size(); ++i) result += ValueText(arguments[i]);
}

void Left(QString& result, QVariantList& arguments) {
  result = result.first(CountIn(result, NearestWholeOf(arguments.value(1)).value_or(kAll)));
}

void Right(QString& result, QVariantList& arguments) {
  result = result.last(CountIn(result, NearestWholeOf(arguments.value(1)).value_or(kAll)));
}

void Mid(QString& result, QVariantList& arguments) {
  const QString source = result;
  for (qsizetype i = 1; i + 1 < arguments.size(); i += 2) {
    const auto start = NearestWholeOf(arguments[i]);
    const auto count = NearestWholeOf(arguments[i + 1]);
    if (!start || !count) return;
    if (i == 1) result.clear();
    result += source.mid(std::max<int64_t>(*start, 1) - 1, CountIn(source, *count));
  }
}

void Lower(QString& result, QVariantList&) {
  result = QLocale().toLower(result);
}

void Upper(QString& result, QVariantList&) {
  result = QLocale().toUpper(result);
}

void Trim(QString& result, QVariantList& arguments) {
  TrimLeft(result, arguments);
  TrimRight(result, arguments);
}

void TrimLeft(QString& result, QVariantList&) {
  result.remove(0, std::find_if_not(result.cbegin(), result.cend(), IsBlank) - result.cbegin());
}

void TrimRight(QString& result, QVariantList&) {
  result.chop(std::find_if_not(result.crbegin(), result.crend(), IsBlank) - result.crbegin());
}

void Hex(QString& result, QVariantList&) {
  const QString text = TzelUtils::ParseForUnicodeChars(std::exchange(result, {}));
  for (const QChar character : text) result += QString::number(character.unicode(), 16).toUpper();
}

void Split(QString& result, QVariantList& arguments) {
  const int64_t number = std::max<int64_t>(NearestWholeOf(arguments.value(1)).value_or(0), 0);
  result = TzelFormulaHelper::Explode(QStringLiteral("[U:GS]"), result).value(number - 1);
}

void Mask(QString& result, QVariantList& arguments) {
  if (arguments.size() < 4) return;
  TzelMask mask;
  const QString fill = ValueText(arguments[1]);
  if (!fill.isEmpty()) mask.SetMissingChar(fill.front());
  mask.SetDigits(DigitCountOf(arguments[2]));
  mask.SetDigitsAfterComma(DigitCountOf(arguments[3]));
  result = mask.FormatMaskText(result);
}

void ReadFile(QString&, QVariantList& arguments) {
  constexpr qsizetype kRepetition = 1;
  if (arguments.size() > kRepetition && NearestWholeOf(arguments[kRepetition]).value_or(0) < 1)
    arguments[kRepetition] = 1;
}

void WriteFile(QString&, QVariantList&) {}

}  // namespace orv::computations
