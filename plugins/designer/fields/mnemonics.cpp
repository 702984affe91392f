#include "plugins/designer/fields/mnemonics.h"

#include <QAbstractButton>
#include <QDialogButtonBox>
#include <QLabel>
#include <QPushButton>
#include <QSet>
#include <QTabBar>
#include <QToolButton>

#include "common/text/text_utils.h"
#include "packages/framework/forms/ok_cancel_form.h"
#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

class TLetters {
 public:
  // Marks a free letter of the caption as its shortcut, preferably the first letter of a word.
  QString Marked(const QString& caption) {
    QString text = TzelUtils::DoubleAmpersand(WithoutMnemonic(caption));
    for (const bool wordsOnly : {true, false}) {
      for (qsizetype i = 0; i < text.size(); ++i) {
        const QChar letter = text[i].toLower();
        if (letter.unicode() > u'z' || !letter.isLetter() || FTaken.contains(letter)) continue;
        if (wordsOnly && i > 0 && text[i - 1].isLetter()) continue;
        FTaken += letter;
        return text.insert(i, u'&');
      }
    }
    return text;
  }

 private:
  QSet<QChar> FTaken;
};

}  // namespace

void AssignMnemonics(QWidget& window) {
  QWidgetList widgets = window.findChildren<QWidget*>();
  widgets.removeIf([&](const QWidget* widget) {
    return !widget->isVisibleTo(&window) || qobject_cast<QDialogButtonBox*>(widget->parent());
  });
  TLetters letters;
  // The OK button gets its letter first, so that it is the same on every page. In a memo, the Enter
  // key does not trigger the button.
  if (const auto* const form = qobject_cast<TzelOKCancelForm*>(&window)) {
    if (QPushButton* const ok = form->Buttons().button(QDialogButtonBox::Ok))
      ok->setText(letters.Marked(ok->text()));
  }
  for (QWidget* const widget : widgets) {
    if (auto* const label = qobject_cast<QLabel*>(widget); label && label->buddy()) {
      label->setText(letters.Marked(label->text()));
      // Underlining a letter interrupts the kerning, so the text becomes slightly wider.
      label->setMinimumWidth(std::max(label->minimumWidth(), label->sizeHint().width() + 2));
    } else if (auto* const button = qobject_cast<QAbstractButton*>(widget)) {
      if (!qobject_cast<QToolButton*>(button)) button->setText(letters.Marked(button->text()));
    }
  }
  // Tabs get the remaining letters, because they can also be reached with Ctrl+Tab.
  for (QWidget* const widget : widgets) {
    auto* const tabs = qobject_cast<QTabBar*>(widget);
    for (int i = 0; tabs && i < tabs->count(); ++i)
      if (tabs->isTabVisible(i)) tabs->setTabText(i, letters.Marked(tabs->tabText(i)));
  }
}

}  // namespace orv
