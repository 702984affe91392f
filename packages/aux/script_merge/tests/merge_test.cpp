// Uses the library as an integrator does.
#include <gmock/gmock.h>

#include <fstream>
#include <random>
#include <thread>

#include "barcode/testing/symbol_reader.h"
#include "base/safe_file.h"
#include "drawing/editor/editor.h"
#include "model/testing/document_fixture.h"
#include "packages/aux/script_merge/tests/integrator.h"

namespace orv::testing {
namespace {

using ::testing::ElementsAre;
using ::testing::IsEmpty;
using namespace std::chrono_literals;

// This script gives the same label whether a parser extracts its statements or an interpreter runs
// it.
const QString kPlate = R"(Serial = "none"
Sub Main
  ZEL.Rectangle(3, 1, 1, 58, 28)
  ZEL.Text(3, 4, 4, Serial, "Arial", 5, 0, 400)
  ZEL.DataMatrix(7, 54, 25, Serial, 0.8)
End Sub)";

QImage Render(TzelObjectsDB& label) {
  constexpr double kZoom = 4;
  QImage image(
      QSizeF(label.GetBounds().Width() * kZoom, label.GetBounds().Height() * kZoom).toSize(),
      QImage::Format_Grayscale8);
  image.fill(Qt::white);
  QPainter canvas(&image);
  for (const ShapePtr& shape : label.GetLayer(0)->Items())
    shape->Paint(canvas, 0, 0, kZoom, 0, nullptr);
  return image;
}

std::string ReadDataMatrix(const QImage& image) {
  barq::testing::SymbolImage symbol(image.width(), image.height());
  for (int y = 0; y < image.height(); ++y)
    std::copy_n(image.constScanLine(y), image.width(), symbol.Pixels() + y * image.width());
  const auto read = barq::testing::ReadWithDmtx(symbol);
  return read ? read->Text : "(unreadable)";
}

class MergeTest : public DocumentTest {
 protected:
  MergeTest() {
    create_directory(Folder / "scripts");
    base::WriteFileSafely(Folder / "scripts/plate.bas", kPlate.toStdString());
    Merge.ScriptPath = PathOf("scripts");
    Merge.OnError = Script.OnError = [this](const QString& message, auto...) { Errors += message; };
    Script.SetDocument(&Label);
  }

  bool Open(const std::string& jobs) {
    base::WriteFileSafely(Folder / "jobs.xml", "<Jobs>" + jobs + "</Jobs>");
    const bool isOpen = Merge.Open(PathOf("jobs.xml"));
    Merge.First();
    return isOpen;
  }

  TRecordMerge Merge;
  TzelDocument Label;
  TDrawingScript Script;
};

TEST_F(MergeTest, EachRecordBecomesALabelThatIsSavedAndScans) {
  ASSERT_TRUE(
      Open("<Job script='plate'><Serial>A-1</Serial></Job><Job "
           "script='plate.bas'><Serial>B-22</Serial></Job>"));
  std::vector<std::string> read;
  for (; !Merge.Eof(); Merge.Next()) {
    TzelDocument label;
    ASSERT_TRUE(Merge.GetZelObjectsDB(label));
    ASSERT_TRUE(label.SaveAs(PathOf("plate.zel")));
    Document.SetFileName(PathOf("plate.zel"));
    ASSERT_EQ(Document.Load(), kLoaded);
    EXPECT_EQ(Document.LayoutProperties().PageHeight(), 33);
    read.push_back(ReadDataMatrix(Render(Document)));
  }
  EXPECT_THAT(read, ElementsAre("A-1", "B-22"));
}

TEST_F(MergeTest, BothWaysGiveTheSameLabel) {
  Open("<Job script='plate'><Serial>4711</Serial></Job>");
  TzelDocument picked;
  Merge.GetZelObjectsDB(picked);

  QStringList script = ScriptLines(kPlate);
  Script.SetInputScript(&script);
  Script.SetScriptValues(TParsed("<Job><Serial>4711</Serial></Job>"));
  Label.ObjectsDB().LayoutProperties().Assign2(picked.ObjectsDB().LayoutProperties());
  Script.Translate(script);
  EXPECT_THAT(Errors, IsEmpty());
  EXPECT_EQ(Label.ObjectsDB().GetObjectDBCount(), 3);
  EXPECT_EQ(Render(Label.ObjectsDB()), Render(picked.ObjectsDB()));
}

TEST_F(MergeTest, AMissingEmptyOrOutlyingScriptFailsAlsoWithoutAHandler) {
  base::WriteFileSafely(Folder / "outside.bas", kPlate.toStdString());
  Open("<Job script='missing'/><Job script='x/../../outside'/>");
  Merge.OnError = nullptr;
  for (; !Merge.Eof(); Merge.Next()) EXPECT_FALSE(Merge.GetZelObjectsDB(Label));
  Merge.LoadScriptFromFile = false;
  EXPECT_FALSE(Merge.GetZelObjectsDB(Label));
}

TEST_F(MergeTest, ARecordCanBeTranslatedTwice) {
  Open("<Job><Script>" + kPlate.toStdString() + "</Script></Job>");
  Merge.LoadScriptFromFile = false;
  EXPECT_TRUE(Merge.GetZelObjectsDB(Label) && Merge.GetZelObjectsDB(Label));
  EXPECT_EQ(Label.ObjectsDB().GetObjectDBCount(), 6);
}

TEST_F(MergeTest, AnEmptyFileStaysAtItsEndAndABrokenOneIsReported) {
  EXPECT_TRUE(Open(""));
  EXPECT_TRUE(Merge.Eof());
  EXPECT_EQ(Merge.ScriptName(), "None");

  base::WriteFileSafely(Folder / "jobs.xml", "<Jobs><Job></Jobs>");
  last_write_time(Folder / "jobs.xml", std::filesystem::file_time_type::clock::now() - 1min);
  EXPECT_FALSE(Merge.Open(PathOf("jobs.xml")));
  EXPECT_THAT(Errors, ElementsAre("Start-end tags mismatch"));
}

TEST_F(MergeTest, WaitsForAFileThatIsStillWritten) {
  std::ofstream file(Folder / "jobs.xml");
  file << "<Jobs><Job/><Job" << std::flush;
  const std::jthread writer([&] {
    std::this_thread::sleep_for(150ms);
    file << "/></Jobs>" << std::flush;
  });
  EXPECT_TRUE(Merge.Open(PathOf("jobs.xml")));
  EXPECT_EQ(Merge.GetCount(), 2);
  EXPECT_THAT(Errors, IsEmpty());
}

TEST_F(MergeTest, RepairsThreeSyntaxErrorsAndReportsTheRest) {
  QStringList script{"Sub Foo(a, b) : End Sub",
                     "Sub Main",
                     "  Foo(\"a (\", Len(\"b\")",
                     "x = 1 y",
                     "Foo(1, 2)",
                     "End Sub"};
  Script.Translate(script);
  EXPECT_THAT(script.mid(2),
              ElementsAre("  CALL Foo(\"a (\", Len(\"b\"))", "CALL Foo(1, 2)", "End Sub"));
  EXPECT_FALSE(Script.TranslationError());

  Script.Translate("Sub Main\nIf\nEnd Sub");
  EXPECT_THROW(Script.Translate("Sub Main\n Err.Raise 1025\nEnd Sub"), EawScriptError);
  EXPECT_TRUE(Script.TranslationError());
  EXPECT_THAT(Errors,
              ElementsAre("VBScript error in 2,2: If", "VBScript error in 2,1:  Err.Raise 1025"));
}

TEST_F(MergeTest, AValueNeverBecomesCodeAndIsReplacedWhole) {
  QStringList script{
      "Name = \"old\" ' note",     "Size=\"1\"",      "Count = 3",
      "x = Len(\"Name=\") & \"\"", "Open = \"no end",
  };
  QStringList missing;
  Script.OnVarNotFound = [&](const QString& name) { missing += name; };
  Script.SetInputScript(&script);
  const QString hostile = "a\" : Err.Raise 5 : x = \"\nb\" & ChrW(10) & \"";
  for (int i = 0; i < 2; ++i)
    Script.SetScriptValues(
        TParsed("<Job><Name>" + hostile.toHtmlEscaped() + "</Name><Open>1</Open></Job>"));
  EXPECT_THAT(script.mid(1), ElementsAre("Size=\"1\"", "Count = 3", "x = Len(\"Name=\") & \"\"",
                                         "Open = \"no end"));
  EXPECT_THAT(missing, ElementsAre("Size", "Size"));

  Script.Translate(script[0] + "\nSub Main : Text 1, 0, 0, Name, \"Arial\", 3, 0, 0 : End Sub");
  EXPECT_EQ(Label.ObjectsDB().GetLayer(0)->GetItem(0)->GetText(), hostile);
  Script.SetScriptValues(TParsed("<Job><Name>new</Name></Job>"));
  EXPECT_EQ(script[0], "Name = \"new\" ' note");
}

TEST_F(MergeTest, DamagedScriptsEndAndLeaveTheEditorFree) {
  TZWDeEditor editor;
  std::mt19937 random(1);
  Merge.LoadScriptFromFile = false;
  for (int round = 0; round < 200; ++round) {
    QString damaged = kPlate;
    for (int n = 0; n < 3; ++n)
      damaged[random() % damaged.size()] = QChar(u"(),\"' \n9.e-"[random() % 11]);
    TzelDocument label;
    label.ObjectsDB().CreateNewLayer();
    label.ObjectsDB().SetSurface(&editor);
    Open("<Job><Script>" + damaged.toStdString() + "</Script></Job>");
    Errors.clear();
    const bool isTranslated = Merge.GetZelObjectsDB(label);
    EXPECT_EQ(isTranslated, Errors.isEmpty());
    Errors.clear();
    Script.SetDocument(&label);
    try {
      Script.Translate(damaged);
    } catch (const EawScriptError&) {
    }
    EXPECT_EQ(Script.TranslationError(), !Errors.isEmpty());
    ASSERT_FALSE(editor.InUpdate());
    editor.ClearUndo();
    label.ObjectsDB().AddObject(TzelLayoutObject::zelRectangle);
    ASSERT_TRUE(editor.CanUndo());
  }
}

}  // namespace
}  // namespace orv::testing
