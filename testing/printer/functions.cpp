#include "testing/printer/functions.h"

#include <QDateTime>
#include <QLocale>
#include <cmath>

namespace orv::testing {
namespace {

constexpr char16_t kGroupSeparator = 0x1D;  // separates the choices of a prompt
constexpr int kLettersOnly = 26;            // in this base, "A" stands for zero

struct NumberFunction {
  const char* Name;
  double (*Calculate)(double, double);
};

// With more than two numbers, the function is applied from left to right.
constexpr NumberFunction kNumberFunctions[] = {
    {"+", [](double a, double b) { return a + b; }},
    {"-", [](double a, double b) { return a - b; }},
    {"*", [](double a, double b) { return a * b; }},
    {"/", [](double a, double b) { return a / b; }},
    {"%", [](double a, double b) { return std::fmod(a, b); }},
    {"=", [](double a, double b) { return double(a == b); }},
    {"<", [](double a, double b) { return double(a < b); }},
    {">", [](double a, double b) { return double(a > b); }},
    {"|", [](double a, double b) { return double(a != 0 || b != 0); }},
};

QString Modulo10(const QString& digits) {
  int sum = 0;
  for (qsizetype i = digits.size() - 1, weight = 3; i >= 0; --i, weight = 4 - weight)
    sum += digits[i].digitValue() * static_cast<int>(weight);
  return QString::number((10 - sum % 10) % 10);
}

QString Modulo43(const QString& text) {
  constexpr QStringView kAlphabet = u"0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ-. $/+%";
  qsizetype sum = 0;
  for (const QChar c : text) sum += std::max<qsizetype>(kAlphabet.indexOf(c), 0);
  return kAlphabet[sum % kAlphabet.size()];
}

QString Hex(const QString& text) {
  QString codes;
  for (const QChar c : text) codes += QString::number(c.unicode(), 16).toUpper();
  return codes;
}

QString Trimmed(const QString& text, bool left, bool right) {
  qsizetype begin = 0;
  qsizetype end = text.size();
  while (left && begin < end && text[begin] == u' ') ++begin;
  while (right && end > begin && text[end - 1] == u' ') --end;
  return text.mid(begin, end - begin);
}

struct TextFunction {
  const char* Name;
  QString (*Write)(const QStringList&);
};

constexpr TextFunction kTextFunctions[] = {
    {"==", [](const QStringList& a) { return QString::number(a.value(0) == a.value(1)); }},
    {"LEN", [](const QStringList& a) { return QString::number(a.value(0).size()); }},
    {"LOWER", [](const QStringList& a) { return a.value(0).toLower(); }},
    {"UPPER", [](const QStringList& a) { return a.value(0).toUpper(); }},
    {"TRIM", [](const QStringList& a) { return Trimmed(a.value(0), true, true); }},
    {"LTRIM", [](const QStringList& a) { return Trimmed(a.value(0), true, false); }},
    {"RTRIM", [](const QStringList& a) { return Trimmed(a.value(0), false, true); }},
    {"HEX", [](const QStringList& a) { return Hex(a.value(0)); }},
    {"MOD10", [](const QStringList& a) { return Modulo10(a.value(0)); }},
    {"MOD43", [](const QStringList& a) { return Modulo43(a.value(0)); }},
    {"SPLIT",
     [](const QStringList& a) {
       return a.value(0).split(QChar(kGroupSeparator)).value(a.value(1).toInt() - 1);
     }},
};

struct ClockFunction {
  const char* Name;
  const char* Pattern;  // in the syntax of Qt's date formats
  bool IsOfTime = false;
};

constexpr ClockFunction kClockFunctions[] = {{"DAY", "d"},
                                             {"DAY02", "dd"},
                                             {"wday", "dddd"},
                                             {"wday3", "ddd"},
                                             {"MONTH", "M"},
                                             {"MONTH02", "MM"},
                                             {"mon", "MMM"},
                                             {"month", "MMMM"},
                                             {"YY", "yy"},
                                             {"YYYY", "yyyy"},
                                             {"DATE", "dd.MM.yy"},
                                             {"ISODATE", "yyyy-MM-dd"},
                                             {"H24", "H", true},
                                             {"H024", "HH", true},
                                             {"MIN", "mm", true},
                                             {"SEC", "ss", true},
                                             {"TIME", "HH:mm:ss", true},
                                             {"ISOTIME", "HH:mm:ss", true}};

int DigitValue(QChar c, int base) {
  const int letter = c.unicode() - u'A';
  // Numbers are padded with zeros in every base, even in the base that only has letters.
  if (base == kLettersOnly) return std::max(letter, 0);
  return c.isDigit() ? c.digitValue() : letter + 10;
}

QString InBase(qulonglong number, int base) {
  if (base != kLettersOnly) return QString::number(number, base).toUpper();
  QString text;
  do text.prepend(QChar(u'A' + static_cast<int>(number % kLettersOnly)));
  while ((number /= kLettersOnly) != 0);
  return text;
}

}  // namespace

bool NumberFormat::Take(const ContentPiece& piece) {
  if (piece.Calls("C")) {
    FFill = piece.Arguments.value(0).isEmpty() ? QChar() : piece.Arguments[0].front();
    if (piece.Arguments.size() > 1) FBase = piece.Arguments[1].toInt();
  } else if (piece.Calls("D")) {
    FDigits = piece.Arguments.value(0).toInt();
    FDecimals = piece.Arguments.value(1).toInt();
  } else if (piece.Calls("R")) {
    FRounds = true;
  } else {
    return false;
  }
  return true;
}

NumberFormat NumberFormat::AsLongAs(const QString& number) const {
  NumberFormat format = *this;
  format.FDigits = static_cast<int>(number.size());
  format.FDecimals = 0;
  if (FFill.isNull()) format.FFill = u'0';
  return format;
}

QString NumberFormat::Write(double number) const {
  if (FBase != 10) return Padded(InBase(static_cast<qulonglong>(number), FBase), FDigits);
  if (FDecimals < 0) return Padded(QString::number(number, 'g', 15), FDigits);
  const double scale = std::pow(10.0, FDecimals);
  // Compensates for rounding errors in the last bit, which could reduce a truncated number by a
  // whole digit.
  const double scaled = number * scale * (1 + 1e-14);
  const double rounded = (FRounds ? std::round(scaled) : std::trunc(scaled)) / scale;
  return Padded(QString::number(rounded, 'f', FDecimals),
                FDecimals > 0 ? FDigits + 1 + FDecimals : FDigits);
}

double NumberFormat::Read(QString text) const {
  if (FBase == 10) return text.toDouble();
  double number = 0;
  for (const QChar c : text.remove(u' ')) number = number * FBase + DigitValue(c, FBase);
  return number;
}

QString NumberFormat::Padded(const QString& text, qsizetype length) const {
  return FFill.isNull() ? text : text.rightJustified(length, FFill);
}

// `offsets` are days, months and years, or hours, minutes and seconds.
std::optional<QString> ReadClock(const QString& function, const QStringList& offsets) {
  const auto known = std::ranges::find_if(kClockFunctions, [&](const ClockFunction& candidate) {
    return function == QLatin1String(candidate.Name);
  });
  if (known == std::end(kClockFunctions)) return std::nullopt;
  const auto offset = [&](int index) { return offsets.value(index).toInt(); };
  const QDateTime now = QDateTime::currentDateTime();
  const QDateTime moved = known->IsOfTime
                              ? now.addSecs((offset(0) * 60 + offset(1)) * 60 + offset(2))
                              : now.addDays(offset(0)).addMonths(offset(1)).addYears(offset(2));
  return QLocale().toString(moved, known->Pattern);
}

std::optional<QString> Calculate(const QString& function, const QStringList& values,
                                 const NumberFormat& format) {
  for (const NumberFunction& known : kNumberFunctions) {
    if (function != QLatin1String(known.Name)) continue;
    double number = format.Read(values.value(0));
    for (const QString& value : values.mid(1)) number = known.Calculate(number, format.Read(value));
    return format.Write(number);
  }
  for (const TextFunction& known : kTextFunctions)
    if (function == QLatin1String(known.Name)) return known.Write(values);
  return std::nullopt;
}

}  // namespace orv::testing
