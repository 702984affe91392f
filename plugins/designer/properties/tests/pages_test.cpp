// Opens each properties page of each kind of object, and all dialogs that can be opened from there,
// in both languages.
#include <QListWidget>

#include "common/testing/dialog_driver.h"
#include "drawing/controls/inspector/inspector.h"
#include "model/objects/barcodes/types/barcode_registry.h"
#include "model/testing/full_label.h"
#include "packages/framework/testing/window_review.h"
#include "plugins/designer/properties/defaults/default_properties_dialog.h"
#include "plugins/designer/properties/tests/dialog_fixture.h"
#include "plugins/designer/tests/designer_fixture.h"

namespace orv::testing {
namespace {

class PropertyPages : public DesignerTest, public ::testing::WithParamInterface<const char*> {
 protected:
  PropertyPages() {
    UseLanguage(Settings->Language = GetParam());
    Settings->ExpertMode = true;
    auto& services = Host->Services();
    services.RegisterDataSourceWizard(*Plugin, {});
    services.RegisterCompoundPrompts(*Plugin, {});
    services.RegisterImageGallery(*Plugin, {});
    services.RegisterKeyWordWizard(*Plugin, {});
    services.RegisterSymbologyWizard(*Plugin, {"Code128"}, {});
    NewLabel();
    AddItemsDatasource(Document(), Folder.Path()).SetDatasourceName("Articles");
  }
  ~PropertyPages() override { UseLanguage("en_US"); }

  TzelObjectsDB& Document() { return Frame().Document().ObjectsDB(); }

  TZWDeShapeBase& Put(const QString& className) {
    ShapePtr made = MakeObject(className, 0);
    if (className == "TzelPackPackage") {
      made = MakeShape<TzelPackPackage>();
      AsContainer(*made)->Add(MakeObject("TzelRectangle", 0));
    }
    TZWDeShapeBase& object = *made;
    Document().GetActiveLayer()->Add(std::move(made));
    return object;
  }

  void Visit(TZWDeShapeBase& object, TSDPageSelect page, const TDialogUse& use) {
    UseDialog(
        [&] { ShowShapeDlg(&Frame(), Frame().Editor(), Document(), &object, page, {}, true); },
        use);
  }
  void VisitPages(const QString& name, TZWDeShapeBase& object) {
    Visit(object, sdpsGeneral, [&](QDialog& dialog) { LookAtPages(name, dialog); });
  }
  static void Open(const QString& name, const std::function<void()>& open) {
    UseDialog(open, [&](QDialog& dialog) { LookAtPages(name, dialog); });
  }
};

TEST_P(PropertyPages, FitASmallScreenAndCutNoText) {
  for (const char* const kind :
       {"TzelText", "TzelPicture", "TzelRectangle", "TzelEllipse", "TzelCircle", "TzelArc",
        "TzelPolyLine", "TzelPolyBezier", "TzelPolygon", "TzelPackPackage", "TzelDateTime",
        "TzelCounter", "TzelFormula", "TzelPrompt"})
    VisitPages(kind, Put(kind));
  Visit(Put("TzelBC_Code128"), sdpsBarcode, [](QDialog& dialog) {
    auto& tree = *dialog.findChild<QTreeView*>("vtBCList");
    for (const TRegisterBarcodeInfosRec& symbology : TzelRegisterBarcode::GetEnumerator()) {
      tree.setCurrentIndex(RowOf(tree, symbology.BarcodeDispName));
      LookAt(symbology.BCShapeClass->Name, dialog);
    }
  });
  Document().LayoutProperties().SetMeasuringUnit(TzelMeasuringUnit::zelmuINCH);
  for (const char* const kind : {"TzelText", "TzelBC_Code128", "TzelRectangle"})
    VisitPages(kind + QString("_inch"), Put(kind));
}

TEST_P(PropertyPages, OpenDialogsThatCutNoText) {
  Visit(Put("TzelText"), sdpsGeneral, [](QDialog& dialog) {
    Open("mask", [&] { Labelled(dialog, Tr("Mask")).findChild<QToolButton*>()->click(); });
    dialog.findChild<QTabWidget*>()->setCurrentIndex(int(TDialogPage::Text));
    Enter(Labelled(dialog, Tr("Negative")), true);
    Open("frame", [&] { Press(dialog, "Frame"); });
  });
  Visit(Put("TzelBC_Code128"), sdpsBarcode, [](QDialog& dialog) {
    auto& options =
        dynamic_cast<TzelInspector&>(*dialog.findChild<QTreeView*>("zelBarcodeInspector"));
    Open("verifier", [&] { options.EditNode(options.FindNode("Verifier")); });
  });
  Visit(Put("TzelDateTime"), sdpsDateTime,
        [](QDialog& dialog) { Open("sources", [&] { Press(dialog, "Link to datasource"); }); });
  Visit(Put("TzelCounter"), sdpsCounter, [](QDialog& dialog) {
    Enter(Labelled(dialog, Tr("SaveToFile")), true);
    Open("unnamed", [&] { dialog.accept(); });
    for (const TzelButtonEdit* const file : dialog.findChildren<TzelButtonEdit*>())
      if (file->isVisible()) Open("file", [&] { file->findChild<QToolButton*>()->click(); });
  });
  Visit(Put("TzelPrompt"), sdpsPrompt, [](QDialog& dialog) {
    Open("input", [&] { Press(dialog, "InputMask"); });
    Enter(Labelled(dialog, Tr("PromptUse")), int(TzelPromptUse::zelpuFormular));
    UseDialog([&] { Press(dialog, "ChoiceList"); },
              [](QDialog& choices) {
                LookAt("choices", choices);
                Press(choices, "Dataset");
                LookAt("lookup", choices);
              });
  });
  TZWDeLayer& layer = *Document().GetActiveLayer();
  Open("defaults",
       [&] { ShowObjectsDefaultsProperties(&Frame(), layer, layer.ObjectsDefaultProperties()); });
}

INSTANTIATE_TEST_SUITE_P(In, PropertyPages, ::testing::Values("en_US", "de_DE"));

}  // namespace
}  // namespace orv::testing
