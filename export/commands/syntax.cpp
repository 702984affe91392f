#include "export/commands/syntax.h"

#include <cmath>

#include "base/number_text.h"
#include "common/files/ql_bin_stream.h"
#include "export/commands/string_builder.h"

namespace orv {

using namespace Qt::StringLiterals;

QString printFloat2(float value, int decimals) {
  constexpr int kSignificantDigits = 7;
  const double scale = std::pow(10.0, decimals);
  const double rounded = std::round(value * scale) / scale;
  if (!std::isfinite(rounded) || rounded == 0) return u"0"_s;
  return QString::fromStdString(base::FormatReal(rounded, kSignificantDigits));
}

QString WithDecimalPoint(QString text) {
  if (const qsizetype comma = text.indexOf(u','); comma >= 0) text[comma] = u'.';
  return text;
}

QString Bracketed(const QString& name) {
  return u'[' + name + u']';
}

QString FunctionCall(const QString& name, const QStringList& arguments) {
  return Bracketed(arguments.isEmpty() ? name : name + u':' + arguments.join(u','));
}

bool IsFunction(const QString& name) {
  if (name.isEmpty()) return false;
  // Other functions. Some of them, such as "C" and "D", format the text in front of them.
  constexpr const char* kOthers[] = {"C",     "D",    "I",    "J",    "R",    "RTMP",
                                     "RUSER", "WINF", "WLOG", "WTMP", "WUSER"};
  const auto isName = [&](const char* known) { return name == QLatin1StringView(known); };
  return std::ranges::any_of(kClockFunctions, isName) || std::ranges::any_of(kOthers, isName);
}

QString FieldCommand(char letter, const QString& name) {
  const QString command = QChar::fromLatin1(letter);
  return name.isEmpty() ? command : command + u':' + name + u';';
}

QString BeforeField(QString literal) {
  const qsizetype closed = literal.lastIndexOf(u']') + 1;
  return literal.left(closed) + literal.mid(closed).replace(u'[', "[U:$5B]"_L1);
}

QString Disarmed(QString value) {
  constexpr QLatin1StringView kFunctions[] = {"SQL"_L1, "WLOG"_L1, "WTMP"_L1, "WUSER"_L1};
  for (qsizetype at = value.indexOf(u'['); at >= 0; at = value.indexOf(u'[', at + 1)) {
    const QStringView rest = QStringView(value).sliced(at + 1);
    if (std::ranges::any_of(kFunctions, [&](auto name) { return rest.startsWith(name); }))
      value.replace(at, 1, u"[U:$5B]"_s);
  }
  return value;
}

QString GenerateHashValue(const QString& name) {
  uint32_t hash = 0;
  for (const QChar c : name) {
    hash += c.unicode();
    hash += hash << 10;
    hash ^= hash >> 6;
  }
  hash += hash << 3;
  hash ^= hash >> 11;
  hash += hash << 15;
  return QString::number(hash % 100'000'000);
}

QString GetColorPictureName(const QString& name) {
  return name.left(name.size() - 1) + u'C';
}

QString TSuffix::Take(const QString& owner) {
  const QString name = Name(owner);
  Advance();
  return name;
}

void WriteDownload(TQLBinStream& stream, const QString& command, const QByteArray& file) {
  WriteRawText(stream, CommandLine(command) + "\x1B.");
  stream.Write(file.constData(), file.size());
  WriteRawText(stream, u"\x1B.\r\n"_s);
}

void WriteRawText(TQLBinStream& stream, const QString& text) {
  const QByteArray bytes = text.toUtf8();
  stream.WriteRaw(bytes.constData(), bytes.size());
}

}  // namespace orv
