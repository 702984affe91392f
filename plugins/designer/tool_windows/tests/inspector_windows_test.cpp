#include <QColorDialog>
#include <QRegularExpression>
#include <set>

#include "common/testing/dialog_answers.h"
#include "drawing/shapes/registry/shape_registry.h"
#include "model/objects/boxes/rectangle.h"
#include "model/testing/full_label.h"
#include "packages/framework/translation/language.h"
#include "plugins/designer/tool_windows/layout_inspector_window.h"
#include "plugins/designer/tool_windows/object_inspector_window.h"
#include "plugins/designer/tool_windows/tests/tool_fixture.h"

namespace orv::testing {
namespace {

class InspectorWindow : public ToolWindowTest {
 protected:
  InspectorWindow() { Show(Window); }

  bool HasRow(const char* path) const { return Tree.FindNode(path).isValid(); }
  void Click(const char* path) {
    Tree.scrollTo(Tree.FindNode(path));
    QTest::mouseClick(Tree.viewport(), Qt::LeftButton, {},
                      Tree.visualRect(Tree.FindNode(path)).center());
    QCoreApplication::processEvents();
  }

  TfrmInspector Window{nullptr};
  TzelInspector& Tree = Window.Inspector();
};

TEST_F(InspectorWindow, ShowsLaserParametersOnlyWhereTheLayoutAsksForThem) {
  auto& box = Add<TzelRectangle>();
  for (const bool asked : {false, true}) {
    Document.LayoutProperties().SetShowLaserParameters(asked);
    Window.InspectComponent(&box);
    EXPECT_EQ(HasRow("FLLaserParams"), asked);
    EXPECT_FALSE(HasRow("Visible") || HasRow("Locked"));
  }
}

TEST_F(InspectorWindow, AChangeOfTheLayoutIsAlwaysReported) {
  TfrmLayoutInspect window(nullptr);
  TzelInspector& tree = window.Inspector();
  TzelLayoutProperties& layout = Document.LayoutProperties();
  window.InspectComponent(&layout);
  EXPECT_FALSE(tree.FindNode("ShowLaserParameters").isValid());
  for (const char* const path : {"Width", "Gap", "Margins.Top", "LayoutGrid.Columns"}) {
    Document.SetIsModified(false);
    tree.model()->setData(tree.FindNode(path), "7");
    EXPECT_TRUE(Document.IsModified()) << path;
  }
  EXPECT_EQ(layout.Width() + layout.Gap() + layout.Margins().Top() + layout.LayoutGrid().Columns(),
            28);
}

TEST_F(InspectorWindow, LengthsAreInchesWhereTheLabelMeasuresInThem) {
  TfrmLayoutInspect window(nullptr);
  window.InspectComponent(&Document.LayoutProperties());
  auto& box = Add<TzelRectangle>();
  Window.InspectComponent(&box);
  const std::pair<TzelInspector*, const char*> lengths[] = {
      {&Tree, "Left"}, {&window.Inspector(), "Gap"}, {&window.Inspector(), "Margins.Top"}};
  Document.LayoutProperties().SetMeasuringUnit(TzelMeasuringUnit::zelmuINCH);
  for (const auto& [tree, path] : lengths) tree->model()->setData(tree->FindNode(path), "0.1234");
  Tree.model()->setData(Tree.FindNode("Rotation"), "-45");
  EXPECT_NEAR(box.GetLeft(), 3.134, 0.001);
  EXPECT_EQ(box.Rotation(), 315);
  for (const auto& [tree, path] : lengths)
    EXPECT_EQ(tree->FindNode(path).data().toString(), "0.1234") << path;
  Document.LayoutProperties().SetMeasuringUnit(TzelMeasuringUnit::zelmuMM);
  for (const auto& [tree, path] : lengths)
    EXPECT_EQ(tree->FindNode(path).data().toString(), "3.13") << path;
}

TEST_F(InspectorWindow, WhateverIsEditedIsOneStepOfUndoAndHasToBeSaved) {
  for (const auto& [className, path, value] :
       {std::tuple{"TzelDateTime", "DayOffset.Offset", "3"},
        {"TzelPrompt", "LookupDataLink.KeyField", "Code"},
        {"TzelPolyBezier", "IsClosed", "True"},
        {"TzelCircle", "ColorManagementProperties.GammaCorrection", "2"},
        {"TzelText", "Squeeze", "80"},
        {"TzelText", "UserData1", "Shelf 7"}}) {
    SCOPED_TRACE(path);
    ShapePtr made = MakeObject(className, 0);
    TZWDeShapeBase& object = *made;
    Document.GetActiveLayer()->Add(std::move(made));
    Editor.ClearUndo();
    Document.SetIsModified(false);
    const QString before = XmlOf(object);
    Window.InspectComponent(&object);
    Tree.model()->setData(Tree.FindNode(path), Tree.FindNode(path).data(Qt::EditRole));
    EXPECT_FALSE(Editor.CanUndo() || Document.IsModified()) << "The value was the same";
    Tree.model()->setData(Tree.FindNode(path), value);
    EXPECT_NE(XmlOf(object), before);
    EXPECT_TRUE(Document.IsModified());
    Editor.Undo();
    EXPECT_EQ(XmlOf(object), before);
    EXPECT_FALSE(Editor.CanUndo());
  }
}

TEST_F(InspectorWindow, ComesBackWithThePresentObjectOrNone) {
  auto& box = Add<TzelRectangle>();
  for (const bool isDeleted : {false, true}) {
    Window.hide();
    Window.InspectComponent(&box);
    if (isDeleted) box.Destroy();
    Window.show();
    EXPECT_EQ(Tree.GetInspComp() == nullptr, isDeleted);
  }
}

TEST_F(InspectorWindow, StepsTheRatioByTheLayersDots) {
  Document.GetActiveLayer()->SetKindOfLayer(TZWDeKindOfLayer::zwdekol300);
  TZWDeShapeBase& barcode = *Document.AddBarCodeObject(TZWDeRegister::FindShape("TzelBC_Code39"));
  Window.InspectComponent(&barcode);
  EXPECT_EQ(Tree.FindNode("DataLink").data().toString(), "Click to modify");
  Click("Ratio");
  auto& edit = dynamic_cast<Tzel_MFNumEdit&>(*Tree.Editor());
  edit.SetValue(2.5);
  for (int i = 0; i < 5; ++i) QTest::keyClick(&edit, Qt::Key_Up);
  EXPECT_NEAR(edit.Value(), 2.5 + 5.0 / 12, 1e-9);
}

TEST_F(InspectorWindow, OpensDialogsForAClickButNotForAPassingFocus) {
  auto& box = Add<TzelRectangle>();
  std::vector<TSDPageSelect> pages;
  QObject::connect(&Window, &TfrmInspector::PropertiesDialogWanted,
                   [&](auto&, TSDPageSelect page) { pages.push_back(page); });
  Window.InspectComponent(&box);
  Tree.setCurrentIndex(Tree.FindNode("Brush"));
  QCoreApplication::processEvents();
  Click("Pen");
  EXPECT_EQ(pages, std::vector{TSDPageSelect::sdpsBrushPen});

  TDialogAnswers answers;
  answers.Add([](QDialog& dialog) {
    static_cast<QColorDialog&>(dialog).setCurrentColor(Qt::blue);
    dialog.accept();
  });
  const QString before = XmlOf(box);
  Click("Gradient.ColorBegin");
  EXPECT_EQ(box.Gradient()->ColorBegin(), clBlue);
  Editor.Undo();
  EXPECT_EQ(XmlOf(box), before);
}

// Collects the names, categories and values of all properties of an object and its parts.
void CollectKeys(const TPublisher& object, std::set<std::string>& keys) {
  for (const TPublishedProperty* const property : object.Published().All()) {
    keys.insert(property->Name);
    keys.insert(property->Members.begin(), property->Members.end());
    if (property->Category && *property->Category) keys.insert(property->Category);
    if (property->Kind != TTypeKind::tkClass) continue;
    const auto* const part = property->Get(object).value<TPublisher*>();
    if (part && !QString(property->TypeName).contains(QRegularExpression("(Pen|Brush|Font)$")))
      CollectKeys(*part, keys);
  }
}

TEST_F(InspectorWindow, ShowsNoRawKeyInAnyLanguage) {
  std::set<std::string> keys;
  CollectKeys(TLayoutPublisher(Document.LayoutProperties()), keys);
  for (const QString& name : TZWDeRegister::ShapeNames())
    CollectKeys(*TZWDeRegister::FindShape(name)->Create(), keys);
  const QRegularExpression plainWord("^[A-Z][a-z]*$");
  for (const QString language : {"de_DE", "en_US"}) {
    UseLanguage(language);
    std::string missing;
    for (const std::string& key : keys) {
      const bool isEnglish = language == "en_US" && plainWord.match(key.c_str()).hasMatch();
      // gettext returns its argument itself when there is no translation.
      if (!isEnglish && gettext(key.c_str()) == key.c_str()) missing += key + ' ';
    }
    EXPECT_EQ(missing, "") << language.toStdString();
  }
}

}  // namespace
}  // namespace orv::testing
