// Tests that a print without the prompts dialog, or an export, gives what the designer's prompt
// boxes show.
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
  enum class TList { None, Choices, Table, Query };

  ShownPrompts() {
    Start();
    Devices().New(TzelDeviceType::zeldtDirectPrinter, kPlainModel);
    FDriver.Meanwhile = [this](TzelDriverStream&, TzelPrintQty&) {
      FPrinted = Content();
      return kTranslated;
    };
  }

  TzelObjectsDB& Label() { return Documents().ActiveDocument()->ObjectsDB(); }
  TzelPrompt& Prompt() { return *Label().WidgetList().Find<TzelPrompt>(); }
  TzelText& Article() { return dynamic_cast<TzelText&>(*Label().ShapeByName("Name")); }
  QString Content() { return Prompt().GetSourceValue().toString() + ' ' + Article().GetText(); }

  // Opens a label with a prompt for an article, and a text that shows the article's name if the
  // prompt looks it up in a table. A query is run again for each print.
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
    if (list < TList::Table) return;
    TzelDBConnection& connection = label.CreateDBConnectionObject();
    connection.SetConnectionString(FDatabase.ConnectionString());
    connection.SetLoginPrompt(false);
    connection.GetADOConnection().Agree();
    if (list == TList::Query) connection.Datasources().Add().SetSQLText("SELECT 'to print all of'");
    TzelDatasource& source = connection.Datasources().Add();
    source.SetSQLText("SELECT * FROM items");
    if (list == TList::Query) {
      source.SetSQLText("SELECT * FROM items WHERE qty >= :Least");
      source.DBParameters().Assign({{"Least", 0}});
    }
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

  // Presses these buttons after the print dialog.
  QString Print(const QStringList& buttons = {}) {
    FPrinted = "nothing";
    Label().LayoutProperties().SetDontShowPromptDialog(true);
    TDialogAnswers answers;
    answers.Add([this](QDialog& dialog) {
      SelectRow(*dialog.findChild<QTreeWidget*>(), Devices().List()[0]->DeviceName());
      if (FWhileDialogIsOpen) std::exchange(FWhileDialogIsOpen, {})();
      dialog.accept();
    });
    for (const QString& button : buttons) answers.Press(button);
    Host->Action("actPrint").trigger();
    return FPrinted;
  }
  QString Export() {
    const TDialogAnswers answers;
    return BringUpToDate(Host.get(), Label()) ? Content() : "nothing";
  }

  const TSampleDatabase FDatabase{TDatabaseKind::SQLite};
  TSampleDriver& FDriver = Add<TSampleDriver>();
  TSampleSpooler& FSpooler = Add<TSampleSpooler>();
  QString FPrinted;
  std::function<void()> FWhileDialogIsOpen;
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
  for (const char* const way : {"print", "reopen", "export"}) {
    for (const auto& c : cases) {
      SCOPED_TRACE(std::string(way) + ": " + c.What);
      OpenLabel(c.List, c.TakesOthers);
      c.Use();
      if (way == std::string("reopen")) Reopen();
      EXPECT_EQ(way == std::string("export") ? Export() : Print(), c.Printed);
    }
  }
}

// Nobody chooses an entry for the printer's own prompts, so losing it does not stop the print.
TEST_F(ShownPrompts, NoOtherRecordIsPrintedUnaskedWhenAnEntryIsDeleted) {
  for (const bool printerAsks : {false, true}) {
    OpenLabel(TList::Query, false);
    Prompt().SetDefaultText("0815");
    if (printerAsks) Prompt().SetPromptUse(TzelPromptUse::zelpuStandAlone);
    TDatabaseConnection database(TDatabaseConnection::TMode::ReadWrite);
    database.SetConnectionString(FDatabase.ConnectionString());
    FWhileDialogIsOpen = [&] { database.Execute("DELETE FROM items WHERE code = '0815'"); };
    EXPECT_EQ(Print({printerAsks ? "Cancel" : "OK"}), "nothing");
    EXPECT_EQ(Print({"OK"}), printerAsks ? "0815 Pear" : "nothing");
    if (!printerAsks) Type("A-1");
    EXPECT_EQ(Print(), printerAsks ? "0815 Pear" : "A-1 Pear");
    database.Execute("INSERT INTO items (id, code, name, qty) VALUES (2, '0815', 'Plum', 1)");
  }
}

// Another value may have taken the entry off the list, and the label would show another record.
TEST_F(ShownPrompts, ADefaultTextThatAQueryLacksOnlyStopsAPrintThatNeedsItsRecord) {
  const auto query = [this] {
    return dynamic_cast<TzelDatasource*>(Prompt().GetLookupDataLink().zelDatasource());
  };
  const struct {
    const char* What;
    std::function<void()> Use;
    QString Printed;
    QStringList Buttons;
  } cases[] = {{"needed", [] {}, "nothing"},
               {"no default text", [&] { Prompt().SetDefaultText(""); }, " Äpfel"},
               {"another prompt selects the record",
                [&] {
                  auto& name =
                      dynamic_cast<TzelPrompt&>(*Label().AddObject(TzelLayoutObject::zelPrompt));
                  name.GetLookupDataLink().SetZelDatasource(query());
                  name.GetLookupDataLink().SetKeyField("name");
                  name.SetText("Pear");
                },
                "4711 Pear"},
               {"no field of the table", [&] { Article().GetDataLink()->SetVariable(&Prompt()); },
                "4711 4711"},
               {"no record",
                [&] {
                  query()->DBParameters().Assign({{"Least", 100}});
                  query()->Requery();
                },
                "4711 ",
                {"Print all the same"}}};
  for (const auto& c : cases) {
    SCOPED_TRACE(c.What);
    OpenLabel(TList::Query, false);
    Prompt().SetDefaultText("4711");
    c.Use();
    EXPECT_EQ(Print(c.Buttons), c.Printed);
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
