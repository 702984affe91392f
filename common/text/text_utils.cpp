#include "common/text/text_utils.h"

#include <QProcessEnvironment>

#include "base/ascii.h"

using namespace Qt::StringLiterals;

namespace orv::TzelUtils {
namespace {

bool IsSpace(QChar character) {
  return character == u' ' || character == u'\t' || character == u'\n' || character == u'\r' ||
         character == u'\0';
}

// Removes everything from `open` to the next `close`, including both.
void RemoveBlocks(QString& text, QStringView open, QStringView close) {
  qsizetype start = 0;
  while ((start = text.indexOf(open, start)) >= 0) {
    const qsizetype end = text.indexOf(close, start);
    if (end < 0) return;
    text.remove(start, end + close.size() - start);
  }
}

// Ignores letter case, because stored texts come from systems that treat it differently.
std::optional<QString> EnvironmentValue(const QProcessEnvironment& environment,
                                        const QString& name) {
  if (environment.contains(name)) return environment.value(name);
  for (const QString& key : environment.keys()) {
    if (key.compare(name, Qt::CaseInsensitive) == 0) return environment.value(key);
  }
  return std::nullopt;
}

}  // namespace

QString RemoveSpaces(QString text) {
  return text.removeIf(IsSpace);
}

QByteArray RemoveSpaces(const QByteArray& text) {
  QByteArray result = text;
  result.removeIf([](char byte) { return IsSpace(QLatin1Char(byte)); });
  return result;
}

QString OnlyDigits(QString text) {
  return text.removeIf([](QChar character) { return !base::IsDigit(character.unicode()); });
}

bool IsNumber(QStringView text) {
  return !text.isEmpty() && std::all_of(text.begin(), text.end(), [](QChar character) {
    return character.isDigit() || QStringView(u"+,-.").contains(character);
  });
}

qsizetype StrLastPos(QStringView part, QStringView text) {
  return part.isEmpty() ? 0 : text.lastIndexOf(part) + 1;
}

qsizetype IndexText(const QString& text, const QStringList& values) {
  return values.indexOf(text);
}

QString ReplaceAll(const QString& subject, const QStringList& oldPatterns,
                   const QStringList& newPatterns, bool ignoreCase) {
  const auto sensitivity = ignoreCase ? Qt::CaseInsensitive : Qt::CaseSensitive;
  QString result;
  result.reserve(subject.size());
  for (qsizetype position = 0; position < subject.size();) {
    const QStringView rest = QStringView(subject).mid(position);
    const auto match =
        std::find_if(oldPatterns.begin(), oldPatterns.end(), [&](const QString& pattern) {
          return !pattern.isEmpty() && rest.startsWith(pattern, sensitivity);
        });
    if (match == oldPatterns.end()) {
      result += subject[position++];
      continue;
    }
    result += newPatterns.value(match - oldPatterns.begin());
    position += match->size();
  }
  return result;
}

QString HTMLStrip(QString text, bool removeConsecutiveLineBreaks) {
  text.remove(u"<BR>"_s, Qt::CaseInsensitive);
  text.replace(u"<HR>"_s, u"\t"_s, Qt::CaseInsensitive);
  RemoveBlocks(text, u"<z>", u"</z>");
  RemoveBlocks(text, u"<Z>", u"</Z>");
  RemoveBlocks(text, u"<", u">");
  if (removeConsecutiveLineBreaks) {
    for (int i = 0; i < 2; ++i) text.replace(u"\r\n\r\n"_s, u"\r\n"_s);
  }
  return text;
}

QString DoubleAmpersand(QString text) {
  return text.replace(u"&"_s, u"&&"_s);
}

QString OStripAccents(const QString& text) {
  // Letters with a stroke, which Unicode does not decompose.
  constexpr QStringView kStroked = u"ØøĐđŁłĦħŦŧı";
  constexpr QStringView kPlain = u"OoDdLlHhTti";
  constexpr char16_t kFirstBeyondAscii = 0x80;

  QString result = text.normalized(QString::NormalizationForm_C);
  for (QChar& character : result) {
    if (character < kFirstBeyondAscii) continue;
    const qsizetype stroked = kStroked.indexOf(character);
    // The base letter may itself have an accent, so it is decomposed again.
    const QString decomposed = QString(character).normalized(QString::NormalizationForm_D);
    const QChar plain = stroked >= 0 ? kPlain[stroked] : decomposed[0];
    character = plain < kFirstBeyondAscii ? plain : QChar(u'?');
  }
  return result;
}

QString ExpandEnvVar(const QString& text) {
  qsizetype start = text.indexOf(u'%');
  if (start < 0) return text;
  const auto environment = QProcessEnvironment::systemEnvironment();
  QString result = text.left(start);
  for (qsizetype end; (end = text.indexOf(u'%', start + 1)) >= 0;) {
    const auto value = EnvironmentValue(environment, text.mid(start + 1, end - start - 1));
    if (value) {
      result += *value;
      start = text.indexOf(u'%', end + 1);
      if (start < 0) return result + text.mid(end + 1);
      result += QStringView(text).mid(end + 1, start - end - 1);
    } else {
      // The "%" at the end of an unknown reference may begin the next one.
      result += QStringView(text).mid(start, end - start);
      start = end;
    }
  }
  return result + text.mid(start);
}

}  // namespace orv::TzelUtils
