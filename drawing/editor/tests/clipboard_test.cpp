#include "drawing/editor/clipboard/clipboard.h"

#include <QClipboard>
#include <QGuiApplication>
#include <QRegularExpression>
#include <QThread>

#include "drawing/editor/tests/editor_fixture.h"
#include "drawing/pictures/formats/img_graphic.h"

namespace orv {
namespace {

class ClipboardTest : public EditorFixture {
 protected:
  ClipboardTest() { ZelClipboard().Clear(); }
  TEditableBox& A = Place({0, 0, 50, 50}, "a");
};

TEST_F(ClipboardTest, CopiesMoveOnByAMillimetreAndCutShapesReturnToTheirPlace) {
  A.Pen().SetColor(clRed);
  Editor.Select(&A);
  Editor.CopyToClipboard();
  EXPECT_TRUE(Editor.HasClipboardData());
  EXPECT_EQ(ZelClipboard().GetAsText(), "TEditableBox\n");
  for (const int millimetres : {1, 2, 3}) {
    Editor.PasteFromClipboard();
    EXPECT_NEAR(Editor.GetSelection(0)->GetTop(), millimetres, 1e-4);
  }
  EXPECT_EQ(Editor.GetSelection(0)->Pen().Color(), clRed);
  Editor.CutToClipboard();
  EXPECT_TRUE(ZelClipboard()
                  .GetBuffer("zelObjectsDBFormat")
                  .startsWith(R"(<?xml version="1.0" encoding="UTF-8"?><os type="orv.zel.data" )"
                              R"(version="1.0" behavior="1"><o Class="TEditableBox" ID=)"));
  Editor.PasteFromClipboard();
  EXPECT_NEAR(Editor.GetSelection(0)->GetLeft(), 3, 1e-4);
}

TEST_F(ClipboardTest, APackComesWithNewIdentitiesAndAllHearOfItsMembers) {
  Editor.SelectAll();
  Editor.PackSelection();
  A.GetOwner()->SetName("p");
  Editor.CopyToClipboard();
  std::string events;
  const auto note = [&](const char* mark) {
    return [&, mark](TZWDeSurface&, TZWDeShapeBase& s) { events += mark + s.Name().toStdString(); };
  };
  Editor.OnBeforeLoadingDuringPaste = note("<");
  Editor.OnInsertShape = note("+");
  Editor.OnAfterLoadingDuringPaste = note(">");
  Editor.PasteFromClipboard();
  EXPECT_EQ(events, "<<+p+a>a>p");
  const auto& pack = *Editor.GetFirstInSelection<TZWDePackage>();
  EXPECT_NE(pack.ID(), A.GetOwner()->ID());
  EXPECT_NE(pack.GetItem(0)->ID(), A.ID());
  EXPECT_NEAR(pack.GetItem(0)->GetLeft(), 1, 1e-4);
}

TEST_F(ClipboardTest, DataThatIsBrokenOrTooDeepPastesNothing) {
  const auto nested = [](int depth) {
    return "<os>" + QByteArray(R"(<o Class="TZWDeGroup"><os>)").repeated(depth) +
           QByteArray("</os></o>").repeated(depth) + "</os>";
  };
  for (const QByteArray& data :
       {QByteArray("<os><o Class="), QByteArray("<other/>"), nested(100'000)}) {
    ZelClipboard().SetBuffer(TzelClipboard::zelClipboardFormatID, data);
    Editor.PasteFromClipboard();
    EXPECT_FALSE(Editor.CanUndo());
  }
  ZelClipboard().SetBuffer(TzelClipboard::zelClipboardFormatID,
                           R"(<os><o/><o Class="Unknown"/><o Class="TZWDeLayer"/></os>)");
  Editor.PasteFromClipboard();
  EXPECT_EQ(Layer.ItemCount(), 1);
  ZelClipboard().SetBuffer(TzelClipboard::zelClipboardFormatID, nested(50));
  Editor.PasteFromClipboard();
  EXPECT_EQ(Layer.ItemCount(), 2);
}

TEST_F(ClipboardTest, AbsurdNumbersFromAnotherProgramDoNoHarm) {
  Editor.Select(&A);
  Editor.CopyToClipboard();
  const auto copied = QString::fromUtf8(ZelClipboard().GetBuffer("zelObjectsDBFormat"));
  const QByteArray before = testing::StateOf(Editor);
  for (const QString number : {"nan", "inf", "3e38", "-1e9", "2147483647"}) {
    const QString data =
        QString(copied).replace(QRegularExpression(">[-\\d.]+<"), '>' + number + '<');
    ASSERT_NE(data, copied);
    ZelClipboard().SetBuffer(TzelClipboard::zelClipboardFormatID, data.toUtf8());
    Editor.PasteFromClipboard();
    Editor.AddSelection(&A);
    User.Drag({25, 25}, {60, 60});
    Editor.repaint();
    while (Editor.CanUndo()) Editor.Undo();
    EXPECT_EQ(testing::DifferenceOf(before, testing::StateOf(Editor), {}).toStdString(), "");
  }
}

TEST_F(ClipboardTest, OtherFormatsAreOfferedForAsLongAsTheHandlerAsks) {
  int changes = 0;
  Editor.OnClipboardChange = [&](TZWDeSurface&) { ++changes; };
  {
    const TClipboardUpdate update(ZelClipboard());
    ZelClipboard().SetBuffer(TzelClipboard::zelClipboardProfileFormatID, "profile");
    ZelClipboard().SetAsText("text");
    ZelClipboard().SetBuffer("last", "x");
  }
  EXPECT_EQ(changes, 1);
  EXPECT_TRUE(Editor.HasClipboardData() && Editor.HasClipboardProfileData());
  QStringList offered;
  Editor.OnPasteCustomClipboardFormats = [&](TZWDeSurface&, const QString& format, bool& next) {
    offered += format;
    next = format != u"text/plain";
  };
  Editor.PasteFromClipboard();
  EXPECT_EQ(offered, (QStringList{"zelObjectsDBProfileFormat", "text/plain"}));
  EXPECT_TRUE(ZelClipboard().GetClipboardFormats().endsWith("-\r\n" + offered.join("\r\n") +
                                                            "\r\nlast\r\n"));
}

TEST_F(ClipboardTest, AProgramThatDoesNotAnswerIsAskedOnceForAllEditors) {
  // Qt waits for the other program at each question, and then reports no formats.
  struct TBusyProgram : QMimeData {
    explicit TBusyProgram(int& questions) : FQuestions(questions) {}
    QStringList formats() const override {
      if (++FQuestions == 1) QThread::msleep(600);
      return {};
    }
    int& FQuestions;
  };
  int questions = 0;
  QGuiApplication::clipboard()->setMimeData(new TBusyProgram(questions));
  const TZWDeEditor second;
  EXPECT_EQ(questions, 1);
  // It may answer when the user pastes.
  EXPECT_TRUE(second.HasClipboardData());
  Editor.PasteFromClipboard();
  EXPECT_EQ(questions, 2);
  ZelClipboard().Clear();
  EXPECT_FALSE(second.HasClipboardData());
}

TEST_F(ClipboardTest, PicturesKeepTheirKind) {
  TPicture pasted;
  EXPECT_THROW(ZelClipboard().AssignTo(pasted), EzelClipboardException);
  EXPECT_FALSE(Editor.HasClipboardData());
  QImage image(9, 4, QImage::Format_Mono);
  image.fill(1);
  TPicture copied;
  copied.SetGraphic(std::make_unique<TIMGGraphic>(image));
  ZelClipboard().Assign(copied);
  ZelClipboard().AssignTo(pasted);
  EXPECT_EQ(pasted.Graphic()->ClassName(), "TIMGGraphic");
  copied.SetImage(image.scaled(20, 20).convertToFormat(QImage::Format_RGB32));
  ZelClipboard().Assign(copied);
  ZelClipboard().AssignTo(pasted);
  EXPECT_EQ(pasted.Width(), 20);
  EXPECT_TRUE(Editor.HasClipboardData());
}

}  // namespace
}  // namespace orv
