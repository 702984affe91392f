#include "model/document/widgets/counter.h"

#include <sys/stat.h>

#include "drawing/editor/editor.h"
#include "model/base/errors.h"
#include "model/document/database/testing/sample_databases.h"
#include "model/testing/widget_fixture.h"

namespace orv::testing {
namespace {

using enum TzelNumberBase;
using ::testing::ElementsAre;

class Counter : public WidgetTest {
 protected:
  void KeepInFile() {
    counter.SetFilePath(file);
    counter.SetSaveToFile(true);
  }
  QStringList Print(int labels) { return WidgetTest::Print(Document, text, labels); }

  const QString file = PathOf("serial.cpt");
  TzelCounter& counter = Add<TzelCounter>();
  TSampleText& text = Showing(counter);
};

TEST_F(Counter, DerivesItsValueFromThePlaceInTheRun) {
  struct {
    qulonglong Min, Max, Start;
    int Increment, Freq, Made;
    qulonglong Value;
  } const cases[] = {
      {0, 999999, 5, 1, 1, 3, 8},
      {0, 999999, 5, 1, 3, 2, 5},
      {0, 999999, 5, 1, 3, 6, 7},
      {0, 999999, 5, 1, 0, 2, 7},
      {0, 999999, 5, 1, 1, 999999, 5},
      {0, 9, 8, 3, 1, 1, 1},
      {0, 9, 8, 10, 1, 1, 8},
      {5, 9, 9, 1, 1, 2, 1},
      {0, 99, 0, -1, 1, 1, 99},
      {5, 9, 6, -1, 1, 2, 9},
      {5, 9, 6, -1, 1, 11, 5},
      {0, 0, 0, 1, 1, 7, 7},
      {0, 999999999999999999, 0, 9999, 1, 500000, 4999500000},
      {0, ULLONG_MAX, ULLONG_MAX, 1, 1, 1, 0},
  };
  for (const auto& c : cases) {
    counter.SetMinValue(c.Min);
    counter.SetMaxValue(c.Max);
    counter.SetCurrentValue(c.Start);
    counter.SetIncrement(c.Increment);
    counter.SetFreq(c.Freq);
    counter.PrepareForPrinting();
    counter.ComputeNextValue(1, c.Made, 0);
    EXPECT_EQ(text.GetText(), QString::number(c.Value)) << "case " << &c - cases;
  }
}

TEST_F(Counter, CountsInLettersAndCanReturnToItsStart) {
  counter.SetKindOfCounter(zelnbAlpha);
  counter.SetCurrentValue(25);
  counter.SetResetAfterPrinting(true);
  EXPECT_THAT(Print(2), ElementsAre("Z", "BA"));
  EXPECT_EQ(text.GetText(), "Z");
  counter.ComputeWinfValue("BB");
  EXPECT_EQ(text.GetText(), "BC");
  counter.SetMaxValue(2);
  EXPECT_EQ(text.GetText(), "C");
  counter.LoadFromXML(TParsed("<o><Name>A</Name><Max>0</Max></o>"), true);
  EXPECT_EQ(counter.GetMaxValue(), 999999u);
}

TEST_F(Counter, TellsWhenOnlyTheLabelsFileRemembersItAndIsBehind) {
  Reload();
  counter.SetResetAfterPrinting(true);
  Print(2);
  EXPECT_FALSE(counter.HasUnsavedValue());

  counter.SetResetAfterPrinting(false);
  Print(2);
  EXPECT_TRUE(counter.HasUnsavedValue());
  const auto reopened = Reload();
  EXPECT_FALSE(counter.HasUnsavedValue());
  auto& same = Named<TzelCounter>(*reopened, counter.Name());
  WidgetTest::Print(*reopened, same, 2);
  EXPECT_TRUE(same.HasUnsavedValue());

  KeepInFile();
  Print(2);
  EXPECT_FALSE(counter.HasUnsavedValue());
}

TEST_F(Counter, GoesOnInANewFileAndSharesItsValueThroughIt) {
  counter.SetCurrentValue(7);
  KeepInFile();
  EXPECT_EQ(Named<TzelCounter>(*Reload(), "Counter1").GetText(), "7");
  EXPECT_THAT(Print(2), ElementsAre("7", "8"));
  EXPECT_EQ(ReadBytes(file), "9");
  auto& other = Add<TzelCounter>();
  other.SetCurrentValue(5);
  other.SetSaveToFile(true);
  other.SetFilePath(file);
  EXPECT_EQ(other.GetText(), "9");
  EXPECT_EQ(ReadBytes(file), "9");
  other.Destroy();

  WriteBytes(file, " 00098\r\n");
  EXPECT_EQ(Named<TzelCounter>(*Reload(), "Counter1").GetText(), "98");
  EXPECT_EQ(ReadBytes(file), " 00098\r\n");
  EXPECT_THAT(Print(2), ElementsAre("98", "99"));
  EXPECT_EQ(ReadBytes(file), "100");
  counter.SetKindOfCounter(zelnbHexa);
  EXPECT_EQ(ReadBytes(file), "64");

  WriteBytes(file, "B7K");
  counter.SetKindOfCounter(zelnbAlphaNumeric);
  EXPECT_EQ(counter.GetText(), "B7K") << "the file belongs to counters that already count so";
  EXPECT_EQ(ReadBytes(file), "B7K");
}

TEST_F(Counter, RefusesToPrintWithAFileThatIsNotItsOwn) {
  const QByteArray precious = "export PATH=/bin\n";
  WriteBytes(file, precious);
  mkfifo(qPrintable(PathOf("pipe")), 0600);
  KeepInFile();
  for (const QString& path : QStringList{file, PathOf("pipe"), PathOf("no/folder"), PathOf("."),
                                         "/dev/null", "/proc/self/oom_score_adj", ""}) {
    counter.SetFilePath(path);
    counter.SetCurrentValue(counter.GetCurrentValue() + 1);
    Reload();
    EXPECT_THROW(counter.PrepareForPrinting(), EzelException) << qPrintable(path);
  }
  EXPECT_EQ(ReadBytes(file), precious);

  counter.SetFilePath(PathOf("good"));
  counter.PrepareForPrinting();
  WriteBytes(PathOf("good"), precious);
  EXPECT_THROW(counter.ComputeNextValue(1, 1, 0), EzelException);
  EXPECT_EQ(ReadBytes(PathOf("good")), precious);
}

TEST_F(Counter, RefusesAFileThatCountsInAnotherNumberSystem) {
  KeepInFile();
  const struct {
    TzelNumberBase Kind;
    const char* Content;
  } cases[] = {{zelnbDecimal, "5F"}, {zelnbDecimal, "C"}, {zelnbAlpha, "98"}, {zelnbHexa, "G1"}};
  for (const auto& [kind, content] : cases) {
    counter.SetKindOfCounter(kind);
    WriteBytes(file, content);
    EXPECT_THROW(counter.PrepareForPrinting(), EzelException) << content;
    EXPECT_EQ(ReadBytes(file), content);
  }
  // Setting the value overwrites the file, even if it contains a value in another number system.
  counter.SetCurrentValue(11);
  counter.PrepareForPrinting();
  EXPECT_EQ(text.GetText(), "B");
}

TEST_F(Counter, RefusesToRepeatWhatAnotherJobHasCountedMeanwhile) {
  KeepInFile();
  const auto reopened = Reload();
  Document.PrepareForPrinting(-1);
  reopened->PrepareForPrinting(-1);
  Document.ComputeNextValue(-1, 1, 2, 0);
  EXPECT_THROW(reopened->ComputeNextValue(-1, 1, 2, 0), EzelException);
  EXPECT_EQ(ReadBytes(file), "2");

  // Two counters of a label may share a file if they count in the same way. Otherwise numbers would
  // be repeated.
  auto& twin = Add<TzelCounter>();
  twin.SetFilePath(file);
  twin.SetSaveToFile(true);
  EXPECT_THAT(Print(2), ElementsAre("2", "3"));
  EXPECT_EQ(twin.GetText(), "4");
  twin.SetFreq(2);
  EXPECT_THROW(Print(2), EzelException);
}

TEST_F(Counter, TakesANumberOutOfItsFileBeforeItsLabelsArePrinted) {
  KeepInFile();
  counter.SetFreq(2);
  const auto print = [&](int labels) {
    QStringList inFile;
    Document.PrepareForPrinting(-1);
    for (int label = 0; label < labels; ++label) {
      counter.TakeNumber(label);
      inFile += ReadBytes(file);
      Document.ComputeNextValue(-1, 1, label + 1, 0);
    }
    return inFile;
  };
  EXPECT_THAT(print(3), ElementsAre("1", "1", "2"));
  Document.AfterPrinting();
  EXPECT_EQ(ReadBytes(file), "1") << "The number was not on all its labels";

  EXPECT_THAT(print(1), ElementsAre("2"));
  WriteBytes(file, "9");
  Document.AfterPrinting();
  EXPECT_EQ(ReadBytes(file), "9") << "Another computer has counted on";

  auto& twin = Add<TzelCounter>();
  twin.SetFilePath(file);
  twin.SetSaveToFile(true);
  EXPECT_THAT(print(1), ElementsAre("10"));
  Document.AfterPrinting();
  EXPECT_EQ(ReadBytes(file), "10") << "The other counter has used the number up";
}

TEST_F(Counter, UndoNeverRepeatsPrintedNumbers) {
  TZWDeEditor editor;
  Document.SetSurface(&editor);
  for (const bool inFile : {false, true}) {
    counter.SetFilePath(file);
    counter.SetSaveToFile(inFile);
    counter.SetCurrentValue(5);
    editor.ClearUndo();
    counter.SetMaxValue(3);
    editor.Undo();
    EXPECT_EQ(text.GetText(), "5");

    counter.SetMaxValue(500);
    counter.SetIncrement(10);
    counter.SetKindOfCounter(zelnbHexa);
    EXPECT_THAT(Print(2), ElementsAre("5", "F"));
    for (int i = 0; i < 3; ++i) editor.Undo();
    EXPECT_EQ(counter.GetMaxValue(), 999999u);
    EXPECT_EQ(text.GetText(), "25");
    EXPECT_EQ(ReadBytes(file), inFile ? "25" : "");
  }
  Document.SetSurface(nullptr);
}

}  // namespace
}  // namespace orv::testing
