#include "packages/framework/translation/language.h"

#include <gtest/gtest.h>

#include <QAction>
#include <QDialogButtonBox>
#include <QDoubleSpinBox>
#include <QPushButton>

#include "common/testing/print_qt.h"
#include "packages/framework/controls/command.h"
#include "packages/framework/controls/style_selectors.h"
#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

TEST(Language, OpenWindowsFollowItBackAndForth) {
  UseLanguage("en_US");
  TzelPenStyleSelector list;
  list.SetStyle(TPenStyle::psDot);
  const QAction* const action = MakeAction(list, {"a", "&File", "Browse", "", "Ctrl+P; F4"});
  delete MakeAction(list, {"gone", "Error"});
  QDoubleSpinBox number;
  number.setValue(1.5);
  const QString systemsOwn = number.text();

  UseLanguage("de_AT");
  EXPECT_EQ(GetCurrentLanguage(), "de_DE");
  EXPECT_EQ(list.currentText(), "Gepunktet");
  EXPECT_EQ(action->text(), "&Datei");
  EXPECT_EQ(action->toolTip(), "<qt><b>Datei (Strg+P)</b><br>Durchsuchen</qt>");
  EXPECT_EQ(QDialogButtonBox(QDialogButtonBox::Cancel).buttons()[0]->text(), "Abbrechen");
  EXPECT_EQ(Tr(""), "");
  EXPECT_EQ(number.text(), QLocale::system().language() == QLocale::C ? "1,50" : systemsOwn);

  UseLanguage("xx");
  EXPECT_EQ(GetCurrentLanguage(), "en_US");
  EXPECT_EQ(list.currentText(), "Dotted");
  EXPECT_EQ(number.text(), systemsOwn);
  EXPECT_EQ(action->toolTip(), "<qt><b>File (Ctrl+P)</b><br>Browse</qt>");
}

}  // namespace
}  // namespace orv
