#include <QFile>

#include "container/engine/label/label_file.h"
#include "model/testing/document_fixture.h"
#include "model/testing/full_label.h"

namespace orv::testing {
namespace {

using enum TzelLayoutObject;

class DataTest : public DocumentTest {
 protected:
  // Returns the contents of the two linked texts on each label of a run.
  static QString Print(TzelObjectsDB& document, int firstRecord, int labels) {
    QStringList shown;
    const auto texts = document.WidgetList().GetList<TzelPackage>(
        [](const TzelPackage& text) { return text.GetLayer()->Name() == "Layer2"; });
    document.PrepareForPrinting(firstRecord);
    for (int label = 0; label < labels; ++label) {
      if (label > 0) document.ComputeNextValue(-1, 1, label, 0);
      for (const TzelPackage* const text : texts) shown += text->GetText();
    }
    document.AfterPrinting();
    return shown.join(' ');
  }
};

TEST_F(DataTest, EveryKindOfObjectIsMadeAndNamed) {
  QStringList made;
  for (int kind = 0; kind <= static_cast<int>(zelPackage); ++kind) {
    const TZWDeShapeBase* const shape = Document.AddObject(static_cast<TzelLayoutObject>(kind));
    made += shape ? shape->Name() : "-";
  }
  EXPECT_EQ(made.join(','),
            "Layer2,Text1,Image1,-,Ruvo1,,Arc1,Circle1,Ellipse1,Rectangle1,FreeLine1,Polygon1,"
            "Polyline1,Counter1,DateTime1,Formula1,-,-,Prompt1,-");
}

TEST_F(DataTest, NewTextsSpeakTheLanguageOfTheirCountryOrOfTheProgram) {
  const QByteArray before = qgetenv("LANGUAGE");
  qputenv("LANGUAGE", "de_DE");
  EXPECT_EQ(Document.GetDefaultLanguage(), "de_DE");
  Document.LayoutProperties().SetLayoutCountry(TzelLayoutCountry::zellyCountryFR);
  EXPECT_EQ(Document.GetDefaultLanguage(), "fr_FR");
  qputenv("LANGUAGE", before);
}

TEST_F(DataTest, ALoadedLabelAndACopyPrintTheSameValues) {
  FillLabel(Document, Folder.Path());
  const auto loaded = Reload();
  TzelObjectsDB copy;
  copy.Assign(Document, false);
  for (TzelObjectsDB* const document : {&Document, loaded.get(), &copy}) {
    EXPECT_EQ(Print(*document, 2, 2), "Nut 0sample008 Screw 1sample009");
    EXPECT_NE(document->WidgetList().Find<TzelPrompt>()->CompoundPromptItem(), nullptr);
    EXPECT_EQ(document->Devices().Count(), 1);
  }
  EXPECT_EQ(Errors, QStringList());
}

TEST_F(DataTest, APromptsTextReachesTheQueryAndItsLastValue) {
  FillLabel(Document, Folder.Path());
  EXPECT_TRUE(Document.SetShapeTextByName("Prompt1", "Bolt", true));
  EXPECT_FALSE(Document.SetShapeTextByName("prompt1", "Nut", true));
  EXPECT_EQ(Document.WidgetList().Find<TzelPrompt>()->LastValue(), "Bolt");
  EXPECT_EQ(Print(Document, -1, 1), "Nut 0sample008");
}

TEST_F(DataTest, AMissingDatabaseIsReportedAndTheLabelKeepsItsLinks) {
  FillLabel(Document, Folder.Path());
  QFile::remove(PathOf("items.csv"));
  const auto loaded = Reload();
  ASSERT_FALSE(Errors.isEmpty());
  EXPECT_TRUE(Errors[0].startsWith("Error in database connection Items\r\n"));
  EXPECT_TRUE(XmlOf(*loaded->WidgetList().Find<TzelFormula>()).contains("<FieldName>Code<"));
}

TEST_F(DataTest, ListsThatWereEmptiedLeaveTheFile) {
  FillLabel(Document, Folder.Path());
  Reload();
  Document.GetDBConnections().Clear();
  Document.GetCompoundPrompts().Clear();
  EXPECT_TRUE(Document.IsModified());
  EXPECT_FALSE(Reload()->GetHasDBConnection());
  TzelSFS file;
  file.SetFilename(HostPath(Document.FileName()));
  file.LoadLayout();
  EXPECT_FALSE(file.DBConnections || file.CompoundPrompts);
}

TEST_F(DataTest, WidgetsAreListedByKindAndPromptsByWhoAsks) {
  FillLabel(Document, Folder.Path());
  const TWidgetList& widgets = Document.WidgetList();
  TzelPrompt* const onDevice = widgets.Find<TzelPrompt>();
  auto& onForm = Add<TzelPrompt>();
  onForm.SetPromptUse(TzelPromptUse::zelpuFormular);
  Add<TzelPrompt>().SetActive(false);
  EXPECT_EQ(widgets.GetPromptList(), (std::vector{onDevice, &onForm}));
  EXPECT_EQ(widgets.GetDevicePromptList(), std::vector{onDevice});
  onForm.SetActive(false);
  EXPECT_FALSE(widgets.HasFormularPrompt());

  EXPECT_EQ(Document.AddVariable(&kSampleVariable), widgets.GetVariableList().front());
  EXPECT_NE(widgets.FindFormulaOperation(*TzelRegisterOperation::FindOperation("Concat")), nullptr);
  EXPECT_EQ(widgets.FindFormulaOperation(*TzelRegisterOperation::FindOperation("Left")), nullptr);
}

TEST_F(DataTest, AVariableOfAnUnknownKindIsReportedAndLeftOut) {
  FillLabel(Document, Folder.Path());
  TzelRegisterVariables::Clear();
  EXPECT_TRUE(Reload()->WidgetList().GetVariableList().empty());
  EXPECT_EQ(Errors.size(), 1);
  Document.GetActiveLayer()->Add(TzelVariable::kClass.Create());
  EXPECT_EQ(Document.WidgetList().GetVariableList().size(), 1);
}

TEST_F(DataTest, ALabelTellsNothingWhileItIsDestroyed) {
  auto label = std::make_unique<TzelObjectsDB>();
  label->GetDBConnections().Add();
  int changes = 0;
  label->GetDBConnections().OnChange = [&] { ++changes; };
  label.reset();
  EXPECT_EQ(changes, 0);
}

}  // namespace
}  // namespace orv::testing
