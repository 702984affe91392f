#include "model/objects/barcodes/object/data_check.h"
#include "model/objects/barcodes/symbologies/matrix.h"
#include "model/objects/barcodes/tests/sample_barcodes.h"
#include "model/objects/text/text.h"
#include "model/testing/label_objects.h"

namespace orv {
namespace {

using namespace testing;
using enum TzelBarcodeWizardMode;

using Construction = BarcodeTest;

TConstructionItemValues Item(const char* ai, const char* data, const char* tag = "",
                             int index = 0) {
  TConstructionItemValues item;
  item.AI = ai;
  item.Data = data;
  item.vCardTag = tag;
  item.vCardIndexInTag = index;
  return item;
}

TConstructionItemValues Fixed(TConstructionItemValues item, int length, const char* check = "") {
  item.FixedLength = true;
  item.MaxLength = length;
  item.CheckDigit = check;
  return item;
}

TEST_F(Construction, PutsItsItemsTogetherAsItsModeAsks) {
  const struct {
    TzelBarcodeWizardMode Mode;
    std::vector<TConstructionItemValues> Items;
    const char* Result;
  } cases[] = {
      {bcwGS1,
       {Fixed(Item("01", "0950110153000"), 14, "MOD10"), Fixed(Item("17", "12"), 6),
        Fixed(Item("20", "123"), 2)},
       "(01)09501101530003(17)000012(20)12"},
      {bcwFact, {Item("1P", "A"), Item("", "B")}, "[)>[U:RS]06[U:GS]1PA[U:GS]B[U:RS][U:EOT]"},
      {bcwURL, {Item("", "example.org"), Item("", "left over")}, "example.org"},
      {bcwPhoneNumber, {Item("", "+49 1")}, "TEL:+49 1"},
      {bcwSMS, {Item("", "1"), Item("", "100%2")}, "SMSTO:1:100%2"},
      {bcwEmail, {Item("", "a@b"), Item("", ""), Item("", "Hi")}, "SMTP:a@b::Hi"},
      {bcwWifi, {Item("", "WPA"), Item("", "net"), Item("", "key")}, "WIFI:T:WPA;S:net;P:key;;"},
      {bcwvCard,
       {Item("", "Z", "ADR;WORK:;;", 5), Item("", "B", "N:", 2), Item("", "X", "N:", 6),
        Item("", "O", "ORG:")},
       "BEGIN:VCARD[U:LF]ORG:O[U:LF]N:;B;;;[U:LF]ADR;WORK:;;;;;;Z[U:LF]END:VCARD"},
      {bcwvCard,
       {Item("", "Mill; yard\r\nGate 2", "ADR;WORK:;;", 1), Item("", "a;\nb", "NOTE:")},
       R"(BEGIN:VCARD[U:LF]NOTE:a;\nb[U:LF]N:;;;;[U:LF]ADR;WORK:;;Mill\; yard\nGate 2;;;;[U:LF]END:VCARD)"}};
  for (const auto& [mode, items, result] : cases) {
    TzelBCConstruction construction;
    construction.SetWizardMode(mode);
    EXPECT_EQ(construction.GetCompleteResult(), "");
    for (const TConstructionItemValues& values : items)
      static_cast<TConstructionItemValues&>(construction.Add()) = values;
    EXPECT_EQ(construction.GetCompleteResult(), result);
  }
}

TEST_F(Construction, GS1ReadsTheDatesThatTextsWrite) {
  using enum TzelLayoutCountry;
  auto& code = AddBarcode<TzelBC_EANDatamatrix>("");
  auto& text = Add<TzelText>();
  TzelBCConstructionItem& item = code.GetBCConstruction().Add();
  item.Datalink().SetVariable(&text);
  const struct {
    const char* Text;
    const char* Computer;
    TzelLayoutCountry Label;
    const char* Result;
  } cases[] = {{"03.04.2028", "en_US", zellyCountryDefault, "280403"},
               {"03/04/2028", "en_US", zellyCountryDefault, "280304"},
               {"03/04/2028", "en_US", zellyCountryUK, "280403"},
               {"03/04/2028", "de_DE", zellyCountryUS, "280304"},
               {"28. 4. 3.", "ko_KR", zellyCountryDefault, "280403"},
               {"20281231", "de_DE", zellyCountryDefault, "281231"},
               {"12/2028", "de_DE", zellyCountryUS, "281200"},
               {"2028-12", "de_DE", zellyCountryDefault, "281200"},
               {"13.2028", "de_DE", zellyCountryDefault, "13.202"},
               {"281231", "de_DE", zellyCountryDefault, "281231"}};
  for (const auto& [date, computer, label, result] : cases) {
    Document.SetFormatSettings(TFormatSettings::FromLocale(QLocale(computer)));
    Document.LayoutProperties().SetLayoutCountry(label);
    static_cast<TConstructionItemValues&>(item) = Fixed(Item("17", ""), 6);
    text.SetText(date);
    EXPECT_EQ(item.GetDisplayAI(true), QStringLiteral("(17)") + result) << date;
  }
  // The identifier 3103 stands for a weight.
  item.AI = "3103";
  text.SetText("1.2500");
  EXPECT_EQ(item.GetDisplayAI(true), "(3103)1.2500");
}

TEST_F(Construction, GS1TakesOnlyDatesThatTheElementCanHold) {
  auto& code = AddBarcode<TzelBC_EANDatamatrix>("");
  auto& text = Add<TzelText>();
  TzelBCConstructionItem& item = code.GetBCConstruction().Add();
  item.Datalink().SetVariable(&text);
  const struct {
    const char* AI;
    const char* Text;
    const char* Result;  // null if the text is refused
  } cases[] = {{"17", "1227", nullptr},
               {"17", "280230", nullptr},
               {"17", "280200", "280200"},
               {"17", "280229", "280229"},
               {"7006", "27.04.2027 07:15", "270427"},
               {"7007", "270427", "270427"},
               {"7007", "270427270502", "270427270502"},
               {"7007", "270427270532", nullptr},
               {"7003", "27.04.2027 07:15", "2704270715"},
               {"7003", "2704270715", "2704270715"},
               {"7003", "27.04.2027", nullptr},
               {"7003", "27.04.2027 00:00", "2704270000"},
               {"7003", "2027-04-27 00:00:00", nullptr},
               {"7003", "2704272515", nullptr},
               {"7003", "2704000715", nullptr},
               {"4324", "2704279999", "2704279999"},
               {"4325", "27.04.2027", "2704279999"},
               {"8008", "27.04.2027 07:15:30", "270427071530"},
               {"8008", "27.04.2027", "270427000000"},
               {"8008", "27042707", "27042707"},
               {"8008", "270427", nullptr}};
  Document.SetFormatSettings(TFormatSettings::FromLocale(QLocale("de_DE")));
  for (const auto& [ai, date, result] : cases) {
    static_cast<TConstructionItemValues&>(item) = Item(ai, "");
    text.SetText("");
    text.SetText(date);
    EXPECT_EQ(MisfitData(code).isEmpty(), result != nullptr) << ai << ' ' << date;
    EXPECT_TRUE(!result || code.GetText() == QString("(%1)%2").arg(ai, result)) << date;
  }
}

TEST_F(Construction, GS1TellsThatADateLacksItsTime) {
  auto& code = AddBarcode<TzelBC_EANDatamatrix>("");
  auto& text = Add<TzelText>();
  text.SetText("2027-04-27");
  TzelBCConstructionItem& item = code.GetBCConstruction().Add();
  static_cast<TConstructionItemValues&>(item) = Fixed(Item("7003", "270427"), 10);
  EXPECT_EQ(MisfitData(code), "(7003) 270427, without a time");
  item.Datalink().SetVariable(&text);
  EXPECT_EQ(MisfitData(code), "(7003) 2027-04-27, without a time");
}

TEST_F(Construction, GS1TakesTheMidnightOfARecordForADay) {
  Document.SetFormatSettings(TFormatSettings::FromLocale(QLocale("de_DE")));
  TzelText& text = AddCsvRecords(Document, Folder.Path(), "Date\n27.04.2027 00:00\n");
  auto& code = AddBarcode<TzelBC_EANDatamatrix>("");
  TzelBCConstructionItem& item = code.GetBCConstruction().Add();
  const auto expectADay = [&] {
    static_cast<TConstructionItemValues&>(item) = Item("7003", "");
    EXPECT_EQ(MisfitData(code), "(7003) 27.04.2027 00:00, without a time");
    item.AI = "4325";
    EXPECT_EQ(item.GetSourceText(), "2704279999");
  };
  item.Datalink().Assign(text.DataLink());
  expectADay();
  item.Datalink().SetVariable(&text);
  expectADay();
}

TEST_F(Construction, KeepsTheFrameOfAQRCodeWhenALinkedValueChanges) {
  auto& qr = AddBarcode<TzelBC_QR>("");
  auto& number = Add<TzelText>();
  auto& echo = Add<TzelText>();
  qr.GetBCConstruction().SetWizardMode(bcwPhoneNumber);
  qr.GetBCConstruction().Add().Datalink().SetVariable(&number);
  echo.DataLink().SetVariable(&qr);
  number.SetText("110");
  EXPECT_EQ(echo.GetText(), "TEL:110");
  EXPECT_FALSE(qr.GetBounds().IsEmpty());

  // The barcode is loaded before its source, which is stored behind it.
  const auto loaded = Reload();
  auto& again = Named<TzelBC_QR>(*loaded, qr.Name());
  Named<TzelText>(*loaded, number.Name()).SetText("112");
  EXPECT_EQ(again.GetText(), "TEL:112");
  EXPECT_EQ(again.GetDataBehavior(), TzelDataBehavior::zeldbBarcodeWizard);

  again.SetDataBehavior(TzelDataBehavior::zeldbNone);
  Named<TzelText>(*loaded, number.Name()).SetText("115");
  EXPECT_EQ(again.GetText(), "TEL:112");
}

}  // namespace
}  // namespace orv
