#include <QDropEvent>
#include <QMimeData>
#include <QTest>
#include <QTreeWidget>

#include "base/safe_file.h"
#include "base/scope_guard.h"
#include "common/testing/dialog_answers.h"
#include "drawing/editor/editor.h"
#include "drawing/shapes/registry/shape_registry.h"
#include "model/objects/printer_code/ruvo.h"
#include "model/testing/document_fixture.h"
#include "packages/aux/code_editor/editor_frame.h"
#include "packages/framework/look/app_style.h"
#include "packages/framework/translation/language.h"
#include "plugins/designer/code/code_librarian.h"
#include "plugins/designer/code/ruvo_editor.h"

namespace orv::testing {
namespace {

TCodeMemo& MemoOf(const QDialog& dialog) {
  return static_cast<TCodeMemo&>(*dialog.findChild<QsciScintilla*>());
}

void Trigger(const QObject& owner, const char* name) {
  owner.findChild<QAction*>(name)->trigger();
}

// Chooses an entry. `path` has the captions on the way to it, separated by "/".
void Choose(const QDialog& librarian, const QString& path) {
  auto* const tree = librarian.findChild<QTreeWidget*>();
  for (const QString& caption : path.split('/')) {
    const auto nodes = tree->findItems(caption, Qt::MatchExactly | Qt::MatchRecursive);
    ASSERT_FALSE(nodes.isEmpty()) << caption.toStdString();
    tree->setCurrentItem(nodes.front());
    nodes.front()->setExpanded(true);
  }
}

class CodeEditor : public DocumentTest {
 protected:
  CodeEditor() { std::filesystem::remove(TfrmCodeLibrarian::LibraryFile()); }

  void InLibrarian(TDialogAnswers::TAnswer work) {
    Answers.Add([work](QDialog& dialog) {
      work(dialog);
      dialog.reject();
    });
    TfrmCodeLibrarian::ShowCodeLibrarian(Memo);
  }
  void Drop(const QMimeData& data) {
    QDragEnterEvent enter({50, 5}, Qt::CopyAction, &data, Qt::LeftButton, {});
    QApplication::sendEvent(Memo.viewport(), &enter);
    QDropEvent drop({50, 5}, Qt::CopyAction, &data, Qt::LeftButton, {});
    QApplication::sendEvent(Memo.viewport(), &drop);
  }

  TCodeMemo Memo;
  TDialogAnswers Answers;
};

TEST_F(CodeEditor, AnOpenOneFollowsTheStyle) {
  const QStringList program{"10 PRINT \"one\" ' a comment"};
  ApplyAppStyle(TzelAppStyle::Silver);
  const base::ScopeGuard restore([] { ApplyAppStyle(TzelAppStyle::Silver); });
  Memo.SetLines(program);
  const QImage light = Memo.grab().toImage();
  ApplyAppStyle(TzelAppStyle::Black);
  QApplication::processEvents();
  TCodeMemo fresh;
  fresh.SetLines(program);
  EXPECT_NE(Memo.grab().toImage(), light);
  EXPECT_EQ(Memo.grab().toImage(), fresh.grab().toImage());
}

TEST_F(CodeEditor, ColoursTheCodeAlsoAcrossLines) {
  const QStringList lines{R"(If a$="it's" Then 0x1F 'ä "x)", "{ print", "1 } iffy 2.5"};
  Memo.SetLines(lines);
  for (int line = 0; line < Memo.lines(); ++line) {
    Memo.recolor(Memo.positionFromLineIndex(line, 0),
                 Memo.positionFromLineIndex(line, 0) + Memo.lineLength(line));
  }
  std::string styles;
  for (int i = 0; i < Memo.length(); ++i)
    styles += ".KNSLBY"[Memo.SendScintilla(QsciScintilla::SCI_GETSTYLEAT, i)];
  EXPECT_EQ(styles, "KK...YSSSSSS.KKKK.NNNN.LLLLLL.BBBBBBBBBBB......NNN");
}

TEST_F(CodeEditor, TakesADroppedFileOrText) {
  base::WriteFileSafely(Folder / "code.bas", "print \"\xE9\"  \r\nend\r\n");
  Memo.SetLines({"old"});
  QMimeData file;
  file.setUrls({QUrl::fromLocalFile(PathOf("code.bas"))});
  Drop(file);
  QMimeData text;
  text.setText("stop");
  Memo.setSelection(1, 0, 1, 3);
  Drop(text);
  Memo.SaveToFile(PathOf("code.bas"));
  EXPECT_EQ(base::ReadWholeFile(Folder / "code.bas"), "print \"\xE9\"\r\nstop\r\n");
}

TEST_F(CodeEditor, OnlyOKOnAChangedTextChangesTheObject) {
  TZWDeEditor editor;
  Document.SetSurface(&editor);
  Document.CreateNewLayer();
  auto& ruvo = Add<TzelRuvo>();
  const QStringList before{"a = 1 ", ""};
  ruvo.SetLines(before);
  RegisterRuvoEditor();
  const auto edit = [&](const QString& typed, bool ok) {
    Answers.Add([=](QDialog& dialog) {
      QTest::keyClicks(&MemoOf(dialog), typed);
      ok ? dialog.accept() : QTest::keyClick(&MemoOf(dialog), Qt::Key_Escape);
    });
    TZWDeRegister::FindShapeEditor(ruvo.ClassName())(editor, ruvo);
    return ruvo.Lines();
  };
  EXPECT_EQ(edit("x", false), before);
  EXPECT_EQ(edit("", true), before);
  EXPECT_EQ(edit("b", true), QStringList{"ba = 1"});
  editor.Undo();
  EXPECT_EQ(ruvo.Lines(), before);
  Document.SetSurface(nullptr);
}

TEST_F(CodeEditor, TheLibrarianKeepsSnippetsAndCopiesThem) {
  Memo.SetLines({"mine"});
  InLibrarian([this](QDialog& librarian) {
    Trigger(librarian, "actNewRootFolder");
    EXPECT_FALSE(MemoOf(librarian).isEnabled());
    Trigger(librarian, "actNewSnippet");
    QTest::keyClicks(&MemoOf(librarian), "first");
    Choose(librarian, "Ruvo/Repeat with a counter");
    EXPECT_TRUE(MemoOf(librarian).text().contains("next"));
    QTest::keyClicks(&MemoOf(librarian), "doomed");
    Answers.Press("No");
    Trigger(librarian, "actFolderDelete");
    Choose(librarian, "Ruvo");
    Answers.Press("Yes");
    Trigger(librarian, "actFolderDelete");
    Choose(librarian, "New folder/New snippet");
    Trigger(librarian, "actCopyFromRuvoEditor");
  });
  InLibrarian([](QDialog& librarian) {
    Choose(librarian, "New folder/New snippet");
    Trigger(librarian, "actCopyToRuvoEditor");
  });
  EXPECT_EQ(Memo.Lines(), QStringList({"mine", "first", "mine"}));
  const auto file =
      QByteArray::fromStdString(base::ReadWholeFile(TfrmCodeLibrarian::LibraryFile()));
  EXPECT_EQ(file.count(R"(Type="C")"), 5);
  EXPECT_FALSE(file.contains("doomed"));
}

TEST_F(CodeEditor, TheLibraryIsWrittenInTheUsersLanguage) {
  UseLanguage("de_DE");
  const base::ScopeGuard restore([] { UseLanguage("en_US"); });
  InLibrarian([](QDialog& librarian) {
    Choose(librarian, "Ruvo/Führende Nullen");
    EXPECT_TRUE(MemoOf(librarian).text().startsWith("' Füllt eine Zahl"));
  });
}

TEST_F(CodeEditor, ADamagedLibraryIsReportedAndLeftAlone) {
  const std::filesystem::path file = TfrmCodeLibrarian::LibraryFile();
  std::filesystem::create_directories(file.parent_path());
  for (const char* const bytes :
       {"<DATA", R"(<DATAPACKET><METADATA><FIELDS><FIELD attrname="Key"/></FIELDS></METADATA>)"
                 "</DATAPACKET>"}) {
    base::WriteFileSafely(file, bytes);
    EXPECT_THROW(TfrmCodeLibrarian::ShowCodeLibrarian(Memo), std::runtime_error);
    EXPECT_EQ(base::ReadWholeFile(file), bytes);
  }
}

}  // namespace
}  // namespace orv::testing
