// Saves, loads, undoes and damages a document with every kind of data widget.
#include <QDir>
#include <QRegularExpression>

#include "container/engine/label/label_file.h"
#include "drawing/testing/undo_walk.h"
#include "model/document/database/testing/sample_databases.h"
#include "model/document/prompts/compound_prompts.h"
#include "model/document/prompts/prompt.h"
#include "model/document/variables/variable.h"
#include "model/document/variables/variable_registry.h"
#include "model/document/widgets/counter.h"
#include "model/document/widgets/date_time.h"
#include "model/objects/printer_code/ruvo.h"
#include "model/testing/widget_fixture.h"

namespace orv::testing {
namespace {

using enum TzelOperationType;

constexpr TzelVariableItemClass kEmpty{"TEmpty", MakeVariableItem<TzelVariableItem>};

class EveryWidget : public WidgetTest {
 protected:
  EveryWidget() {
    TzelRegisterVariables::Register({this, "", "Empty", "", "", &kEmpty, &TzelVariable::kClass});
    Document.SetFormatSettings(TFormatSettings::FromLocale());
    Document.SavePreviewImage = false;
    TzelDatasource& items = AddItems();
    TzelCounter& counter = AddCounter();
    TzelPrompt& choice = AddPrompts(items);

    auto& date = Add<TzelDateTime>();
    date.SetDefaultFormat("yyyy");
    date.SetUseHostDateTime(true);
    date.WeekOffset().SetOffset(-2);
    date.YearOffset().SetEnabled(true);
    date.YearOffset().GetDataLink()->SetVariable(&counter);

    auto& formula = Add<TzelFormula>();
    LinkToField(LinkOf(AddStep(formula, optMultiplication, {"", 1.5}), 0), items, "price");
    AddStep(formula, optLen, {""}).SetActive(false);
    auto& join = AddStep(formula, optConcat, {"", "", "", "", " \r\n"});
    join.SetPrevArgPosition(1);
    LinkOf(join, 0).SetVariable(&choice);
    LinkOf(join, 2).SetVariable(&date);
    LinkOf(join, 3).SetVariable(Document.AddVariable(&kEmpty));
    Showing(formula).SetName("Shown");
    Add<TzelRuvo>().SetLines({"10 END"});
    Document.CheckForDependencies();
    Document.GetDBConnections().CheckForDependencies();
  }

  TzelDatasource& AddItems() {
    TzelDatasource& items =
        AddDatasource(sample.ConnectionString(), "SELECT * FROM items WHERE name <> :Prompt1");
    items.DBParameters().Assign({{"Prompt1", "none"}});
    items.SetSummary("All but one");
    items.DatasourceTemplate = QByteArray("\0\xFF", 2);
    TzelDBConnection& connection = items.DBConnection();
    connection.SetPassword(" <ü> ");
    connection.SetNameDelimiterEndChar({});
    connection.LabelStorage().SetTableName("labels");
    connection.LabelStorage().SetSendFonts(false);
    return items;
  }

  TzelCounter& AddCounter() {
    auto& counter = Add<TzelCounter>();
    counter.SetMaxValue(ULLONG_MAX);
    counter.SetCurrentValue(12);
    counter.SetStandaloneSave(true);
    counter.SetStandaloneFilename("SERIAL");
    WriteBytes(PathOf("serial.cpt"), "41");
    auto& kept = Add<TzelCounter>();
    kept.SetFilePath(PathOf("serial.cpt"));
    kept.SetSaveToFile(true);
    return counter;
  }

  TzelPrompt& AddPrompts(TzelDatasource& items) {
    auto& choice = Add<TzelPrompt>();
    choice.ChoiceList().SetStrings({"Pear", "红"});
    choice.SetPromptCase(TzelPromptCase::zelPromptCaseLower);
    choice.SetDisplayText("Fruit");
    auto& key = Add<TzelPrompt>();
    key.GetLookupDataLink().SetZelDatasource(&items);
    key.GetLookupDataLink().SetKeyField("code");
    key.GetLookupDataLink().SetSorted(true);
    TzelCompoundPromptItem& place = Document.GetCompoundPrompts().Add().Add();
    place.SetPromptID(key.ID());
    place.SetPrefix("Code");
    place.SetPrefixPosition(TzelCompoundPromptPrefixPosition::zelcpppTop);
    return choice;
  }

  const TSampleDatabase sample{TDatabaseKind::SQLite};
};

// Returns the saved entries that contain widgets, without the attributes of their root elements.
QStringList DataEntries(TzelObjectsDB& document) {
  TLabelEntries entries{.DBObjects = "", .DBConnections = "", .CompoundPrompts = ""};
  document.DoSave(entries);
  QStringList texts;
  for (const auto& entry : {entries.DBObjects, entries.DBConnections, entries.CompoundPrompts})
    texts << QString::fromStdString(*entry).remove(QRegularExpression("<zel[^>]*>"));
  return texts;
}

TEST_F(EveryWidget, IsTheSameAfterSavingAndLoading) {
  const auto loaded = Reload();
  EXPECT_THAT(Errors, ::testing::IsEmpty());
  EXPECT_EQ(DataEntries(*loaded), DataEntries(Document));
  EXPECT_EQ(Print(*loaded, Named<TSampleText>(*loaded, "Shown"), 2),
            Print(Document, Named<TSampleText>(Document, "Shown"), 2));
}

// Set the environment variable ORV_MUTATIONS for a longer run.
TEST_F(EveryWidget, SurvivesDamagedValuesAndWritesNoFile) {
  const int rounds = std::max(qEnvironmentVariableIntValue("ORV_MUTATIONS"), 300);
  TLabelEntries original{.DBObjects = "", .DBConnections = "", .CompoundPrompts = ""};
  Document.DoSave(original);
  // Exchanges values, so that links refer to wrong sources, or replaces them with extreme values.
  const QRegularExpression value("(?<=>)[^<]+(?=</)|(?<=ID=\")\\d+|(?<=Class=\")\\w+");
  QStringList values{"-1", "0", "2147483647", "-2147483648", "9223372036854775807", "1E308", ""};
  for (const auto& match : value.globalMatch(QString::fromStdString(*original.DBObjects)))
    values << match.captured();
  values.removeDuplicates();
  const QString before = QDir::currentPath();
  QDir::setCurrent(PathOf(""));
  std::mt19937 random(1);
  for (int round = 0; round < rounds; ++round) {
    TLabelEntries entries = original;
    for (auto* entry : {&entries.DBObjects, &entries.DBConnections, &entries.CompoundPrompts}) {
      QString text = QString::fromStdString(**entry);
      for (qsizetype changes = random() % (2 + text.size() / 500); changes > 0; --changes) {
        const auto match = value.match(text, random() % text.size());
        if (match.hasMatch())
          text.replace(match.capturedStart(), match.capturedLength(),
                       values[random() % values.size()]);
      }
      *entry = text.toStdString();
    }
    const auto loaded = NewDocument();
    loaded->DoLoad(entries);
    loaded->GetDBConnections().Connect(true);
    loaded->GetDBConnections().Next();
    DataEntries(*loaded);
  }
  QDir::setCurrent(before);
  EXPECT_EQ(QDir(PathOf("")).entryList(QDir::Files), QStringList("serial.cpt"));
  EXPECT_EQ(ReadBytes(PathOf("serial.cpt")), "41");
}

class UndoOfWidgets : public EveryWidget, public ::testing::WithParamInterface<int> {};

TEST_P(UndoOfWidgets, GivesBackEveryState) {
  // The walk gives counters random file names, so it must run in the temporary folder.
  const QString before = QDir::currentPath();
  QDir::setCurrent(PathOf(""));
  TZWDeEditor editor;
  Document.SetSurface(&editor);
  TUndoWalk walk(editor, GetParam());
  // Only dialogs change the offsets of dates and the lookup of prompts, and they do so by assigning
  // a whole copy.
  walk.Skipped = {"SecondOffset", "MinuteOffset", "HourOffset", "DayOffset",
                  "WeekOffset",   "MonthOffset",  "YearOffset", "LookupDataLink"};
  walk.Classes = {&TzelRuvo::kClass};
  for (const auto* widget :
       {&TzelCounter::kClass, &TzelPrompt::kClass, &TzelDateTime::kClass, &TzelFormula::kClass})
    walk.Makers.push_back(widget->Create);
  walk.Change<TzelPrompt>("text", [&](TzelPrompt& prompt) { prompt.SetText(walk.Word()); });
  walk.Change<TzelPrompt>("last", [&](TzelPrompt& prompt) { prompt.SetLastValue(walk.Word()); });
  walk.Change<TzelPrompt>("choice",
                          [&](TzelPrompt& prompt) { prompt.ChoiceList().Add(walk.Word()); });
  walk.Change<TzelDateTime>("offset", [&](TzelDateTime& date) {
    const auto copy = MakeShape<TzelDateTime>();
    copy->Assign2(date);
    copy->YearOffset().SetOffset(walk.Number(1, 9));
    copy->YearOffset().SetEnabled(walk.Flag());
    copy->YearOffset().GetDataLink()->SetVariable(Document.ShapeByName("Counter2"));
    date.Assign(*copy);
  });
  walk.Change<TzelFormula>("step", [&](TzelFormula& formula) {
    const auto copy = MakeShape<TzelFormula>();
    copy->AssignFormulaContruction(formula);
    if (walk.Flag()) copy->GetFormulaConstruction().Clear();
    for (auto& step : copy->GetFormulaConstruction().All()) step.SetActive(walk.Flag());
    if (walk.Flag())
      LinkOf(AddStep(*copy, optConcat, {walk.Word(), ""}), 1)
          .SetVariable(Document.ShapeByName("Prompt1"));
    formula.AssignFormulaContruction(*copy);
  });
  EXPECT_EQ(walk.Run(150), "");
  Document.SetSurface(nullptr);
  QDir::setCurrent(before);
}

INSTANTIATE_TEST_SUITE_P(Seeds, UndoOfWidgets, ::testing::Range(1, 9));

}  // namespace
}  // namespace orv::testing
