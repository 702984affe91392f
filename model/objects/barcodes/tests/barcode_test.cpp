// Tests the sizes, rules and stored forms of individual symbologies.
#include "drawing/containers/group.h"
#include "model/base/errors.h"
#include "model/document/settings/user_settings.h"
#include "model/document/widgets/counter.h"
#include "model/objects/barcodes/object/data_check.h"
#include "model/objects/barcodes/symbologies/composite.h"
#include "model/objects/barcodes/symbologies/linear.h"
#include "model/objects/barcodes/symbologies/matrix.h"
#include "model/objects/barcodes/symbologies/retail.h"
#include "model/objects/barcodes/tests/sample_barcodes.h"
#include "model/objects/barcodes/types/barcode_registry.h"
#include "model/objects/text/text.h"

namespace orv {
namespace {

using namespace testing;

using Barcode = BarcodeTest;

float Units(double mm) {
  return static_cast<float>(mm * CoordsPixelsPerMMConvertValue);
}

QSizeF SizeInMM(const TzelBarcode& barcode) {
  return barcode.GetBounds().ToQt().size() / CoordsPixelsPerMMConvertValue;
}

#define EXPECT_MM(barcode, wide, high)                 \
  EXPECT_NEAR(SizeInMM(barcode).width(), wide, 0.002); \
  EXPECT_NEAR(SizeInMM(barcode).height(), high, 0.002)

TEST_F(Barcode, KeepsItsReferencePointWhenItsDataChanges) {
  auto& barcode = AddBarcode<TzelBC_Code128>("AB");
  // 78 modules: the start character, two characters, the check character, the stop character with
  // its space, and the quiet zones.
  EXPECT_EQ(barcode.GetBounds(),
            TRectF(100, 100, 100 + 78 * 0.25 * CoordsPixelsPerMMConvertValue, 160));
  EXPECT_NEAR(barcode.GetWidth(), 58 * 0.25, 1e-4);
  barcode.SetAlignment(TAlignment::taRightJustify);
  const float right = barcode.GetBounds().Right;
  barcode.SetText("ABCD");
  EXPECT_FLOAT_EQ(barcode.GetBounds().Right, right);
  EXPECT_NEAR(barcode.GetWidth(), 80 * 0.25, 1e-4);
  EXPECT_NEAR(barcode.InterpretationText().GetBounds().Center().x, barcode.GetBounds().Center().x,
              0.01);
  EXPECT_NEAR(barcode.InterpretationText().GetBounds().Bottom, 160, 0.1);

  barcode.SetText("A<B>C");
  EXPECT_FALSE(barcode.InterpretationText().HasSeveralStyles());

  // A control character has no visible text.
  barcode.SetText("[U:GS]");
  EXPECT_NEAR(barcode.GetWidth(), 47 * 0.25, 1e-4);
}

TEST_F(Barcode, IsMovedTurnedAndSizedWithinItsRules) {
  SetResolution(12);
  auto& barcode = AddBarcode<TzelBC_Code128>("AB");
  barcode.SetBounds(10, 20, Units(78 * 0.52), 40.3f);
  EXPECT_EQ(barcode.GetNarrowElement(), 0.5f);
  EXPECT_EQ(barcode.GetBounds(), TRectF(10, 20, 10 + Units(78 * 0.5), 60));
  barcode.SetMMBounds(1, 2, 5, 20);
  EXPECT_EQ(barcode.GetNarrowElement(), 0.5f);
  barcode.Resize(0, 40);
  EXPECT_EQ(barcode.GetNarrowElement(), 0.083f);

  barcode.SetWSArea(true);
  barcode.SetLeft(20);
  EXPECT_NEAR(barcode.GetLeft(), 20, 1e-4);
  for (const auto& [wanted, stored] :
       {std::pair(100.f, 90.f), {135.f, 180.f}, {45.f, 0.f}, {-90.f, 270.f}}) {
    barcode.SetRotation(wanted);
    EXPECT_EQ(barcode.Rotation(), stored);
  }
  barcode.SetPosition(TZWDeShapeRefPos::zwrpTopRight, 200, 50);
  EXPECT_NEAR(barcode.GetBCRotatedBounds().Right, 200, 1e-3);
  EXPECT_NEAR(barcode.GetBCRotatedBounds().Top, 50, 1e-3);
}

TEST_F(Barcode, KeepsTheBoundsOfItsBarsWithinMarks) {
  for (const char* const name : {"Code128", "EAN8", "CodablockF", "QR", "EANDatamatrix"}) {
    auto& barcode = AddBarcode(ClassOf({name}), "9638507");
    // Has no effect on matrix codes, which have their own module size and do not store a narrow
    // element.
    barcode.SetNarrowElement(0.5f);
    const float width = barcode.GetMMBounds().Width();
    barcode.SetWSArea(true);
    EXPECT_NEAR(barcode.GetMMBounds().Width(), width, 0.01) << name;
  }
}

TEST_F(Barcode, FollowsTheResolutionOfItsLayer) {
  auto& code39 = AddBarcode<TzelBC_Code39>("A");
  auto& ean = AddBarcode<TzelBC_EAN13>("1");
  auto& postnet = AddBarcode<TzelBC_Postnet>("12345");
  auto& maxicode = AddBarcode<TzelBC_Maxicode>("A");
  code39.SetNarrowElement(0.3f);
  ean.SetStandardCodeSize(TzelStandardCodeSize::scsSC2);
  EXPECT_EQ(code39.GetNarrowElement(), 0.29f);
  EXPECT_MM(postnet, (32 * 12 + 6 * 84 + 16 + 10) / 24.0, 3.25);
  EXPECT_MM(maxicode, 631 / 24.0, 625 / 24.0);

  SetResolution(8);
  EXPECT_EQ(code39.GetNarrowElement(), 0.25f);
  EXPECT_EQ(ean.GetNarrowElement(), 0.38f);
  EXPECT_EQ(ean.StandardCodeSize(), TzelStandardCodeSize::scsSC2);
  EXPECT_MM(postnet, (32 * 4 + 6 * 28 + 5 + 10) / 8.0, 3.25);
  EXPECT_MM(maxicode, 212 / 8.0, 200 / 8.0);
}

TEST_F(Barcode, GivesItsGroupTheSizeThatItHasOnTheLayer) {
  SetResolution(12);
  auto group = MakeShape<TZWDeGroup>();
  auto& maxicode = Add<TzelBC_Maxicode>(group.get());
  maxicode.SetText("A");
  Document.GetActiveLayer()->Add(std::move(group));
  EXPECT_MM(maxicode, 304 / 12.0, 300 / 12.0);
  EXPECT_EQ(maxicode.GetOwner()->GetBounds(), maxicode.GetBounds());
}

TEST_F(Barcode, LosesItsStandardSizeToAnyOtherSize) {
  SetResolution(12);
  auto& ean = AddBarcode<TzelBC_EAN13>("1");
  const std::function<void()> changes[] = {
      [&] { ean.SetHeight(10); }, [&] { ean.SetNarrowElement(1); }, [&] { ean.ResizeBy(50, 0); }};
  for (const auto& change : changes) {
    ean.SetStandardCodeSize(TzelStandardCodeSize::scsSC2);
    ean.MoveBy(1, 1);
    EXPECT_EQ(ean.GetNarrowElement(), 0.33f);
    EXPECT_NEAR(ean.GetHeight(), 26.1, 0.14);
    EXPECT_EQ(ean.StandardCodeSize(), TzelStandardCodeSize::scsSC2);
    change();
    EXPECT_EQ(ean.StandardCodeSize(), TzelStandardCodeSize::scsCustomSize);
  }
}

TEST_F(Barcode, OfTwoDimensionsIsAsLargeAsItsModules) {
  SetResolution(12);
  auto& qr = AddBarcode<TzelBC_QR>("A");
  qr.SetDotSize(0.3f);
  EXPECT_MM(qr, 21 * 0.333, 21 * 0.333);
  qr.SetHeight(21.2f);
  EXPECT_EQ(qr.DotSize(), 1);

  auto& matrix = AddBarcode<TzelBC_DataMatrix>("A");
  matrix.SetSize(TzelDMSizes::zeldmSize24x24);
  matrix.Resize(Units(12), Units(20));
  EXPECT_MM(matrix, 12, 12);
  matrix.SetSize(TzelDMSizes::zeldmSize12x26);
  EXPECT_TRUE(matrix.PrintAsRectangle());
  EXPECT_MM(matrix, 13, 6);

  auto& micro = AddBarcode<TzelBC_MicroPDF417>("ABC");
  for (int columns = 1; const int modules : {55, 82, 99}) {
    micro.SetDataColumns(static_cast<TzelMicroPDF417Cols>(columns++));
    EXPECT_NEAR(micro.GetWidth(), modules * 0.5, 1e-3);
  }
  micro.SetModuleWidth(0.6f);
  EXPECT_FLOAT_EQ(micro.ModuleHeight(), 1.75f);
  micro.SetModuleHeight(8 / 12.0f);
  EXPECT_FLOAT_EQ(micro.ModuleWidth(), 2 / 12.0f);
}

TEST_F(Barcode, OfStackedRowsGetsTheNearestHeightAtOnce) {
  for (const int wanted : {8, 15, 40}) {
    auto& barcode = AddBarcode<TzelBC_PDF417>("ABCDEFGHIJKLMNOPQRSTUVWXYZ 0123456789");
    barcode.SetHeight(static_cast<float>(wanted));
    const float height = barcode.GetHeight();
    EXPECT_NEAR(height, wanted, 0.4);
    barcode.SetHeight(static_cast<float>(wanted));
    EXPECT_EQ(barcode.GetHeight(), height);
  }
}

TEST_F(Barcode, OfSomeSymbologiesHasAHeightOfItsOwn) {
  auto& databar = AddBarcode<TzelBC_RSS14>("1");
  databar.SetMode(TzelRSS14Mode::rssStacked);
  EXPECT_MM(databar, 12.5, 3.25);
  databar.SetMode(TzelRSS14Mode::rssStackedOmni);
  EXPECT_MM(databar, 12.5, 23);
  databar.SetCompositeData("(17)250101");
  EXPECT_MM(databar, 14.25, 25.75);

  auto& parcel = AddBarcode<TzelBC_DBP>("56310243031");
  parcel.SetHeight(10);
  EXPECT_NEAR(parcel.GetHeight(), 30, 0.14);
}

TEST_F(Barcode, IsNotPrintedWithLinkedDataThatItCannotHold) {
  const struct {
    const char* Class;
    QStringList Held;
    QStringList Refused;
  } cases[] = {{"EAN13", {"", "4006381", "4006381333931 "}, {"04006381333931", "n/a"}},
               {"EAN8", {"9638507", "96385074"}, {"4006381333931"}},
               {"UPCA", {"036000291452"}, {"0036000291452"}},
               {"ITF14", {"1540014128876", "15400141288763"}, {"154001412887631"}},
               {"RSS14", {"1540014128876", "15400141288763 "}, {"15400141288762"}},
               {"DBP", {"56.310 243.031", "21348075016401"}, {"5631024303"}},
               {"EAN18", {"340123450000000000", "34012345000000000"}, {"4006381333931", "n/a"}},
               {"PZN", {" ", "PZN 0123456", "01234562"}, {"n/a", "3", "4150012345678"}},
               {"Code128", {"Any length, 0123456789012345678901234567890"}, {"Größe"}},
               {"QR", {"Größe €"}, {"[U:FNC1]0115400141288763"}}};
  auto& source = Add<TzelText>();
  for (const auto& [barcodeClass, held, refused] : cases) {
    auto& barcode = AddBarcode(ClassOf({barcodeClass}), "1");
    barcode.DataLink().SetVariable(&source);
    for (const QString& data : held) {
      source.SetText(data);
      EXPECT_NO_THROW(CheckBarcodes(Document)) << barcodeClass << " " << data.toStdString();
      EXPECT_EQ(barcode.BarcodePart().Bitmap().IsEmpty(), data.trimmed().isEmpty());
    }
    for (const QString& data : refused) {
      source.SetText(data);
      EXPECT_THROW(CheckBarcodes(Document), EzelException) << barcodeClass << data.toStdString();
    }
    barcode.SetInvisible(true);
    EXPECT_NO_THROW(CheckBarcodes(Document));
    barcode.Destroy();
  }
}

TEST_F(Barcode, IsNotPrintedWithALinkedElementOfAnotherLength) {
  const TConstructionItemValues gtin{
      .AI = "01", .MaxLength = 14, .FixedLength = true, .IsNumeric = true, .CheckDigit = "MOD10"};
  const TConstructionItemValues date{.AI = "17", .MaxLength = 6, .FixedLength = true};
  const TConstructionItemValues lot{.AI = "10", .MaxLength = 20};
  const struct {
    TConstructionItemValues Element;
    QStringList Held;
    QStringList Refused;
  } cases[] = {
      {gtin, {"1540014128876", "15400141288763"}, {"", "15400141288762", "154001412887631"}},
      {date, {"260131", "20260131"}, {"2026131", ""}},
      {lot, {"L-1"}, {"L(21)1", "Größe"}}};
  auto& source = Add<TzelText>();
  for (const auto& [element, held, refused] : cases) {
    auto& barcode = AddBarcode<TzelBC_EAN128>("");
    TzelBCConstructionItem& item = barcode.GetBCConstruction().Add();
    static_cast<TConstructionItemValues&>(item) = element;
    item.Datalink().SetVariable(&source);
    for (const QString& data : held) {
      source.SetText(data);
      EXPECT_NO_THROW(CheckBarcodes(Document)) << data.toStdString();
    }
    for (const QString& data : refused) {
      source.SetText(data);
      EXPECT_THROW(CheckBarcodes(Document), EzelException) << data.toStdString();
    }
    source.SetText("  " + held.front());
    const QString withBlanks = barcode.GetText();
    source.SetText(held.front());
    EXPECT_EQ(withBlanks, barcode.GetText());
    barcode.Destroy();
  }
}

TEST_F(Barcode, TellsOfAnElementThatMakesAnotherNumberOfAnEAN) {
  auto& barcode = AddBarcode<TzelBC_EAN128>("");
  TConstructionItemValues& gtin = barcode.GetBCConstruction().Add();
  gtin = {.AI = "01", .Data = "4006381333931", .MaxLength = 14, .CheckDigit = "MOD10"};
  EXPECT_EQ(EANTakenForGtin(barcode), "4006381333931");
  gtin.Data.prepend(u'0');
  EXPECT_EQ(EANTakenForGtin(barcode), "");
}

TEST_F(Barcode, OfSomeSymbologiesPutsItsDataRight) {
  auto& pzn = AddBarcode<TzelBC_PZN>("123456789");
  EXPECT_EQ(pzn.GetHumanReadLine(), "PZN - 12345678");
  EXPECT_EQ(TzelBC_PZN::CheckText("3"), "");
  EXPECT_EQ(TzelBC_PZN::CheckText("PZN 0123456"), "01234562");

  auto& fim = AddBarcode<TzelBC_FIM>("B");
  for (const auto& [typed, kept] : {std::pair("", "B"), {"x", "D"}, {"5", "A"}, {"Cabc", "Cabc"}}) {
    fim.SetText(typed);
    EXPECT_EQ(fim.GetText(), kept);
  }
  EXPECT_EQ(AddBarcode<TzelBC_HIBC>("XYZ12").GetQText(), "XYZ1");
}

// The mask gives typed numbers their identifier, but the data of a column can lack it.
TEST_F(Barcode, OfAShippingUnitCompletesItsNumber) {
  const struct {
    const char* Prefix;
    const char* Data;
    bool IsCorrected;
  } cases[] = {{"", "(00)340123450000000000", false},   {"", "340123450000000000", false},
               {"", "00 3 4012345 000000000 0", false}, {"", "34012345000000000", false},
               {"(00)", "340123450000000000", false},   {"3401234", "5000000000", false},
               {"", "340123450000000001", true},        {"(00)3401234", "50000000001", true}};
  auto& barcode = AddBarcode<TzelBC_EAN18>("");
  for (const auto& [prefix, data, isCorrected] : cases) {
    barcode.SetPrefix(prefix);
    barcode.SetText(data);
    EXPECT_EQ(barcode.GetHumanReadLine(), "(00)340123450000000000") << data;
    EXPECT_EQ(!CorrectedNumber(barcode).isEmpty(), isCorrected) << data;
  }
  // This number has lost the zero in front.
  barcode.SetPrefix("");
  barcode.SetText("40123450000000009");
  EXPECT_TRUE(FilledNumbers(barcode).at(0).LooksShortened(barcode.GetText()));
  // A counter shows no leading zeros.
  auto& counter = Add<TzelCounter>();
  counter.SetMaxValue(999999999);
  counter.SetCurrentValue(1);
  barcode.SetPrefix("34012345");
  barcode.DataLink().SetVariable(&counter);
  EXPECT_EQ(barcode.GetHumanReadLine(), "(00)340123450000000017");
}

TEST_F(Barcode, ReadsAnElementThatLacksMostValues) {
  auto& qr = Add<TzelBC_QR>();
  qr.LoadFromXML(
      TParsed("<o><Name>Q</Name><Text>A</Text><Rect><Left>10</Left><Top>5</Top><Right>20</Right>"
              "<Bottom>30</Bottom></Rect><BarCodePart><BarDotSize>0.5</BarDotSize>"
              "<DotSize>2</DotSize></BarCodePart></o>"),
      false);
  EXPECT_EQ(qr.Model(), TzelQRCodeModel::bcMODEL1);
  EXPECT_EQ(qr.RotationCenter(), TZWDeRotationCenter::zwdroRefPoint);
  EXPECT_MM(qr, 10.5, 10.5);
  EXPECT_NEAR(qr.GetBottom(), 30, 1e-4);

  auto& matrix = AddBarcode<TzelBC_DataMatrix>("A");
  matrix.SetPrintAsRectangle(true);
  EXPECT_TRUE(XmlOf(matrix).contains("</Bottom>1</Rect>"));
  auto& ean = AddBarcode<TzelBC_EAN13>("1");
  ean.SetCheckDigit(true);
  EXPECT_TRUE(XmlOf(ean).contains("<NOCHECK>1</NOCHECK>"));
}

TEST_F(Barcode, HandsItsSettingsToOneOfAnotherSymbology) {
  Document.UserSettings().SetLabelColor(clRed);
  auto& codabar = AddBarcode<TzelBC_Codabar>("123");
  EXPECT_EQ(codabar.GetBrushColor(), clRed);
  codabar.SetNarrowElement(0.5f);
  codabar.SetInterpretation(false);
  codabar.SetDrawTransparent(false);
  codabar.SetMaxWidth(20);
  codabar.SetAdditionalMod16CheckDigit(true);
  Document.GetBCVerifier().SetLinkedShape(&codabar);

  const auto code39 = MakeShape<TzelBC_Code39>();
  code39->ObjectsDB = &Document;
  code39->Assign(codabar);
  EXPECT_EQ(code39->GetBarcodeTypeAsText(), "code39");
  EXPECT_EQ(code39->GetNarrowElement(), 0.5f);
  EXPECT_EQ(code39->GetRatio(), 3);
  EXPECT_FALSE(code39->GetDrawTransparent());
  EXPECT_EQ(code39->MaxWidth(), 20);
  EXPECT_FALSE(code39->AdditionalMod43CheckDigit());
  EXPECT_EQ(code39->RefPoint(), codabar.RefPoint());
  EXPECT_EQ(code39->GetHeight(), codabar.GetHeight());
  EXPECT_EQ(Document.GetBCVerifier().LinkedShape(), code39.get());
}

TEST_F(Barcode, IsListedByNameWithinItsCategory) {
  using namespace TzelRegisterBarcode;
  using enum TzelBarcodeCategory;
  EXPECT_EQ(CountInCategory(bcBCCat_1D), 22);
  EXPECT_EQ(GetBarcodeNameByIndex(bcBCCat_Composite, 1), "RSS14");
  EXPECT_EQ(GetBarcodeIndexInCategory(bcBCCat_1D, &TzelBC_Code128::kClass), 4);
  EXPECT_EQ(FindBarcodeName(&TzelBC_RSS14Expanded::kClass), "GS1 Databar Expanded");
  EXPECT_EQ(GetBarcodeCategory(&TzelBC_RSS14Expanded::kClass), bcBCCat_Composite);
  for (const TRegisterBarcodeInfosRec& record : GetEnumerator()) {
    const ShapePtr made = record.BCShapeClass->Create();
    EXPECT_EQ(dynamic_cast<TzelBarcode&>(*made).GetBarcodeType(), record.BarcodeType);
  }

  // A plug-in may register a symbology. When the plug-in is gone, documents can still load its
  // barcodes.
  constexpr auto kType = TzelBarcodeType::bcBarcode_EAN_128;
  RegisterBarcode(bcBCCat_GS1, &TzelBC_EAN128::kClass, "EAN128", kType, "");
  EXPECT_EQ(FindBarcodeClass(kType), &TzelBC_EAN128::kClass);
  UnRegisterBarcode(&TzelBC_EAN128::kClass);
  EXPECT_EQ(FindBarcodeClass(kType), nullptr);
  EXPECT_EQ(TZWDeRegister::FindShape("TzelBC_EAN128"), &TzelBC_EAN128::kClass);
}

}  // namespace
}  // namespace orv
