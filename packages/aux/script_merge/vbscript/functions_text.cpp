#include "common/files/text_encoding.h"
#include "packages/aux/script_merge/vbscript/functions.h"

namespace orv::vbs {
namespace {

using namespace Qt::StringLiterals;

int32_t AtLeast(int32_t least, int32_t value) {
  if (value < least) Fail(kInvalidArgument);
  return value;
}

Qt::CaseSensitivity Comparison(TArguments a, size_t index) {
  return IntOr(a, index, 0) == 1 ? Qt::CaseInsensitive : Qt::CaseSensitive;
}

TValue Number(qsizetype value) {
  return static_cast<int32_t>(value);
}

QChar FirstOf(const TValue& value) {
  const QString text = ToText(value);
  if (text.isEmpty()) Fail(kInvalidArgument);
  return text.front();
}

// Removes only blanks and no other white space, as the script language does.
template <bool left, bool right>
TValue Trim(TArguments a) {
  const QString text = ToText(a[0]);
  QStringView rest = text;
  while (left && rest.startsWith(u' ')) rest = rest.sliced(1);
  while (right && rest.endsWith(u' ')) rest.chop(1);
  return rest.toString();
}

// Returns the character with this code in Windows-1252.
TValue Chr(TArguments a) {
  const int32_t code = AtLeast(0, ToInt(a[0]));
  if (code > UINT8_MAX) Fail(kInvalidArgument);
  return DecodeText(QByteArray(1, static_cast<char>(code)), {});
}

TValue Asc(TArguments a) {
  const QByteArray bytes = EncodeText(FirstOf(a[0]), {});
  return int32_t{bytes.size() == 1 ? static_cast<uint8_t>(bytes[0]) : uint8_t{'?'}};
}

TValue ChrW(TArguments a) {
  const int32_t code = AtLeast(INT16_MIN, ToInt(a[0]));
  if (code > UINT16_MAX) Fail(kInvalidArgument);
  return QString(QChar(static_cast<char16_t>(code)));
}

TValue Repeat(const TValue& count, QChar character) {
  CheckLength(AtLeast(0, ToInt(count)));
  return QString(ToInt(count), character);
}

TValue InStr(TArguments a) {
  const int32_t start = a.size() > 2 ? AtLeast(1, ToInt(a[0])) : 1;
  if (a.size() > 2) a = a.subspan(1);
  if (a[0].Is<TNull>() || a[1].Is<TNull>()) return TNull();
  const QString text = ToText(a[0]);
  return Number(start > text.size() ? 0
                                    : text.indexOf(ToText(a[1]), start - 1, Comparison(a, 2)) + 1);
}

TValue InStrRev(TArguments a) {
  const QString text = ToText(a[0]);
  const int32_t end = IntOr(a, 2, -1);
  if (end != -1 && AtLeast(1, end) > text.size()) return 0;
  return Number(text.left(end).lastIndexOf(ToText(a[1]), Comparison(a, 3)) + 1);
}

// Splits the text into at most `most` parts, where -1 means no limit. The last part contains the
// rest.
QStringList Cut(const QString& text, const QString& separator, int32_t most,
                Qt::CaseSensitivity comparison) {
  QStringList parts;
  qsizetype from = 0;
  while (!separator.isEmpty() && parts.size() + 1 != most) {
    const qsizetype at = text.indexOf(separator, from, comparison);
    if (at < 0) break;
    parts += text.sliced(from, at - from);
    from = at + separator.size();
  }
  return parts << text.sliced(from);
}

TValue Joined(const QStringList& parts, const QString& separator) {
  double length = 0;
  for (const QString& part : parts) length += static_cast<double>(part.size() + separator.size());
  CheckLength(length);
  return parts.join(separator);
}

TValue Replace(TArguments a) {
  const int32_t count = std::min(AtLeast(-1, IntOr(a, 4, -1)), INT32_MAX - 1);
  const QString text = ToText(a[0]).mid(AtLeast(1, IntOr(a, 3, 1)) - 1);
  return Joined(Cut(text, ToText(a[1]), count < 0 ? -1 : count + 1, Comparison(a, 5)),
                ToText(a[2]));
}

TValue Split(TArguments a) {
  const QString text = ToText(a[0]);
  const int32_t most = AtLeast(-1, IntOr(a, 2, -1));
  if (text.isEmpty() || most == 0) return ArrayOf({});
  return FromVariant(Cut(text, TextOr(a, 1, u" "_s), most, Comparison(a, 3)));
}

TValue Join(TArguments a) {
  QStringList parts;
  for (const TValue& item : ToArray(a[0]).Items) parts += ToText(item);
  return Joined(parts, TextOr(a, 1, u" "_s));
}

TValue StrReverse(TArguments a) {
  QString text = ToText(a[0]);
  std::ranges::reverse(text);
  return text;
}

// clang-format off
constexpr TFunction kFunctions[] = {
    {u"asc", 1, 1, Asc},
    {u"ascw", 1, 1, [](TArguments a) { return Number(FirstOf(a[0]).unicode()); }},
    {u"chr", 1, 1, Chr},
    {u"chrw", 1, 1, ChrW},
    {u"instr", 2, 4, InStr},
    {u"instrrev", 2, 4, InStrRev},
    {u"join", 1, 2, Join},
    {u"lcase", 1, 1, [](TArguments a) -> TValue { return ToText(a[0]).toLower(); }, kPassesNull},
    {u"ucase", 1, 1, [](TArguments a) -> TValue { return ToText(a[0]).toUpper(); }, kPassesNull},
    {u"len", 1, 1, [](TArguments a) { return Number(ToText(a[0]).size()); }, kPassesNull},
    {u"left", 2, 2, [](TArguments a) -> TValue {
       return ToText(a[0]).left(AtLeast(0, ToInt(a[1]))); }, kPassesNull},
    {u"right", 2, 2, [](TArguments a) -> TValue {
       return ToText(a[0]).right(AtLeast(0, ToInt(a[1]))); }, kPassesNull},
    {u"mid", 2, 3, [](TArguments a) -> TValue {
       return ToText(a[0]).mid(AtLeast(1, ToInt(a[1])) - 1, AtLeast(0, IntOr(a, 2, INT32_MAX))); },
     kPassesNull},
    {u"ltrim", 1, 1, Trim<true, false>, kPassesNull},
    {u"rtrim", 1, 1, Trim<false, true>, kPassesNull},
    {u"trim", 1, 1, Trim<true, true>, kPassesNull},
    {u"replace", 3, 6, Replace},
    {u"space", 1, 1, [](TArguments a) { return Repeat(a[0], u' '); }},
    {u"split", 1, 4, Split},
    {u"strcomp", 2, 3, [](TArguments a) -> TValue {
       return std::clamp(ToText(a[0]).compare(ToText(a[1]), Comparison(a, 2)), -1, 1); }, kPassesNull},
    {u"string", 2, 2, [](TArguments a) {
       return Repeat(a[0], FirstOf(a[1].Is<QString>() ? a[1] : Chr(a.subspan(1)))); }},
    {u"strreverse", 1, 1, StrReverse},
};
// clang-format on

}  // namespace

std::span<const TFunction> TextFunctions() {
  return kFunctions;
}

}  // namespace orv::vbs
