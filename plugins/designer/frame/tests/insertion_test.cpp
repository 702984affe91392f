// Draws new objects with the tools.
#include <QContextMenuEvent>
#include <QMessageBox>
#include <QSignalSpy>
#include <QTest>

#include "drawing/shapes/registry/shape_registry.h"
#include "model/document/widgets/counter.h"
#include "model/objects/barcodes/object/barcode.h"
#include "model/objects/boxes/picture.h"
#include "model/objects/lines/polygon.h"
#include "plugins/designer/frame/tests/frame_fixture.h"

namespace orv::testing {
namespace {

class InsertionTest : public FrameTest {
 protected:
  void DrawBox() {
    User.Click({20, 20});
    User.MoveTo({80, 60});
    User.Click({80, 60});
  }

  TObjectInserter& Inserter = Frame.Inserter();
};

TEST_F(InsertionTest, AnOutlineStaysEmptyAndTheNextFilledShapeGetsItsFill) {
  Inserter.Insert(TzelRectangle::kClass, true);
  DrawBox();
  ASSERT_TRUE(Selected<TzelRectangle>());
  EXPECT_EQ(Selected<TzelRectangle>()->Brush().Values(),
            (TZWDeBrushRec{clNone, TBrushStyle::bsClear}));
  EXPECT_EQ(Editor.NewShapeClass(), nullptr);
  EXPECT_EQ(AddBox({0, 0, 5, 5}).Brush().GetColor(), clBlack);

  Inserter.Insert(TzelRectangle::kClass, false);
  DrawBox();
  EXPECT_EQ(Selected<TzelRectangle>()->Brush().Values(),
            (TZWDeBrushRec{clBlack, TBrushStyle::bsSolid}));
}

TEST_F(InsertionTest, DraggingFinishesABoxOrALineButNotAPolygon) {
  for (const auto& [kind, isFinished] : {std::pair{&TzelRectangle::kClass, true},
                                         {&TzelPolyLine::kClass, true},
                                         {&TzelPolygon::kClass, false}}) {
    SCOPED_TRACE(kind->Name);
    Inserter.Insert(*kind);
    User.Drag({20, 20}, {80, 60});
    ASSERT_EQ(Editor.NewShape() == nullptr, isFinished);
    if (!isFinished) continue;
    const TRectF dragged = Editor.GetSelection(0)->GetBounds();
    Inserter.Insert(*kind);
    DrawBox();
    EXPECT_EQ(dragged, Editor.GetSelection(0)->GetBounds());
    EXPECT_EQ(dragged.Width(), 60);
  }
}

TEST_F(InsertionTest, AClickBeforeTheDragFromTheSamePlaceDoesNoHarm) {
  Inserter.Insert(TzelRectangle::kClass);
  User.Click({20, 20});
  User.Drag({20, 20}, {80, 60});
  ASSERT_TRUE(Selected<TzelRectangle>());
  EXPECT_EQ(Selected<TzelRectangle>()->GetBounds().Width(), 60);
  EXPECT_EQ(Model.GetObjectDBCount(), 1);
}

TEST_F(InsertionTest, ACancelledDialogLeavesNoObject) {
  Inserter.Insert(TzelText::kClass);
  User.Click({20, 20});
  Inserter.Insert(TzelPicture::kClass);
  User.Type(Qt::Key_Return);
  EXPECT_EQ(Answers.Cancelled, 2);
  EXPECT_EQ(Model.GetObjectDBCount(), 0);
  EXPECT_FALSE(Editor.CanUndo());
}

TEST_F(InsertionTest, ADroppedTextFillsOnlyTheNextObject) {
  Inserter.InsertDroppedText("Fragile");
  User.Click({20, 20});
  ASSERT_TRUE(Selected<TzelText>());
  EXPECT_EQ(Selected<TzelText>()->GetText(), "Fragile");
  Inserter.InsertDroppedText("forgotten");
  Editor.SetSelecting();
  Inserter.Insert(TzelText::kClass);
  User.Click({20, 80});
  EXPECT_EQ(Answers.Cancelled, 1);
}

TEST_F(InsertionTest, ANewCounterStaysOnlyWhenATextTakesIt) {
  Answers.Press("OK");
  Inserter.InsertWidget(TzelLayoutObject::zelCounter);
  EXPECT_EQ(Model.GetObjectDBCount(), 1);
  Editor.ToolSelect();
  EXPECT_EQ(Model.GetObjectDBCount(), 0);

  Answers.Press("OK");
  Inserter.InsertWidget(TzelLayoutObject::zelCounter);
  User.Click({20, 20});
  ASSERT_TRUE(Selected<TzelText>());
  const auto* const counter =
      dynamic_cast<TzelCounter*>(Selected<TzelText>()->DataLink().Variable());
  ASSERT_TRUE(counter);
  EXPECT_EQ(Selected<TzelText>()->GetText().size(), QString::number(counter->GetMaxValue()).size());
}

TEST_F(InsertionTest, EnterPlacesABarcodeForUsersWithoutAMouse) {
  Inserter.InsertBarcode();
  Answers.Add([](QDialog& dialog) {
    QTest::keyClicks(dialog.focusWidget(), "400638133393");
    dialog.accept();
  });
  User.Type(Qt::Key_Return);
  ASSERT_TRUE(Selected<TzelBarcode>());
  EXPECT_STREQ(Selected<TzelBarcode>()->ClassName(), "TzelBC_EAN13");

  Editor.Undo();
  EXPECT_EQ(Model.GetObjectDBCount(), 0);
  EXPECT_FALSE(Editor.CanUndo());
}

TEST_F(InsertionTest, ABarcodeTellsWhenItDoesNotHoldWhatWasTyped) {
  for (const auto& [kind, typed, told] :
       {std::tuple("TzelBC_EAN13", "4006381333932", "4006381333931"),
        {"TzelBC_UPCA", "036000291453", "036000291452"},
        {"TzelBC_EAN128", "(01)04006381333932", "(01)04006381333931"},
        {"TzelBC_ITF14", "4006381333931", "Put a 0 in front"},
        {"TzelBC_2of5Interleaved", "12A", "could not be generated"}}) {
    Inserter.Insert(*TZWDeRegister::FindShape(kind));
    Answers.Add([&](QDialog& dialog) {
      QTest::keyClicks(dialog.focusWidget(), typed);
      dialog.accept();
    });
    QString message;
    Answers.Add([&](QDialog& dialog) {
      message = dynamic_cast<QMessageBox&>(dialog).text();
      dialog.accept();
    });
    User.Click({40, 80});
    EXPECT_TRUE(message.contains(told)) << kind << " " << message.toStdString();
  }
}

TEST_F(InsertionTest, ATextTellsWhatItsFontLacks) {
  Inserter.Insert(TzelText::kClass);
  Answers.Add([](QDialog& dialog) {
    QInputMethodEvent typed;
    typed.setCommitString("Tee 茶");
    QApplication::sendEvent(dialog.focusWidget(), &typed);
    dialog.accept();
  });
  QString message;
  Answers.Add([&](QDialog& dialog) {
    message = dynamic_cast<QMessageBox&>(dialog).text();
    dialog.accept();
  });
  User.Click({40, 80});
  EXPECT_TRUE(message.contains(": 茶\n")) << message.toStdString();
}

TEST_F(InsertionTest, ABarcodePlacedNearAnEdgeLiesOnTheLabel) {
  const TRectF label = Model.GetBounds();
  for (const TPointF at : {TPointF(40, 3), TPointF(label.Right - 3, label.Bottom - 3)}) {
    Inserter.Insert(*TZWDeRegister::FindShape(QStringLiteral("TzelBC_QR")));
    Answers.Add([](QDialog& dialog) {
      QTest::keyClicks(dialog.focusWidget(), "https://example.com");
      dialog.accept();
    });
    User.Click(at);
    ASSERT_TRUE(Selected<TzelBarcode>());
    const TRectF bounds = Selected<TzelBarcode>()->GetBounds();
    EXPECT_GT(bounds.Width(), 20);
    EXPECT_EQ(bounds.United(label), label);
  }
}

TEST_F(InsertionTest, TheRightButtonEndsARepeatedToolWithoutAMenu) {
  const QSignalSpy menus(&Editor, &TLabelEditor::MenuRequested);
  const auto rightClick = [&] {
    User.Press({200, 150}, {}, Qt::RightButton);
    QContextMenuEvent event(QContextMenuEvent::Mouse, {300, 300}, {300, 300});
    QApplication::sendEvent(&Editor, &event);
    User.Release({200, 150}, {}, Qt::RightButton);
  };
  Inserter.RepeatCmd = true;
  Inserter.Insert(TzelRectangle::kClass, true);
  DrawBox();
  DrawBox();
  EXPECT_EQ(Model.GetObjectDBCount(), 2);
  rightClick();
  EXPECT_EQ(Editor.NewShapeClass(), nullptr);
  EXPECT_EQ(menus.count(), 0);
  rightClick();
  EXPECT_EQ(menus.count(), 1);
}

}  // namespace
}  // namespace orv::testing
