// Tests which article a label prints when its data changes or becomes unreadable between opening
// and printing.
#include <QRegularExpression>
#include <csignal>

#include "common/testing/dialog_driver.h"
#include "drawing/shapes/registry/shape_registry.h"
#include "host/printing/data_questions.h"
#include "model/document/database/testing/sample_databases.h"
#include "model/document/prompts/prompt.h"
#include "model/objects/barcodes/object/barcode.h"
#include "plugins/output/testing/native_fixture.h"
#include "plugins/output/testing/pages.h"
#include "testing/test_printer.h"

namespace orv::testing {
namespace {

using enum TDatabaseKind;

constexpr char kOneArticle[] = "SELECT * FROM %1 WHERE code = :Article";
constexpr char kAllArticles[] = "SELECT * FROM %1";
// A list in which the prompt looks up its article.
constexpr char kLookup[] = "SELECT * FROM %1 ORDER BY code";
// An order of all articles but one.
constexpr char kOrder[] = "SELECT * FROM %1 WHERE code <> :Article ORDER BY code";

class Articles : public NativePrintingTest, public ::testing::WithParamInterface<TDatabaseKind> {
 public:
  // Writes the database. Each article has a code and a name.
  void Write(const QStringList& articles) {
    if (GetParam() == Csv)
      return WriteBytes(
          FDatabase.Path("items.csv"),
          (QStringList("code name") + articles).join('\n').replace(' ', ';').toUtf8());
    TDatabaseConnection database(TDatabaseConnection::TMode::ReadWrite);
    database.SetConnectionString(FDatabase.ConnectionString());
    database.Execute("DELETE FROM items");
    for (int id = 1; const QString& article : articles)
      database.Execute("INSERT INTO items (id, code, name) VALUES (?, ?, ?)",
                       {id++, article.section(' ', 0, 0), article.section(' ', 1)});
  }
  void TakeAway() {
    FIsAway = true;
    if (GetParam() == Csv)
      QFile::rename(FDatabase.Path("items.csv"), FDatabase.Path("away"));
    else
      FDatabase.SignalServer(SIGKILL);
  }
  void BringBack() {
    if (!std::exchange(FIsAway, false)) return;
    if (GetParam() == Csv)
      QFile::rename(FDatabase.Path("away"), FDatabase.Path("items.csv"));
    else
      FDatabase.StartServer();
  }
  void Enter(const QString& article) {
    Documents().ActiveDocument()->ObjectsDB().SetShapeTextByName("Article", article, true);
  }
  bool Export() { return BringUpToDate(Host.get(), Documents().ActiveDocument()->ObjectsDB()); }
  TzelDBConnections& Connections() {
    return Documents().ActiveDocument()->ObjectsDB().GetDBConnections();
  }

  // Returns the names on the printed labels, or the message that appears instead.
  QString Print(const TzelPrintQty& qty = {}) {
    TPrintCommand command{.ShowPrinterChoice = false, .PrtQty = &qty, .ShowPromptDialog = false};
    if (!FPrinter) {
      command.NativeDeviceIdx = 0;
    } else {
      Host->Services().RefreshGDIDevices();
      command.WinDeviceIdx = Host->Services().GetWinDevicesList().ExistDeviceName(FPrinter->Name());
    }
    const size_t jobs = Received().size();
    if (!Host->Services().DoPrint(command)) return "nothing";
    QStringList names;
    if (FPrinter) {
      for (const PrintedLabel& label : FPrinter->TakeLabels())
        names += QString::fromStdString(TPage{label.Dots}.Barcode("Code128"));
    } else if (Eventually([&] { return Received().size() > jobs; })) {
      static const QRegularExpression name("Pear|Plum|Kiwi|Fig");
      for (const auto& match : name.globalMatch(QString::fromStdString(Received().back())))
        names += match.captured();
    }
    return names.join(' ');
  }

 protected:
  Articles()
      : NativePrintingTest(
            {"QuillanCommKernel", "QuillanSpooler", "QuillanDriver", "WinPrintDriver"}) {}

  // Saves a label whose barcode shows the name of the article A1.
  QString SaveLabel(const char* query) {
    TzelDocument document;
    TzelObjectsDB& label = document.ObjectsDB();
    SetLabelSize(label, 60, 40);
    auto& article = AddShape<TzelPrompt>(label);
    article.SetName("Article");
    article.SetPromptUse(TzelPromptUse::zelpuFormular);
    article.SetDefaultText("A1");
    auto& barcode = dynamic_cast<TzelBarcode&>(
        *label.AddBarCodeObject(TZWDeRegister::FindShape("TzelBC_Code128")));
    Place(barcode, {5, 5, 50, 20});
    TzelDBConnection& connection = label.CreateDBConnectionObject();
    connection.SetConnectionString(FDatabase.ConnectionString());
    connection.SetLoginPrompt(false);
    connection.GetADOConnection().Agree();
    TzelDatasource& source = connection.Datasources().Add();
    source.SetSQLText(QString(query).arg(FDatabase.Table()));
    if (source.SQLText().contains(":Article")) source.DBParameters().Assign({{"Article", "A1"}});
    if (query == kLookup) {
      article.GetLookupDataLink().SetZelDatasource(&source);
      article.GetLookupDataLink().SetKeyField("code");
    }
    barcode.DataLink().SetZelDatasource(&source);
    barcode.DataLink().SetFieldName("name");
    connection.Connect(true);
    label.CheckForDependencies();
    label.GetDBConnections().CheckForDependencies();
    const QString fileName = FromHostPath(Root / "article.zel");
    EXPECT_TRUE(document.SaveAs(fileName));
    return fileName;
  }

  TSampleDatabase FDatabase{GetParam()};
  std::optional<TestPrinter> FPrinter;
  bool FIsAway = false;
};

TEST_P(Articles, TheRightOneIsPrinted) {
  const QStringList articles{"A10 Fig", "A1 Pear", "B2 Kiwi"};
  const QStringList changed{"A0 Fig", "A10 Fig", "A1 Plum", "B2 Kiwi"};
  const bool isFile = GetParam() == Csv;
  const struct {
    const char* What;
    const char* Query;
    bool OpensWithoutData;
    std::function<QString()> Print;
    QString Printed;
  } cases[] = {
      {"nothing happens", kOneArticle, false, [&] { return Print(); }, "Pear"},
      {"the article gets another name", kOneArticle, false,
       [&] {
         Write(changed);
         return Print();
       },
       "Plum"},
      {"its data is away for one print", kOneArticle, false,
       [&] {
         TakeAway();
         Enter("B2");
         TDialogAnswers answers;
         answers.Press("No");
         answers.Press("OK");
         const QString without = Print();
         BringBack();
         answers.Press("Yes");
         return without + ", " + Print();
       },
       "nothing, Kiwi"},
      {"it is exported while its data is away", kOneArticle, false,
       [&] {
         TakeAway();
         Enter("B2");
         TDialogAnswers answers;
         answers.Press("No");
         return Export() ? "exported" : "refused";
       },
       "refused"},
      {"its data is away when the label is opened", kOneArticle, true,
       [&] {
         TDialogAnswers answers;
         answers.Press("No");
         const QString saved = Print();
         BringBack();
         Write(changed);
         answers.Press("Yes");
         return saved + ", " + Print();
       },
       "Pear, Plum"},
      {"its file is gone", kAllArticles, false,
       [&] {
         Connections().SetRecNo(2);
         TakeAway();
         TDialogAnswers answers;
         if (isFile) answers.Press("No");
         const QString without = Print({.PrintDatabase = true});
         BringBack();
         Write(changed);
         if (isFile) answers.Press("OK");
         return without + ", " + Print();
       },
       isFile ? "Fig Pear Kiwi, Plum" : "Fig Pear Kiwi, Pear"},
      {"all are printed before", kAllArticles, false,
       [&] {
         Connections().SetRecNo(2);
         const QString all = Print({.PrintDatabase = true});
         return all + ", " + Print();
       },
       "Fig Pear Kiwi, Pear"},
      {"others come before it", kAllArticles, false,
       [&] {
         Connections().SetRecNo(2);
         Write(changed);
         TDialogAnswers answers;
         if (isFile) answers.Press("OK");
         return Print();
       },
       isFile ? "Plum" : "Pear"},
      {"its server is restarted", kOneArticle, false,
       [&] {
         TakeAway();
         BringBack();
         return Print();
       },
       "Pear"},
      {"its list is replaced", kAllArticles, false,
       [&] {
         Connections().SetRecNo(2);
         Write({"B2 Fig", "A1 Kiwi"});
         TDialogAnswers answers;
         if (isFile) answers.Press("Cancel");
         if (isFile) answers.Press("OK");
         const QString first = Print();
         const QString second = Print();
         return first + ", " + second + ", " + Print();
       },
       isFile ? "nothing, Kiwi, Kiwi" : "Pear, Pear, Pear"},
      {"its file has one record and is replaced", kAllArticles, false,
       [&] {
         Write({"A1 Pear"});
         Connections().GetActiveDatasource()->Requery();
         Write({"A10 Kiwi"});
         return Print();
       },
       isFile ? "Kiwi" : "Pear"},
      {"its order grows", kOrder, false,
       [&] {
         Connections().SetRecNo(2);
         Write({"A0 Plum", "A10 Fig", "B2 Kiwi"});
         const QString all = Print({.PrintDatabase = true});
         return all + ", " + Print();
       },
       "Plum Fig Kiwi, Kiwi"},
      {"a prompt finds it in a replaced list", kLookup, false,
       [&] {
         Enter("A1");
         Write({"A1 Plum", "B2 Pear", "C3 Fig"});
         return Print();
       },
       isFile ? "Plum" : "Pear"},
      {"it is entered while the list is away", kLookup, true,
       [&] {
         Enter("B2");
         Connections().GetItem(0).Datasources().GetItem(0).EntryChanged();
         TDialogAnswers answers;
         answers.Press("No");
         const QString without = Print();
         BringBack();
         answers.Press("Yes");
         return without + ", " + Print();
       },
       "nothing, Kiwi"},
      {"a counter selects it", kOneArticle, false,
       [&] {
         Write({"1 Pear", "2 Kiwi", "3 Plum", "4 Fig"});
         TzelObjectsDB& label = Documents().ActiveDocument()->ObjectsDB();
         label.ShapeByName("Article")->SetName("Former");
         TzelCounter& counter = AddCounter(label);
         counter.SetName("Article");
         TzelDBParameter& parameter =
             Connections().GetActiveDatasource()->DBParameters().GetItem(0);
         parameter.GetDataLink()->SetVariable(&counter);
         const QString first = Print({.Quantity = 2});
         TDialogAnswers answers;
         answers.Press("Cancel");
         const QString tooMany = Print({.Quantity = 3});
         return first + ", " + tooMany + ", " + Print({.Quantity = 2});
       },
       "Pear Kiwi, nothing, Plum Fig"},
      {"a prompt does not find it", kLookup, false,
       [&] {
         Enter("C3");
         TDialogAnswers answers;
         answers.Press("OK");
         const QString unknown = Print();
         Enter("B2");
         return unknown + ", " + Print();
       },
       "nothing, Kiwi"},
  };
  for (const bool isInstalled : {false, true}) {
    if (isInstalled) FPrinter.emplace("ORVT104300");
    for (const auto& c : cases) {
      SCOPED_TRACE(c.What);
      Write(articles);
      const QString label = SaveLabel(c.Query);
      if (c.OpensWithoutData) TakeAway();
      TzelDocument* const document = Documents().LoadDocument(label);
      ASSERT_TRUE(document);
      Documents().Register(*document, FHostMessages);
      EXPECT_EQ(c.Print(), c.Printed);
      BringBack();
      Documents().Unregister(*document, FHostMessages);
    }
  }
}

INSTANTIATE_TEST_SUITE_P(From, Articles, ::testing::Values(Csv, PostgreSQL, MariaDB),
                         ::testing::PrintToStringParamName());

}  // namespace
}  // namespace orv::testing
