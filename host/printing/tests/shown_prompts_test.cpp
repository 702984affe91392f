// Tests that a print without the prompts dialog gives what the designer's prompt boxes show.
#include <QFile>
#include <QLineEdit>

#include "common/testing/dialog_driver.h"
#include "host/printing/data_questions.h"
#include "host/tests/sample_plugins.h"
#include "model/devices/testing/devices_fixture.h"
#include "model/document/database/testing/sample_databases.h"
#include "model/document/datasources/connections.h"
#include "model/document/prompts/prompt.h"
#include "model/objects/text/text.h"
#include "packages/aux/core/prompts/prompt_group.h"

namespace orv::testing {
namespace {

class ShownPrompts : public HostWithLabelsTest {
 protected:
  enum class TList { None, Choices, Table };

  ShownPrompts() {
    Start();
    Devices().New(TzelDeviceType::zeldtDirectPrinter, kPlainModel);
    FDriver.Meanwhile = [this](TzelDriverStream&, TzelPrintQty&) {
      FPrinted = Prompt().GetSourceValue().toString() + ' ' + Article().GetText();
      return kTranslated;
    };
  }

  TzelObjectsDB& Label() { return Documents().ActiveDocument()->ObjectsDB(); }
  TzelPrompt& Prompt() { return *Label().WidgetList().Find<TzelPrompt>(); }
  TzelText& Article() { return dynamic_cast<TzelText&>(*Label().ShapeByName("Name")); }

  // Opens a label with a prompt for an article, and a text that shows the article's name if the
  // prompt looks it up in a table.
  void OpenLabel(TList list, bool takesOthers) {
    TzelObjectsDB& label = Documents().NewDocument().ObjectsDB();
    auto& prompt = dynamic_cast<TzelPrompt&>(*label.AddObject(TzelLayoutObject::zelPrompt));
    prompt.SetPromptUse(TzelPromptUse::zelpuFormular);
    prompt.SetDefaultText("007");
    prompt.SetEditList(takesOthers);
    if (list == TList::Choices) prompt.ChoiceList().SetStrings({"007", "0815", "A-1"});
    TZWDeShapeBase* const name = label.AddObject(TzelLayoutObject::zelText);
    name->SetName("Name");
    name->SetText("");
    if (list != TList::Table) return;
    TzelDBConnection& connection = label.CreateDBConnectionObject();
    connection.SetConnectionString(FDatabase.ConnectionString());
    connection.SetLoginPrompt(false);
    connection.GetADOConnection().Agree();
    TzelDatasource& source = connection.Datasources().Add();
    source.SetSQLText("SELECT * FROM items");
    connection.Connect(true);
    prompt.GetLookupDataLink().SetZelDatasource(&source);
    prompt.GetLookupDataLink().SetKeyField("code");
    Article().GetDataLink()->SetZelDatasource(&source);
    Article().GetDataLink()->SetFieldName("name");
  }
  void Reopen() {
    // The program would not load a file again that is still open.
    const QString copy = PathOf(QString::number(Documents().Items().size()) + ".zel");
    EXPECT_TRUE(Documents().ActiveDocument()->SaveAs(PathOf("a.zel")));
    EXPECT_TRUE(QFile::copy(PathOf("a.zel"), copy));
    EXPECT_TRUE(Documents().LoadDocument(copy));
  }

  void Type(const QString& text) {
    TPromptListView view;
    TzelPromptGroupItem group(view);
    group.SetObjectsDB(&Label());
    TPromptInput& input = *group.Add(MakePromptBox(Prompt())).Edit();
    if (input.LineEdit()) input.LineEdit()->selectAll();
    QTest::keyClick(&input.Control(), Qt::Key_Backspace);
    QTest::keyClicks(&input.Control(), text);
    QTest::keyClick(&input.Control(), Qt::Key_Return);
  }

  QString Print() {
    FPrinted = "nothing";
    Label().LayoutProperties().SetDontShowPromptDialog(true);
    TDialogAnswers answers;
    answers.Add([this](QDialog& dialog) {
      SelectRow(*dialog.findChild<QTreeWidget*>(), Devices().List()[0]->DeviceName());
      dialog.accept();
    });
    Host->Action("actPrint").trigger();
    return FPrinted;
  }

  const TSampleDatabase FDatabase{TDatabaseKind::SQLite};
  TSampleDriver& FDriver = Add<TSampleDriver>();
  TSampleSpooler& FSpooler = Add<TSampleSpooler>();
  QString FPrinted;
};

TEST_F(ShownPrompts, ArePrintedOrRefused) {
  using enum TList;
  const struct {
    const char* What;
    TList List;
    bool TakesOthers;
    std::function<void()> Use;
    QString Printed;
  } cases[] = {
      {"choice", Choices, false, [&] { Type("0815"); }, "0815 "},
      {"unknown word", Choices, false, [&] { Type("4711"); }, "nothing"},
      {"other word", Choices, true, [&] { Type("4711"); }, "4711 "},
      {"choice that cannot be emptied", Choices, false, [&] { Type("0815"), Type(""); }, "0815 "},
      {"emptied field", None, false, [&] { Type("4711"), Type(""); }, "007 "},
      {"article", Table, false, [&] { Type("A-1"); }, "A-1 Pear"},
      {"unknown article", Table, false, [&] { Type("4711"); }, "nothing"},
      {"other article", Table, true, [&] { Type("4711"); }, "nothing"},
      {"unknown article that the printer asks for", Table, false,
       [&] { Type("4711"), Prompt().SetPromptUse(TzelPromptUse::zelpuStandAlone); }, "4711 Äpfel"},
      {"article that cannot be emptied", Table, false, [&] { Type("A-1"), Type(""); }, "A-1 Pear"},
      {"emptied free article", Table, true, [&] { Type("A-1"), Type(""); }, "007 Äpfel"},
      {"the same without a default text", Table, true,
       [&] { Prompt().SetDefaultText(""), Type("A-1"), Type(""); }, "nothing"},
      {"default text after a value", Table, false,
       [&] { Type("0815"), Prompt().SetDefaultText("A-1"); }, "A-1 Pear"},
      {"default text that is no choice", Choices, false, [&] { Prompt().SetDefaultText("4711"); },
       "007 "},
      {"display text without a value", None, false,
       [&] { Prompt().SetDefaultText(""), Prompt().SetDisplayText("Article"); }, " "}};
  for (const bool isReopened : {false, true}) {
    for (const auto& c : cases) {
      SCOPED_TRACE(c.What);
      OpenLabel(c.List, c.TakesOthers);
      c.Use();
      if (isReopened) Reopen();
      EXPECT_EQ(Print(), c.Printed);
      const TDialogAnswers answers;
      EXPECT_EQ(BringUpToDate(Host.get(), Label()), c.Printed != "nothing") << "exported";
    }
  }
}

TEST_F(ShownPrompts, GiveWayToThePlugInThatPrints) {
  OpenLabel(TList::None, false);
  Type("0815");
  Label().SetShapeTextByName(Prompt().Name(), "4711", false);
  const TzelPrintQty qty;
  Host->Services().DoPrint({.ShowPrinterChoice = false,
                            .NativeDeviceIdx = 0,
                            .PrtQty = &qty,
                            .ShowPromptDialog = false});
  EXPECT_EQ(FPrinted, "4711 ");
}

}  // namespace
}  // namespace orv::testing
