#include "testing/printer/fields.h"

#include <QDateTime>
#include <cmath>
#include <span>
#include <stdexcept>

#include "common/text/escapes.h"

namespace orv::testing {
namespace {

constexpr char16_t kGroupSeparator = 0x1D;  // between the choices of a prompt

// The functions behind a number that tell how it is written: "[C:0][D:5,2][R:m]".
struct NumberFormat {
  int Decimals = -1;  // as many as it has
  int Digits = 0;     // in front of the point
  QChar Fill;
  int Base = 10;
  bool Rounds = false;

  bool Take(const ContentPiece& piece) {
    if (piece.Calls("C")) {
      Fill = piece.Arguments.value(0).isEmpty() ? QChar() : piece.Arguments[0].front();
      if (piece.Arguments.size() > 1) Base = piece.Arguments[1].toInt();
    } else if (piece.Calls("D")) {
      Digits = piece.Arguments.value(0).toInt();
      Decimals = piece.Arguments.value(1).toInt();
    } else if (piece.Calls("R")) {
      Rounds = true;
    } else {
      return false;
    }
    return true;
  }

  QString Write(double number) const {
    if (Base != 10) return Padded(InBase(static_cast<qulonglong>(number)), Digits);
    if (Decimals < 0) return Padded(QString::number(number, 'g', 15), Digits);
    const double scale = std::pow(10.0, Decimals);
    // The least bit that a calculation has lost must not cost a whole digit.
    const double scaled = number * scale * (1 + 1e-14);
    const QString text =
        QString::number((Rounds ? std::round(scaled) : std::trunc(scaled)) / scale, 'f', Decimals);
    return Padded(text, Decimals > 0 ? Digits + 1 + Decimals : Digits);
  }

  QString Padded(const QString& text, qsizetype length) const {
    return Fill.isNull() ? text : text.rightJustified(length, Fill);
  }

  // With letters alone, "A" is zero.
  double Read(QString text) const {
    if (Base == 10) return text.toDouble();
    double number = 0;
    for (const QChar c : text.remove(u' ')) {
      const int letter = c.unicode() - u'A';
      number = number * Base + (Base == 26    ? std::max(letter, 0)
                                : c.isDigit() ? c.digitValue()
                                              : letter + 10);
    }
    return number;
  }

 private:
  QString InBase(qulonglong number) const {
    if (Base != 26) return QString::number(number, Base).toUpper();
    QString text;
    do text.prepend(QChar(u'A' + static_cast<int>(number % 26)));
    while ((number /= 26) != 0);
    return text;
  }
};

struct NumberFunction {
  const char* Name;
  double (*Calculate)(double, double);
};

// They take the numbers from the left.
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
  const char* Pattern;  // Qt's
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

// Those of an invisible field, of alignment, and of what is stored or reported after the print.
bool ShowsNothing(const ContentPiece& piece) {
  constexpr const char* kNames[] = {"I", "J", "WINF", "WTMP", "WUSER", "WLOG"};
  return std::ranges::any_of(kNames, [&](const char* name) { return piece.Calls(name); });
}

class ContentWriter {
 public:
  // `label` counts from the one on which the field got its content.
  ContentWriter(const PrinterFields& fields, int label) : FFields(fields), FLabel(label) {}

  QString Write(const QString& content) const {
    const std::vector<ContentPiece> pieces = PiecesOf(content);
    QString text;
    for (std::span rest(pieces); !rest.empty();) {
      const ContentPiece& piece = rest.front();
      rest = rest.subspan(1);
      NumberFormat format;
      while (piece.IsFunction && !rest.empty() && format.Take(rest.front())) rest = rest.subspan(1);
      text += piece.IsFunction ? Result(piece, format) : piece.Text;
    }
    return text;
  }

 private:
  QString Result(const ContentPiece& call, const NumberFormat& format) const {
    if (ShowsNothing(call)) return {};
    if (call.Calls("SER")) return Serial(call.Arguments, format);
    if (call.Calls("?")) return call.Arguments.value(1);
    if (call.Calls("SELECT")) return call.Arguments.value(2);
    // The files of a new printer are empty.
    if (call.Calls("RTMP") || call.Calls("RUSER")) return "0";
    for (const ClockFunction& function : kClockFunctions) {
      if (call.Calls(function.Name))
        return QLocale().toString(Clock(call.Arguments, function.IsOfTime), function.Pattern);
    }
    if (FFields.Contains(call.Text)) return Part(FFields.ValueOf(call.Text), call.Arguments);

    QStringList values;
    for (const QString& argument : call.Arguments) values += ValueOf(argument);
    for (const NumberFunction& function : kNumberFunctions) {
      if (!call.Calls(function.Name)) continue;
      double number = format.Read(values.value(0));
      for (const QString& value : values.mid(1))
        number = function.Calculate(number, format.Read(value));
      return format.Write(number);
    }
    for (const TextFunction& function : kTextFunctions)
      if (call.Calls(function.Name)) return function.Write(values);
    throw std::runtime_error("the printer does not know [" + call.Text.toStdString() + "]");
  }

  QString ValueOf(const QString& argument) const {
    return FFields.Contains(argument) ? FFields.ValueOf(argument) : argument;
  }

  // "[NAME,3]" is all from the third character on, and "[NAME,3,2]" two of them.
  QString Part(const QString& text, const QStringList& arguments) const {
    if (arguments.isEmpty()) return text;
    const int length =
        arguments.size() > 1 ? static_cast<int>(ValueOf(arguments[1]).toDouble()) : -1;
    return text.mid(static_cast<int>(ValueOf(arguments[0]).toDouble()) - 1, length);
  }

  // The start with its leading zeros, the step, and for how many labels each number stays.
  QString Serial(const QStringList& arguments, const NumberFormat& format) const {
    const int step = arguments.size() > 1 ? arguments[1].toInt() : 1;
    const int repeats = arguments.size() > 2 ? arguments[2].toInt() : 1;
    NumberFormat own = format;
    own.Digits = static_cast<int>(arguments.value(0).size());
    if (own.Fill.isNull()) own.Fill = u'0';
    own.Decimals = 0;
    return own.Write(own.Read(arguments.value(0)) + double(step) * (FLabel / repeats));
  }

  // The offsets are days, months and years, or hours, minutes and seconds.
  QDateTime Clock(const QStringList& offsets, bool isOfTime) const {
    const QDateTime now = QDateTime::currentDateTime();
    const auto offset = [&](int index) { return ValueOf(offsets.value(index)).toInt(); };
    if (isOfTime) return now.addSecs((offset(0) * 60 + offset(1)) * 60 + offset(2));
    return now.addDays(offset(0)).addMonths(offset(1)).addYears(offset(2));
  }

  const PrinterFields& FFields;
  const int FLabel;
};

ContentPiece FunctionOf(const QString& text) {
  // An operator may itself be a comma's neighbour, as in "[-:A,B]", but never holds one.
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
    // The name of a character.
    if (call.startsWith(u"U:"))
      addText(TzelUtils::ParseForUnicodeChars(u'[' + call + u']'));
    else
      pieces.push_back(FunctionOf(call));
    at = close + 1;
  }
  return pieces;
}

QString PrinterFields::ValueOf(const QString& name) const {
  const Field field = FFields.value(name);
  return ContentWriter(*this, FLabel - field.FirstLabel).Write(field.Content);
}

bool PrinterFields::HasCounter() const {
  return std::ranges::any_of(FFields,
                             [](const Field& field) { return field.Content.contains(u"[SER:"); });
}

}  // namespace orv::testing
