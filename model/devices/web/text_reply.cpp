#include "model/devices/web/text_reply.h"

#include <QStringDecoder>
#include <QStringList>
#include <algorithm>

#include "common/text/translate.h"
#include "model/base/errors.h"

namespace orv {
namespace {

using enum TzelPrinterConfigurationParameter;

struct TParameter {
  QString Identifier;
  QString Choices;
  QString Value;
};

QString BeforeBlank(const QString& text) {
  return text.left(std::max<qsizetype>(text.indexOf(u' '), 0));
}

QString Without(QString text, QChar character) {
  return text.remove(character);
}

QString WithPlusFor(QString text, QChar separator) {
  return text.replace(separator, u'+');
}

// Returns a length in tenths: 125 for "12.5 mm" and 5 for "0.5 mm".
QString Tenths(const TParameter& p) {
  return Without(BeforeBlank(p.Value.mid(p.Value.startsWith(u'0') ? 1 : 0)), u'.');
}

QString AsItIs(const TParameter& p) {
  return p.Value;
}

QString Unused(const TParameter&) {
  return QStringLiteral("UNUSED");
}

QString Date(const TParameter& p) {
  return Without(Without(Without(p.Value, u'.'), u'/'), u'-');
}

QString Time(const TParameter& p) {
  return Without(p.Value, u':');
}

QString OffOrAmount(const TParameter& p) {
  return p.Choices.contains(p.Value) ? QStringLiteral("0") : BeforeBlank(p.Value);
}

QString Address(const TParameter& p) {
  return p.Choices.contains(u"DHCP") ? QStringLiteral("0")
                                     : QStringLiteral("1+") + WithPlusFor(p.Value, u'/');
}

QString OffOrText(const TParameter& p) {
  return p.Choices.contains(p.Value) ? QStringLiteral("0") : QStringLiteral("1+") + p.Value;
}

QString Several(const TParameter& p) {
  return WithPlusFor(p.Value, u';');
}

QString IndexOfChoice(const TParameter& p) {
  if (p.Choices.isEmpty()) return QStringLiteral("default");
  const QStringList choices = p.Choices.split(u';');
  for (const QString& wanted : {p.Value, p.Value.section(u' ', 0, 0)})
    for (qsizetype i = 0; i < choices.size(); ++i)
      if (choices[i].compare(wanted, Qt::CaseInsensitive) == 0) return QString::number(i);
  return QStringLiteral("-1");
}

struct TRule {
  const char* Identifiers;  // separated by blanks
  TzelPrinterConfigurationParameter Kind;
  QString (*Value)(const TParameter&);
};

constexpr TRule kRules[] = {
    {" 21 22 221 231 241 2511 2512 2513 2514 2516 2519 2523 294 ", tzelPcpRange, Tenths},
    {" 243 25 26 31 ", tzelPcpRange, AsItIs},
    {" 14 ", tzelPcpSpecial, Date},
    {" 15 ", tzelPcpSpecial, Time},
    {" 27 331 ", tzelPcpSpecial, OffOrAmount},
    {" 441 ", tzelPcpSpecial, Address},
    {" 442 446 ", tzelPcpSpecial, OffOrText},
    {" 444 ", tzelPcpSpecial, Unused},
    {" 4471 4472 ", tzelPcpSpecial, Several},
    {" -148 1 2 23 24 251 3 4 420 43 44 4431 4491 4492 45 46 5 51 9 91 ", tzelPcpUnused, Unused}};
constexpr TRule kOtherwise{"", tzelPcpEnum, IndexOfChoice};

const TRule& RuleFor(const QString& identifier) {
  if (identifier.contains(u' ')) return kOtherwise;
  const std::string wanted = ' ' + identifier.toStdString() + ' ';
  for (const TRule& rule : kRules)
    if (std::string_view(rule.Identifiers).find(wanted) != std::string_view::npos) return rule;
  return kOtherwise;
}

QStringList FieldsOf(QByteArrayView reply) {
  QString text = QStringDecoder(QStringDecoder::Utf16BE).decode(reply);
  // Removes line ends from the value, because they would split its stored line.
  text.replace(u'\r', u' ').replace(u'\n', u' ');
  return text.replace(u'\4', QChar::Null).split(QChar::Null);
}

}  // namespace

TAdditionnalParamsList SplitTextReply(QByteArrayView reply) {
  constexpr qsizetype kFieldsOfParameter = 4;
  const QStringList fields = FieldsOf(reply);
  TAdditionnalParamsList list{.SaveObjects = true};
  for (qsizetype at = 0; !fields.value(at).isEmpty(); at += kFieldsOfParameter) {
    const TParameter parameter{fields[at], fields.value(at + 1), fields.value(at + 3)};
    if (parameter.Identifier.startsWith(u'=')) throw EzelException(Tr("Error getting content"));
    const TRule& rule = RuleFor(parameter.Identifier);
    list.Lines.push_back({parameter.Identifier + u'=' + rule.Value(parameter), rule.Kind});
  }
  list.Sort();
  return list;
}

QString IdentifierOfParameter(const QString& name) {
  static constexpr std::pair<QStringView, int> kNames[] = {{u"PRINTHEADPOS_X", 21},
                                                           {u"PRINTHEADPOS_Y", 22},
                                                           {u"PEELPOS", 231},
                                                           {u"BACKFEEDPOS", 294},
                                                           {u"HEATLEVEL", 31}};
  for (const auto& [known, identifier] : kNames)
    if (known.compare(name, Qt::CaseInsensitive) == 0) return QString::number(identifier);
  return {};
}

}  // namespace orv
