#include "packages/framework/printing/print_check.h"

#include "common/testing/dialog_driver.h"
#include "container/datasets/error.h"
#include "drawing/editor/editor.h"
#include "model/devices/testing/devices_fixture.h"
#include "model/document/datasources/connections.h"
#include "model/document/groups/pack.h"
#include "model/document/prompts/prompt.h"
#include "model/document/widgets/date_time.h"
#include "model/objects/barcodes/symbologies/composite.h"
#include "model/objects/barcodes/symbologies/linear.h"
#include "model/objects/barcodes/symbologies/matrix.h"
#include "model/objects/barcodes/symbologies/retail.h"
#include "model/objects/boxes/picture.h"
#include "model/objects/sources/filled_counters.h"
#include "model/testing/label_objects.h"
#include "packages/framework/printing/print_qty.h"
#include "packages/framework/printing/printing_state.h"

namespace orv::testing {
namespace {

using ::testing::ElementsAre;
using ::testing::IsEmpty;
using ::testing::UnorderedElementsAre;

class PrintCheckTest : public DevicesFixture {
 protected:
  PrintCheckTest() { SetLabelSize(FLabel, 60, 40); }

  // Returns each fault as "object: data (records)".
  std::vector<QString> Faults(const TzelPrintQty& qty = {.PrintDatabase = true}) {
    const TPrintFaults faults = FCheck->FindFaults(FPrinter, qty);
    std::vector<QString> lines;
    for (const TPrintFault& fault : faults.All()) {
      QStringList records;
      for (const int record : fault.Records) records += QString::number(record);
      lines.push_back(fault.Object + ": " + fault.Data + " (" + records.join(u' ') + ")");
    }
    return lines;
  }

  // Adds a text with the price of the article that an object names.
  TzelText& AddPriceOf(const QString& object,
                       const std::string& table = "Code;Price\nA1;1.99\nB2;2.99\n") {
    base::WriteFileSafely(FRoot.Path() / "prices.csv", table);
    TzelDatasource& prices = FLabel.GetDBConnections().GetActiveConnection()->Datasources().Add();
    prices.SetDatasourceName("Prices");
    prices.SetSQLText("SELECT * FROM [prices.csv] WHERE Code = :" + object);
    prices.DBParameters().Assign({{object, "A1"}});
    prices.Open();
    TzelText& price = AddText(FLabel, "");
    price.DataLink().SetZelDatasource(&prices);
    price.DataLink().SetFieldName("Price");
    FLabel.CheckForDependencies();
    FLabel.GetDBConnections().CheckForDependencies();
    FCheck.emplace(FLabel);
    return price;
  }

  TzelObjectsDB FLabel;
  TzelDirectPrinterDevice& FPrinter = New();
  std::optional<TPrintCheck> FCheck;
};

TEST_F(PrintCheckTest, NumbersThatABarcodeChangesAreNamedWithTheirRecords) {
  // A number of 12 digits gets a check digit. It is reported when it seems to have one already, as
  // a UPC-A number does.
  const TzelText& code = AddCsvRecords(FLabel, FRoot.Path(),
                                       "Code\n4006381333931\n4006381333930\n036000291452\n"
                                       "4006381333930\n012345678905\n400638133393\n");
  auto& barcode = AddShape<TzelBC_EAN13>(FLabel);
  barcode.DataLink().Assign(code.DataLink());
  barcode.SetName("EAN");
  FLabel.CheckForDependencies();
  FCheck.emplace(FLabel);
  EXPECT_THAT(Faults(), ElementsAre("EAN: 4006381333930 → 4006381333931 (2 4)",
                                    "EAN: 036000291452 (3)", "EAN: 012345678905 (5)"));
  EXPECT_EQ(code.GetText(), "4006381333931");
  // A prefix can complete the shorter numbers.
  barcode.SetPrefix("0");
  EXPECT_THAT(Faults({.PrintDatabase = true, .RecordFrom = 5, .RecordTo = 5}), IsEmpty());
}

TEST_F(PrintCheckTest, ASingleShortNumberMayEndWithACheckDigitByChance) {
  const TzelText& code = AddCsvRecords(FLabel, FRoot.Path(), "Code\n400638133390\n400638133390\n");
  auto& barcode = AddShape<TzelBC_EAN13>(FLabel);
  barcode.DataLink().Assign(code.DataLink());
  FLabel.CheckForDependencies();
  FCheck.emplace(FLabel);
  EXPECT_THAT(Faults(), IsEmpty());
}

TEST_F(PrintCheckTest, ASingleShortNumberAmongFullOnesHasLostItsZero) {
  // The company's own number 00 ends with a check digit only by chance.
  const TzelText& code =
      AddCsvRecords(FLabel, FRoot.Path(),
                    "Code\n4006381333931\n614141000036\n5901234123457\n9783161484100\n00\n");
  auto& barcode = AddShape<TzelBC_EAN13>(FLabel);
  barcode.DataLink().Assign(code.DataLink());
  barcode.SetName("EAN");
  FLabel.CheckForDependencies();
  FCheck.emplace(FLabel);
  EXPECT_THAT(Faults(), ElementsAre("EAN: 614141000036 (2)"));
}

TEST_F(PrintCheckTest, TypedDataOfWhichABarcodeHoldsOnlyAPartIsNamed) {
  const auto add = [&](TzelBarcode& barcode, const char* prefix, const char* data) {
    barcode.SetPrefix(prefix);
    barcode.SetText(data);
    barcode.SetMMBounds(5, 5, 40, 10);
  };
  add(AddShape<TzelBC_UPCA>(FLabel), "", "036000291452");
  add(AddShape<TzelBC_UPCA>(FLabel), "", "4006381333931");
  add(AddShape<TzelBC_EAN13>(FLabel), "40", "06381333931");
  add(AddShape<TzelBC_EAN13>(FLabel), "400", "06381333931");
  add(AddShape<TzelBC_Codabar>(FLabel), "b", "1234c");
  add(AddShape<TzelBC_Codabar>(FLabel), "", "12A34");
  add(AddShape<TzelBC_EAN13>(FLabel), "40", "06381333930");
  add(AddShape<TzelBC_EAN128>(FLabel), "(01)", "04012345678902");
  add(AddShape<TzelBC_EAN128>(FLabel), "(01)04012345678902", "(10)AB");
  FCheck.emplace(FLabel);
  EXPECT_THAT(Faults({}),
              ElementsAre("Barcode2: 4006381333931 ()", "Barcode4: 06381333931 ()",
                          "Barcode6: 12A34 ()", "Barcode7: 06381333930 → 06381333931 ()",
                          "Barcode8: 04012345678902 → 04012345678901 ()"));
}

TEST_F(PrintCheckTest, NumbersOfDrugsAndParcelsAreNamedAsTheirSourceHasThem) {
  const TzelText& source = AddCsvRecords(FLabel, FRoot.Path(),
                                         "PZN;Parcel\n"
                                         "01234562;563102430313\n"
                                         "01234568;563102430312\n"
                                         "1234562;21348075016402\n"
                                         "4877970;56310243031\n");
  const auto follow = [&](TzelBarcode& barcode, const char* column) {
    barcode.DataLink().Assign(source.DataLink());
    barcode.DataLink().SetFieldName(column);
    barcode.SetName(column);
  };
  follow(AddShape<TzelBC_PZN>(FLabel), "PZN");
  follow(AddShape<TzelBC_DBP>(FLabel), "Parcel");
  FLabel.CheckForDependencies();
  FCheck.emplace(FLabel);
  EXPECT_THAT(Faults(),
              UnorderedElementsAre("PZN: 01234568 → 01234562 (2)", "PZN: 1234562 (3)",
                                   "PZN: 4877970 (4)", "Parcel: 563102430312 → 563102430313 (2)",
                                   "Parcel: 21348075016402 → 21348075016401 (3)"));
}

TEST_F(PrintCheckTest, AnEANThatAGS1ElementTakesForAnotherNumberIsNamed) {
  const TzelText& code =
      AddCsvRecords(FLabel, FRoot.Path(), "Code\n4006381333931\n5901234123457\n");
  auto& barcode = AddShape<TzelBC_EAN128>(FLabel);
  barcode.SetName("GS1");
  TzelBCConstructionItem& gtin = barcode.GetBCConstruction().Add();
  static_cast<TConstructionItemValues&>(gtin) = {
      .AI = "01", .MaxLength = 14, .FixedLength = true, .CheckDigit = "MOD10"};
  gtin.Datalink().Assign(code.DataLink());
  FLabel.CheckForDependencies();
  FCheck.emplace(FLabel);
  EXPECT_THAT(Faults(), ElementsAre("GS1: 4006381333931 (1)", "GS1: 5901234123457 (2)"));
}

TEST_F(PrintCheckTest, OnlyWhatGrowsOverTheEdgeForARecordIsNamed) {
  TzelText& name = AddCsvRecords(FLabel, FRoot.Path(),
                                 "Name\nNut\nA name that is much too long for this small label\n");
  name.SetName("Name");
  AddBox(FLabel, {-2, -2, 64, 44});
  FCheck.emplace(FLabel);
  const auto isLongNameNamed =
      ElementsAre("Name: A name that is much too long for this small label (2)");
  EXPECT_THAT(Faults(), isLongNameNamed);
  EXPECT_THAT(Faults({}), IsEmpty());
  FLabel.GetDBConnections().SetRecNo(2);
  FCheck.emplace(FLabel);
  EXPECT_THAT(Faults(), isLongNameNamed);
  EXPECT_THAT(Faults({}), IsEmpty());
}

TEST_F(PrintCheckTest, ABarcodeThatIsTooLongIsNamedWithoutWhatChangesFromPrintToPrint) {
  auto& counter = AddShape<TzelCounter>(FLabel);
  auto& time = AddShape<TzelDateTime>(FLabel);
  time.SetUseHostDateTime(true);
  auto& pack = AddShape<TzelPackPackage>(FLabel);
  const auto addLong = [&](const char* name, TZWDeShapeBase& source) {
    auto& barcode = AddShape<TzelBC_Code128>(FLabel, &pack);
    barcode.SetName(name);
    barcode.SetPrefix("A serial number that is much too long for this small label ");
    barcode.DataLink().SetVariable(&source);
  };
  addLong("Serial", counter);
  addLong("Time", time);
  FLabel.CheckForDependencies();
  FCheck.emplace(FLabel);
  EXPECT_THAT(Faults({}), ElementsAre("Serial:  ()", "Time:  ()"));
}

TEST_F(PrintCheckTest, TheLeadingZerosThatOnlyThePrinterWritesNeedRoom) {
  TzelCounter& counter = AddCounter(FLabel);
  auto& barcode = AddShape<TzelBC_Code128>(FLabel);
  barcode.SetName("Serial");
  barcode.SetPrefix("INV-");
  barcode.DataLink().SetVariable(&counter);
  FLabel.CheckForDependencies();
  barcode.SetMMBounds(30, 5, 0, 10);
  TZWDeEditor editor;
  FLabel.SetSurface(&editor);
  FLabel.SetIsModified(false);
  FCheck.emplace(FLabel);
  EXPECT_THAT(Faults({}), ElementsAre("Serial:  ()"));
  EXPECT_THAT(FCheck->FindFaults().All(), IsEmpty()) << "Only this printer writes them";
  EXPECT_EQ(barcode.GetText(), "1");
  EXPECT_FALSE(FLabel.IsModified() || editor.CanUndo());
  counter.SetMaxValue(9);
  EXPECT_THAT(Faults({}), IsEmpty());
  FLabel.SetSurface(nullptr);
}

TEST_F(PrintCheckTest, AMatrixThatBecomesLargerGrowsDownwardsOnPaper) {
  TzelCounter& counter = AddCounter(FLabel);
  for (const auto& [name, top] : {std::pair("Upper", 0.3f), {"Lower", 33.7f}}) {
    auto& barcode = AddShape<TzelBC_DataMatrix>(FLabel);
    barcode.SetName(name);
    barcode.SetPrefix("INV-");
    barcode.DataLink().SetVariable(&counter);
    barcode.SetDotSize(0.5f);
    barcode.SetTop(top);
  }
  FCheck.emplace(FLabel);
  EXPECT_THAT(Faults({}), ElementsAre("Lower:  ()"));
}

TEST_F(PrintCheckTest, ACodablockKeepsItsHeight) {
  TzelCounter& counter = AddCounter(FLabel);
  auto& barcode = AddShape<TzelBC_CodablockF>(FLabel);
  barcode.SetPrefix("A1-2026-");
  barcode.DataLink().SetVariable(&counter);
  barcode.SetMMBounds(10, 10, 0, 10);
  const float height = barcode.GetHeight();
  FCheck.emplace(FLabel);
  Faults({});
  EXPECT_EQ(barcode.GetHeight(), height);
}

TEST_F(PrintCheckTest, ThePictureOfACounterIsNotReadAgain) {
  TzelCounter& counter = AddCounter(FLabel);
  auto& barcode = AddShape<TzelBC_Code128>(FLabel);
  barcode.DataLink().SetVariable(&counter);
  barcode.SetMMBounds(5, 5, 0, 10);
  auto& picture = AddShape<TzelPicture>(FLabel);
  picture.DataLink().SetVariable(&counter);
  picture.Picture().SetPicturePath("shown.png");
  FCheck.emplace(FLabel);
  Faults({});
  EXPECT_EQ(picture.Picture().PicturePath(), "shown.png") << "Its file may be gone";
}

TEST_F(PrintCheckTest, TheCountersOfARunningJobKeepTheirLeadingZeros) {
  TzelCounter& counter = AddCounter(FLabel);
  auto& barcode = AddShape<TzelBC_Code128>(FLabel);
  barcode.DataLink().SetVariable(&counter);
  FLabel.CheckForDependencies();
  const TPrintingState printing(FLabel);
  const TFilledCounters filled(FLabel, {&counter});
  FCheck.emplace(FLabel);
  EXPECT_THAT(Faults({}), IsEmpty());
  EXPECT_EQ(barcode.GetText(), "000001");
}

TEST_F(PrintCheckTest, ABarcodeMayBeAsLongAsItsLabel) {
  auto& barcode = AddShape<TzelBC_Code128>(FLabel);
  barcode.SetMMBounds(0, 5, 0, 10);
  SetLabelSize(FLabel, barcode.GetWidth() - 0.05, 40);
  FCheck.emplace(FLabel);
  EXPECT_THAT(Faults({}), IsEmpty());
}

TEST_F(PrintCheckTest, MissingColumnsAndQuantitiesThatAreNoneAreNamed) {
  TzelText& text = AddCsvRecords(FLabel, FRoot.Path(), "Name;Qty\nNut;2\nBolt;2.5\nPin;\n");
  text.SetName("Price");
  text.DataLink().SetFieldName("Price");
  FCheck.emplace(FLabel);
  EXPECT_THAT(Faults({.PrintDatabase = true, .QtyFieldName = "Qty"}),
              ElementsAre("Price: Price ()", "Qty: 2.5 (2)"));
}

TEST_F(PrintCheckTest, AQueryThatFailsForARecordEndsTheCheckAtTheShownOne) {
  TzelText& code = AddCsvRecords(FLabel, FRoot.Path(), "Code;Qty\nA1;1\nB2;1\n");
  code.SetName("Code");
  AddPriceOf("Code");
  EXPECT_THAT(Faults(), IsEmpty());
  std::filesystem::remove(FRoot.Path() / "prices.csv");
  FLabel.GetDBConnections().GetActiveConnection()->SetQtyFieldName("Qty");
  EXPECT_THROW(Faults({.PrintDatabase = true, .QtyFieldName = "Qty"}), EDataSetError);
  EXPECT_EQ(code.GetText(), "A1");
}

TEST_F(PrintCheckTest, APrintedQueryThatFindsNothingIsNamed) {
  AddCsvRecords(FLabel, FRoot.Path(), "Code\nA1\n");
  auto& article = AddShape<TzelPrompt>(FLabel);
  article.SetName("Article");
  article.SetText("A1");
  TzelText& price = AddPriceOf("Article");
  EXPECT_THAT(Faults({}), IsEmpty());
  article.SetText("A7");
  EXPECT_THAT(Faults({}), ElementsAre("Prices: A7 ()"));
  price.SetInvisible(true);
  EXPECT_THAT(Faults({}), IsEmpty());
}

TEST_F(PrintCheckTest, RecordsForWhichAPrintedQueryFindsNothingAreOneFault) {
  AddCsvRecords(FLabel, FRoot.Path(), "Code;Kind\nA1;1\nA7;1\nB2;2\nA8;2\n").SetName("Code");
  AddPriceOf("Code");
  const auto row = [&](const TzelPrintQty& qty) {
    QStringList cells;
    UseDialog(
        [&] {
          TAcceptedFaults accepted;
          AcceptsFaults(nullptr, FCheck->FindFaults(FPrinter, qty), accepted);
        },
        [&](QDialog& dialog) {
          const QTreeWidgetItem& fault = *dialog.findChild<QTreeWidget*>()->topLevelItem(0);
          ASSERT_EQ(fault.childCount(), 1);
          for (int i = 0; i < 3; ++i) cells += fault.child(0)->text(i);
        });
    return cells.join('|');
  };
  EXPECT_EQ(row({.PrintDatabase = true}), "Prices|A7, A8|2, 4");
  // The numbers are those of the whole database.
  EXPECT_EQ(row({.PrintDatabase = true, .Filter = "Kind = 2"}), "Prices|A8|4");
}

TEST_F(PrintCheckTest, AnArticleThatIsAcceptedWithoutAPriceDoesNotStandForOthers) {
  AddCsvRecords(FLabel, FRoot.Path(), "Code\nA7\nA8\n").SetName("Code");
  AddPriceOf("Code");
  TAcceptedFaults accepted;
  for (const int record : {1, 2}) {
    FLabel.GetDBConnections().SetRecNo(record);
    EXPECT_THAT(Faults({}), ElementsAre(QString("Prices: A%1 ()").arg(record + 6)));
    TDialogAnswers answers;
    answers.Press("Print all the same");
    for (int print = 0; print < 2; ++print)
      EXPECT_TRUE(AcceptsFaults(nullptr, FCheck->FindFaults(FPrinter, {}), accepted)) << record;
  }
}

TEST_F(PrintCheckTest, EachNumberForWhichAQueryFindsNothingIsNamed) {
  using enum TzelNumberBase;
  AddCsvRecords(FLabel, FRoot.Path(), "Name;Qty\nNut;2\nBolt;0\nPin;4\n");
  auto& counter = AddShape<TzelCounter>(FLabel);
  TzelText& number = AddText(FLabel, "");
  number.SetName("Number");
  number.DataLink().SetVariable(&counter);
  const TzelText& price = AddPriceOf("Number", "Code;Price\n1;1.99\n2;2.99\n3;3.99\n4;4.99\n");
  TzelDBConnection& connection = FLabel.GetDBConnections().GetItem(0);
  connection.SetQtyFieldName("Qty");
  TzelDatasource& prices = connection.Datasources().GetItem(1);
  const TzelPrintQty records{.PrintDatabase = true, .QtyFieldName = "Qty"};
  const TzelPrintQty stored{.Quantity = 2, .OutputMode = TzelOutputMode::CardFolder};
  const struct {
    const char* What;
    TzelNumberBase Kind;
    int First, Last, Step, LabelsEach;
    TzelPrintQty Qty;
    std::vector<QString> Lacking;
    int Queries;
  } cases[] = {
      {"to the end", zelnbDecimal, 1, 99, 1, 1, {.Quantity = 6}, {"5 ()", "6 ()"}, 5},
      {"copies", zelnbDecimal, 3, 99, 1, 1, {.Quantity = 2, .Copies = 9}, {}, 1},
      {"two labels each", zelnbDecimal, 3, 99, 1, 2, {.Quantity = 5}, {"5 ()"}, 2},
      {"backwards", zelnbDecimal, 2, 9, -1, 1, {.Quantity = 4}, {"0 ()", "9 ()"}, 3},
      {"in circles", zelnbDecimal, 1, 5, 1, 1, {.Quantity = 10000}, {"5 ()", "0 ()"}, 5},
      {"hexadecimal", zelnbHexa, 1, 99, 9, 1, {.Quantity = 2}, {"A ()"}, 1},
      {"records", zelnbDecimal, 1, 99, 1, 1, records, {"5 (3)", "6 (3)"}, 5},
      {"a stored label", zelnbDecimal, 4, 99, 1, 1, stored, {}, 0},
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(c.What);
    counter.SetKindOfCounter(c.Kind);
    counter.SetMaxValue(c.Last);
    counter.SetCurrentValue(c.First);
    counter.SetIncrement(c.Step);
    counter.SetFreq(c.LabelsEach);
    counter.PropagateChanges();
    std::vector<QString> faults;
    for (const QString& lacking : c.Lacking) faults.push_back("Prices: " + lacking);
    const QString shown = number.GetText() + price.GetText();
    prices.Read();
    const int64_t reading = prices.Reading();
    FLabel.SetIsModified(false);

    EXPECT_EQ(Faults(c.Qty), faults);
    EXPECT_EQ(number.GetText() + price.GetText(), shown);
    EXPECT_EQ(prices.Reading(), reading);
    EXPECT_FALSE(FLabel.IsModified());
    prices.Read();
    EXPECT_EQ(prices.Reading() - reading - 1, c.Queries);
  }

  // The print begins with the number that another computer has left in the counter's file.
  const std::filesystem::path file = FRoot.Path() / "number";
  counter.SetFilePath(FromHostPath(file));
  counter.SetSaveToFile(true);
  base::WriteFileSafely(file, "7");
  EXPECT_THAT(Faults({}), ElementsAre("Prices: 7 ()"));
  EXPECT_EQ(base::ReadWholeFile(file), "7");
}

TEST_F(PrintCheckTest, TheRecordsOfLaterNumbersAreChecked) {
  AddCsvRecords(FLabel, FRoot.Path(), "Name\nNut\n");
  TzelCounter& counter = AddCounter(FLabel);
  counter.SetName("Number");
  TzelText& price = AddPriceOf("Number",
                               "Code;Price;EAN;Picture\n"
                               "1;1.99;4006381333931;\n"
                               "2;2.99;4006381333930;gone.png\n");
  const auto follow = [&](auto& object, const char* column) {
    object.SetName(column);
    object.DataLink().Assign(price.DataLink());
    object.DataLink().SetFieldName(column);
  };
  follow(AddShape<TzelBC_EAN13>(FLabel), "EAN");
  follow(AddShape<TzelPicture>(FLabel), "Picture");
  FLabel.CheckForDependencies();
  FCheck.emplace(FLabel);
  EXPECT_THAT(Faults({.Quantity = 1}), IsEmpty());
  EXPECT_THAT(Faults({.Quantity = 2}),
              ElementsAre("EAN: 4006381333930 → 4006381333931 ()", "Picture: gone.png ()"));

  std::filesystem::remove(FRoot.Path() / "prices.csv");
  EXPECT_THROW(Faults({.Quantity = 2}), EDataSetError);
  EXPECT_EQ(price.GetText(), "1.99");
  EXPECT_EQ(counter.GetText(), "1");
}

TEST_F(PrintCheckTest, WhatOnlyThePrinterKnowsIsNotLookedAt) {
  auto& prompt = AddShape<TzelPrompt>(FLabel);
  prompt.SetText("5 days");
  prompt.SetPromptUse(TzelPromptUse::zelpuFormular);
  auto& barcode = AddShape<TzelBC_EAN13>(FLabel);
  barcode.DataLink().SetVariable(&prompt);
  auto& date = AddShape<TzelDateTime>(FLabel);
  date.DayOffset().SetEnabled(true);
  date.DayOffset().GetDataLink()->SetVariable(&prompt);
  AddText(FLabel, "").DataLink().SetVariable(&date);
  FLabel.CheckForDependencies();
  FCheck.emplace(FLabel);
  EXPECT_THAT(Faults({}), ElementsAre("DateTime1: 5 days ()", "Barcode1: 5 days ()"));
  prompt.SetPromptUse(TzelPromptUse::zelpuStandAlone);
  EXPECT_THAT(Faults({}), IsEmpty());
}

}  // namespace
}  // namespace orv::testing
