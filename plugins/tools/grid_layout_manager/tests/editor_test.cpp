#include <Qsci/qsciscintilla.h>

#include <QTableView>

#include "common/files/text_encoding.h"
#include "plugins/tools/grid_layout_manager/editor/script_editor.h"
#include "plugins/tools/wizard_parts/testing/wizard_fixture.h"

namespace orv::layouts {
namespace {

using testing::ActionOf;
using ::testing::ElementsAre;

// "~" stands for ESC, and a line feed for CR LF.
QByteArray Program(QByteArray text) {
  return text.replace('~', '\x1B').replace("\n", "\r\n");
}

TEST(ProgramParts, AProgramComesBackWholeAndInUtf8) {
  const QByteArray whole = Program(
      "; made by hand\ne IMG;*\n"
      "d IMG;logo\n~.\xFF~~.\x01~.\nd TTF;font\n~:a~.b~end-of-data\nd ASC;mark\n0A FF\n"
      "m m\n<RUVO>\nIF A < B THEN PRINT 1\n</RUVO>\nJ\n; a remark\nT 1,2,0,3,5;{x}\nA 1\n");
  const auto utf16 = [](const char* text, TTextEncoding::TKind kind) {
    return EncodeText(Program(text), {kind});
  };
  using enum TTextEncoding::TKind;
  const std::pair<QByteArray, QByteArray> cases[] = {
      {whole, whole},
      {"", ""},
      {"J\nA 1", Program("J\nA 1\n")},
      {Program("\xEF\xBB\xBF"
               "d IMG;a\n~.x~.d IMG;b\n~.y~.J\n"),
       Program("d IMG;a\n~.x~.\nd IMG;b\n~.y~.\nJ\n")},
      {Program("d IMG;K\xE4se\n~.\xE4~.\nJ\nI 1,1,0;K\xE4se\n"),
       Program("d IMG;Käse\n~.\xE4~.\nJ\nI 1,1,0;Käse\n")},
      {"\xFF\xFE" + utf16("e IMG;*\nd IMG;ä\n", Utf16LittleEndian) + Program("~.xy~.") +
           utf16("\nJ\n", Utf16LittleEndian),
       Program("e IMG;*\nd IMG;ä\n~.xy~.\nJ\n")},
      {Program("~!J\n<ENCODING;UTF-8>\nA 1\nd IMG;cut\n~.abc"),
       Program("~!J\n<ENCODING;UTF-8>\nA 1\nd IMG;cut\n~.abc")}};
  for (const auto& [stored, rebuilt] : cases)
    EXPECT_EQ(JoinProgram(SplitProgram(stored)).toStdString(), rebuilt.toStdString());
  EXPECT_THAT(SplitProgram(whole).Header, ElementsAre("; made by hand", "e IMG;*"));
}

class ScriptEditor : public ::testing::Test {
 protected:
  void Show(const QByteArray& program, const std::function<void()>& use) {
    UseDialog([&] { Editor.ShowScriptEditor(program); }, [&](QDialog&) { use(); });
  }
  QDialog& OpenSearch(const char* action, const char* dialog) {
    ActionOf(Editor, action).trigger();
    return *Editor.findChild<QDialog*>(dialog);
  }

  TfrmScriptEditor Editor{nullptr};
  QsciScintilla& Header = *Editor.findChild<QsciScintilla*>("HeaderEditor");
  QTableView& Hex = *Editor.findChild<QTableView*>("HexEditor");
  QsciScintilla& Layout = *Editor.findChild<QsciScintilla*>("LayoutEditor");
};

TEST_F(ScriptEditor, ShowsThePartsThatTheProgramHas) {
  Show(Program("e IMG;*\nd IMG;logo\n~.0123\xFF~.\nJ\n"), [&] {
    EXPECT_TRUE(Header.isVisible() && Hex.isVisible());
    EXPECT_EQ(Hex.model()->headerData(1, Qt::Vertical), "0x10");
    EXPECT_EQ(Hex.model()->index(1, 0).data(), "32 33 FF 1B 2E 0D 0A");
    EXPECT_FALSE(Editor.IsModified());
    QTest::keyClicks(&Header, "e TTF;*  ");
    QTest::keyClick(&Header, Qt::Key_Return);
  });
  EXPECT_TRUE(Editor.IsModified());
  EXPECT_EQ(Editor.ScriptStream(), Program("e TTF;*\ne IMG;*\nd IMG;logo\n~.0123\xFF~.\nJ\n"));

  Show(Program("J\nA 1\n"), [&] { EXPECT_FALSE(Header.isVisible() || Hex.isVisible()); });
  EXPECT_FALSE(Editor.IsModified());
  EXPECT_EQ(Editor.ScriptStream(), Program("J\nA 1\n"));
}

TEST_F(ScriptEditor, FindsAndReplacesInTheLayout) {
  Show(Program("J\nT;Käse tea\nT;Tea teapot\n"), [&] {
    Type(OpenSearch("actFind", "FindDialog"), "Find what", "tea");
    QStringList found;
    for (int i = 0; i < 3; ++i) {
      ActionOf(Editor, "actFindNext").trigger();
      found += Layout.selectedText();
    }
    EXPECT_THAT(found, ElementsAre("tea", "Tea", "tea"));
    EXPECT_EQ(MessageOf([&] { ActionOf(Editor, "actFindNext").trigger(); }), "Text tea not found");

    QDialog& replace = OpenSearch("actReplace", "ReplaceDialog");
    Type(replace, "Replace with", "green tea");
    Click(replace, "Whole words only");
    Click(replace, "Replace all");
    EXPECT_EQ(Layout.text(), "J\nT;Käse green tea\nT;green tea teapot");
    Layout.undo();
    EXPECT_FALSE(Editor.IsModified());
  });
}

}  // namespace
}  // namespace orv::layouts
