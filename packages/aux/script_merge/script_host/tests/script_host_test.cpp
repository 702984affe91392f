#include <QPlainTextEdit>
#include <QPushButton>

#include "common/testing/dialog_driver.h"
#include "packages/aux/script_merge/script_host/script_control.h"
#include "packages/aux/script_merge/script_host/script_editor.h"
#include "packages/aux/script_merge/script_host/script_error_dialog.h"
#include "packages/framework/testing/window_review.h"

namespace orv {
namespace {

class TTally : public QObject {
  Q_OBJECT
  Q_PROPERTY(int Total MEMBER Total)

 public:
  Q_INVOKABLE void Count(int amount) { Total += amount; }

  int Total = 0;
};

struct TLanguage {
  const char* Name;
  // Counts 1 when it is loaded. Its function Add counts its argument, and returns twice the total.
  QStringList Working;
  QStringList Faulty;  // with an error in the second line
  const char* Endless;
};

void PrintTo(const TLanguage& language, std::ostream* out) {
  *out << language.Name;
}

class ScriptControlTest : public ::testing::TestWithParam<TLanguage> {
 protected:
  ScriptControlTest() {
    Control.SetAutoObjects({{"ZEL", &Tally}, {"", &Tally}, {"None", nullptr}});
    Control.SetLanguage(GetParam().Name);
  }

  TTally Tally;
  TawScriptControl Control;
};

TEST_P(ScriptControlTest, LoadsOnceAndReachesTheObjectAndItsMembers) {
  Control.SetCode(GetParam().Working);
  Control.SetLanguage(GetParam().Name);
  EXPECT_EQ(Control.CallFunction("Add", {4}).toInt(), 10);
  EXPECT_EQ(Tally.Total, 0);
}

TEST_P(ScriptControlTest, ReportsAnErrorAndThenThrowsIt) {
  TawScriptError reported;
  Control.OnError = [&](const TawScriptError& error) { reported = error; };
  Control.SetCode(GetParam().Faulty);
  EXPECT_THROW(Control.CallFunction("Broken"), EawScriptError);
  EXPECT_EQ(reported.Text, GetParam().Faulty[1]);
  EXPECT_THROW(Control.CallFunction("Missing"), EawScriptError);
  EXPECT_THROW(Control.SetCode({"", "x = (1"}), EawScriptError);
  EXPECT_TRUE(reported.IsSyntaxError);
}

TEST_P(ScriptControlTest, EndsAnEndlessLoopAndGoesOnWorking) {
  int timeouts = 0;
  Control.OnTimeout = [&] { ++timeouts; };
  Control.SetCode(GetParam().Working + QStringList{GetParam().Endless});
  Control.SetTimeout(100);
  EXPECT_THROW(Control.CallFunction("Endless"), EawScriptTimeout);
  EXPECT_EQ(timeouts, 1);
  Control.SetTimeout(-1);
  EXPECT_EQ(Control.CallFunction("Add", {0}).toInt(), 2);
}

INSTANTIATE_TEST_SUITE_P(
    Languages, ScriptControlTest,
    ::testing::Values(
        TLanguage{"JavaScript",
                  {"ZEL.Count(1);",
                   "function Add(n) { Count(n); var t = Total; Total = 0; return t * 2; }"},
                  {"function Broken() {", "  missing();", "}"},
                  "function Endless() { for (;;) {} }"},
        TLanguage{"VBScript",
                  {"zel.count 1",
                   "Function Add(n) : COUNT n : Add = total * 2 : Total = 0 : End Function"},
                  {"Sub Broken", "  x = 1 / 0", "End Sub"},
                  "Sub Endless : Do : Loop : End Sub"}));

void Answer(QDialog& box, QMessageBox::StandardButton button) {
  dynamic_cast<QMessageBox&>(box).button(button)->click();
}

TEST(ScriptWindows, AScriptAsksTheUserOnlyWhenItMay) {
  TawScriptControl control;
  control.SetLanguage("VBScript");
  control.SetCode(
      {"Function Ask : Ask = MsgBox(\"Go?\", vbYesNo + vbQuestion) = vbNo : End Function"});
  UseDialog([&] { EXPECT_TRUE(control.CallFunction("Ask").toBool()); },
            [](QDialog& box) { Answer(box, QMessageBox::No); });
  control.SetAllowUI(false);
  EXPECT_THROW(control.CallFunction("Ask"), EawScriptError);
}

TEST(ScriptWindows, TheEditorAsksBeforeItDropsOrSavesChanges) {
  TawScriptEditor editor;
  editor.Code = {"Sub Main", "End Sub"};
  int changes = 0;
  editor.OnChange = [&] { ++changes; };
  UseDialog([&] { EXPECT_EQ(editor.ShowModal(), TModalResult::mrCancel); }, [](QDialog&) {});

  UseDialog([&] { EXPECT_EQ(editor.ShowModal(), TModalResult::mrOk); },
            [&](QDialog& window) {
              auto* const memo = window.findChild<QPlainTextEdit*>();
              QTest::keyClick(memo, Qt::Key_Down);
              QTest::keyClicks(memo, "' ");
              EXPECT_EQ(window.findChild<QLabel*>()->text(), "Ln 2, Char 3");
              for (const auto button : {QMessageBox::Cancel, QMessageBox::Yes}) {
                EXPECT_TRUE(window.isVisible());
                UseDialog([&] { QTest::keyClick(memo, Qt::Key_Escape); },
                          [&](QDialog& box) { Answer(box, button); });
              }
            });
  EXPECT_EQ(editor.Code, QStringList({"Sub Main", "' End Sub"}));
  EXPECT_EQ(changes, 1);
  EXPECT_FALSE(editor.IsOpen());
}

TEST(ScriptWindows, TheErrorWindowTellsAllOfAnError) {
  UseDialog(
      [] {
        TawScriptErrorDlg().ShowModalError({.Number = 11,
                                            .Source = "Run",
                                            .Description = "Division by zero",
                                            .Text = "x = 1 / 0",
                                            .Line = 3,
                                            .Column = 2});
      },
      [](QDialog& window) {
        EXPECT_EQ(window.findChild<QPlainTextEdit*>()->toPlainText(),
                  "[11] Run:\nDivision by zero at line:3, char:2\nnear:x = 1 / 0");
      });
}

TEST(ScriptWindows, FitASmallScreenAndCutNoText) {
  testing::InEachLanguage([] {
    TawScriptEditor editor;
    editor.Code = {"Function Total(a, b)", "  Total = a + b", "End Function"};
    editor.Language = "VBScript";
    const auto look = [](const char* name) {
      return [name](QDialog& window) { testing::LookAt(name, window); };
    };
    UseDialog([&] { editor.ShowModal(); }, look("script"));
    UseDialog(
        [] { TawScriptErrorDlg().ShowModalError({.Source = "Run", .Description = "Overflow"}); },
        look("script error"));
  });
}

}  // namespace
}  // namespace orv

#include "script_host_test.moc"
