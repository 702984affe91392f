#include "packages/framework/translation/texts.h"

#include <QAction>
#include <QPointer>
#include <QRegularExpression>
#include <map>

namespace orv {
namespace {

using namespace Qt::StringLiterals;

using TTranslators = std::map<std::string, std::function<void()>>;

// The map is never destroyed, because widgets may be destroyed after static variables.
std::map<QObject*, TTranslators>& Translated() {
  static auto& translated = *new std::map<QObject*, TTranslators>;
  return translated;
}

QString HintText(QString title, const QString& note, const QKeySequence& shortcut) {
  if (!title.isEmpty() && !shortcut.isEmpty())
    title += u" (%1)"_s.arg(shortcut.toString(QKeySequence::NativeText));
  QStringList lines;
  if (!title.isEmpty()) lines += u"<b>%1</b>"_s.arg(title.toHtmlEscaped());
  if (!note.isEmpty()) lines += note.toHtmlEscaped().replace(u'\n', u"<br>"_s);
  return lines.isEmpty() ? QString() : u"<qt>%1</qt>"_s.arg(lines.join(u"<br>"_s));
}

}  // namespace

void KeepTranslated(QObject& object, const char* purpose, std::function<void()> translate) {
  const auto [entry, isNew] = Translated().try_emplace(&object);
  if (isNew)
    QObject::connect(&object, &QObject::destroyed, [](QObject* gone) { Translated().erase(gone); });
  entry->second[purpose] = translate;
  translate();
}

void SetText(QObject& object, const char* key, const char* property) {
  KeepTranslated(object, property,
                 [&object, key, property] { object.setProperty(property, Tr(key)); });
}

void SetHint(QObject& object, const char* titleKey, const char* noteKey) {
  KeepTranslated(object, "toolTip", [&object, titleKey, noteKey] {
    const auto shortcut = object.property("shortcut").value<QKeySequence>();
    object.setProperty("toolTip", HintText(WithoutMnemonic(Tr(titleKey)), Tr(noteKey), shortcut));
    // A status bar only has one line.
    object.setProperty("statusTip", Tr(noteKey).section(u'\n', 0, 0));
  });
}

QString WithoutMnemonic(const QString& caption) {
  static const QRegularExpression kMarked(u"&(.)"_s);
  return QString(caption).replace(kMarked, u"\\1"_s);
}

void Retranslate() {
  // Iterates over a copy, because translating one object may create or destroy others.
  std::vector<std::pair<QPointer<QObject>, TTranslators>> all(Translated().begin(),
                                                              Translated().end());
  for (const auto& [object, translators] : all) {
    for (const auto& [purpose, translate] : translators)
      if (object) translate();
  }
}

}  // namespace orv
