#include "plugins/designer/tool_windows/layers_window.h"

#include <QAbstractSpinBox>
#include <QApplication>
#include <QDropEvent>
#include <QLabel>
#include <QMimeData>
#include <QSignalSpy>

#include "common/testing/dialog_answers.h"
#include "model/document/widgets/counter.h"
#include "model/objects/boxes/rectangle.h"
#include "model/objects/text/text.h"
#include "plugins/designer/tool_windows/tests/tool_fixture.h"

namespace orv::testing {
namespace {

class LayersWindow : public ToolWindowTest {
 protected:
  LayersWindow() {
    Window.SetEditor(&Editor, &Document);
    Show(Window);
  }

  // Returns the action after the menu has updated it.
  QAction& Action(const char* name) {
    emit List.PopupMenu->aboutToShow();
    return *Window.findChild<QAction*>(name);
  }
  QPoint RowOf(const TZWDeShapeBase& shape) const {
    int y = 0;
    while (y < List.height() && List.GetShape(List.HitInfo({200, y})) != &shape) ++y;
    return {200, y + 9};
  }
  void Drag(const TZWDeShapeBase& shape, QPoint to) {
    QTest::mouseClick(&List, Qt::LeftButton, {}, RowOf(shape));
    QMimeData data;
    data.setData(TfrmLayers::kRowMimeType, {});
    QDragEnterEvent enter(to, Qt::MoveAction, &data, Qt::LeftButton, {});
    QApplication::sendEvent(&List, &enter);
    QDropEvent drop(to, Qt::MoveAction, &data, Qt::LeftButton, {});
    QApplication::sendEvent(&List, &drop);
  }

  TfrmLayers Window{nullptr};
  TZWDeLayerManager& List = Window.LayerManager();
};

TEST_F(LayersWindow, OnlyChangedDefaultsHaveToBeSaved) {
  TDialogAnswers answers;
  Document.SetIsModified(false);
  answers.Press("OK");
  Action("actDefaultProperties").trigger();
  EXPECT_FALSE(Document.IsModified());
  answers.Add([](QDialog& dialog) {
    dialog.findChildren<QAbstractSpinBox*>().back()->stepUp();  // the height of the font
    dialog.accept();
  });
  Action("actDefaultProperties").trigger();
  EXPECT_TRUE(Document.IsModified());
}

TEST_F(LayersWindow, AddsArrangesAndRemovesLayers) {
  Add<TzelRectangle>();
  TZWDeLayer* const first = Editor.GetActiveLayer();
  Action("actNewLayer").trigger();
  TZWDeLayer& added = *Editor.GetActiveLayer();
  EXPECT_EQ(Document.IndexOfLayer(&added), 1);
  EXPECT_FALSE(Action("actArrangeBringForward").isEnabled());
  EXPECT_FALSE(Action("actApplyToAllObjects").isEnabled());
  Action("actArrangeSendToBack").trigger();
  EXPECT_EQ(added.GetIndex(), 0);
  EXPECT_FALSE(Action("actArrangeSendBackward").isEnabled());
  Action("act300dpi").trigger();
  Action("actPrintingAllowed").trigger();
  EXPECT_EQ(added.GetResolution(), 12);
  EXPECT_FALSE(added.PrintingAllowed() || Action("actNeutral").isChecked());
  Action("actRenameLayer").trigger();
  EXPECT_TRUE(List.IsEditing());

  TDialogAnswers answers;
  Action("actRemoveLayer").trigger();
  Action("actRemoveLayer").trigger();
  EXPECT_EQ(first->ItemCount(), 1);
  answers.Press("Yes");
  Action("actRemoveLayer").trigger();
  ASSERT_EQ(Document.GetLayerCount(), 1);
  EXPECT_EQ(Document.GetLayer(0), first);
  EXPECT_EQ(first->ItemCount(), 0);
  Window.ClearLayers();
  EXPECT_FALSE(Action("actNewLayer").isEnabled());
}

TEST_F(LayersWindow, TellsWhenOtherLayersUseDataOfARemovedOne) {
  auto& text = Add<TzelText>();
  Action("actNewLayer").trigger();
  auto& counter = Add<TzelCounter>();
  text.GetDataLink()->SetVariable(&counter);
  TDialogAnswers answers;
  answers.Add([](QDialog& dialog) {
    const QList<QLabel*> labels = dialog.findChildren<QLabel*>();
    EXPECT_TRUE(std::ranges::any_of(
        labels, [](QLabel* label) { return label->text().contains("lose the link"); }));
    dialog.reject();
  });
  Action("actRemoveLayer").trigger();
  EXPECT_EQ(text.GetDataLink()->Variable(), &counter);
}

TEST_F(LayersWindow, ADraggedObjectKeepsItsLookAndLinksAndComesBackOnUndo) {
  auto& counter = Add<TzelCounter>();
  auto& box = Add<TzelRectangle>();
  auto& text = Add<TzelText>();
  text.GetDataLink()->SetVariable(&counter);
  box.Pen().SetColor(clRed);
  TZWDeLayer& back = *Editor.GetActiveLayer();
  Action("actNewLayer").trigger();
  TZWDeLayer& front = *Editor.GetActiveLayer();
  front.ObjectsDefaultProperties().UseDefaultPen = true;
  Editor.ClearUndo();
  const QString before = XmlOf(back) + XmlOf(box) + XmlOf(text);

  Drag(box, RowOf(box));
  EXPECT_FALSE(Editor.CanUndo());
  Drag(text, RowOf(box));
  EXPECT_LT(text.GetIndex(), box.GetIndex());
  Drag(box, {200, 800});
  Drag(text, RowOf(box));
  EXPECT_EQ(front.GetItem(0), &text);
  EXPECT_EQ(box.Pen().Color(), clRed);
  EXPECT_EQ(text.GetDataLink()->Variable(), &counter);
  back.SetLocked(true);
  Drag(box, {200, 5});
  EXPECT_EQ(box.GetLayer(), &front);

  for (int i = 0; i < 4; ++i) Editor.Undo();
  EXPECT_EQ(front.ItemCount(), 0);
  EXPECT_EQ(XmlOf(back) + XmlOf(*back.GetItem(1)) + XmlOf(*back.GetItem(2)), before);
}

TEST_F(LayersWindow, TellsOfADoubleClickOnAnObject) {
  const QPoint row = RowOf(Add<TzelRectangle>());
  const QSignalSpy told(&Window, &TfrmLayers::ShapeDblClick);
  QTest::mouseDClick(&List, Qt::LeftButton, {}, row);
  QTest::mouseDClick(&List, Qt::LeftButton, {}, {200, 800});
  EXPECT_EQ(told.count(), 1);
}

}  // namespace
}  // namespace orv::testing
