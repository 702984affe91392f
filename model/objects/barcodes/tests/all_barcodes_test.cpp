// Tests that apply to the barcodes of every symbology.
#include <QRegularExpression>

#include "drawing/testing/undo_walk.h"
#include "model/objects/barcodes/object/interpretation_barcode.h"
#include "model/objects/barcodes/tests/sample_barcodes.h"
#include "model/objects/testing/rendering.h"

namespace orv {
namespace {

using namespace testing;

using AllBarcodes = BarcodeTest;

// Changes the value of each option.
void ChangeOptions(TzelBarcode& barcode) {
  for (const TPublishedProperty* const option : barcode.Published().All()) {
    if (!option->Set || QLatin1String(option->Category) != u"Barcode") continue;
    const QVariant value = option->Get(barcode);
    if (option->Kind == TTypeKind::tkFloat) option->Set(barcode, value.toDouble() * 1.3);
    if (option->Kind == TTypeKind::tkEnumeration &&
        QLatin1String(option->Name) != u"Interpretation")
      option->Set(barcode, (value.toInt() + 1) % static_cast<int>(option->Members.size()));
  }
  barcode.SetMaxWidth(20);
}

// Set ORV_PICTURES to a folder to save pictures of the sheets there.
TEST_F(AllBarcodes, ComeBackFromAFileAsTheyWere) {
  SetResolution(12);
  const std::vector<TzelBarcode*> barcodes = AddSamples();
  for (const TzelBarcode* const barcode : barcodes)
    EXPECT_FALSE(barcode->GetBounds().IsEmpty()) << barcode->ClassName();
  for (const QString name : {"plain", "changed"}) {
    const auto loaded = Reload();
    EXPECT_EQ(Errors, QStringList());
    TZWDeLayer& again = *loaded->GetLayer(0);
    ASSERT_EQ(again.ItemCount(), std::ssize(barcodes));
    for (int i = 0; const TzelBarcode* const barcode : barcodes)
      EXPECT_EQ(XmlOf(*again.GetItem(i++)), XmlOf(*barcode));
    for (const TzelDeviceCapsInfo* device : {&kPaper, {}}) {
      const TRendering how{device ? 3.125 : 1.5, 0, device,
                           QSize(1250, 1000) * (device ? 3.125 : 1.5)};
      const QImage sheet = Render(*Document.GetActiveLayer(), how);
      EXPECT_TRUE(Render(again, how) == sheet);
      if (const QString folder = qEnvironmentVariable("ORV_PICTURES"); !folder.isEmpty())
        sheet.save(folder + "/barcodes_" + name + (device ? "_paper.png" : "_screen.png"));
    }
    for (TzelBarcode* const barcode : barcodes) ChangeOptions(*barcode);
  }
}

TEST_F(AllBarcodes, KeepTheirSizeHoweverOftenTheyAreRendered) {
  for (TzelBarcode* const barcode : AddSamples()) {
    barcode->SetWSArea(true);
    for (const float height : {11.0f, 13.3f, 14.6f, 40.0f}) {
      barcode->SetHeight(height);
      const TRectF bounds = barcode->GetBounds();
      barcode->ForceRedraw();
      EXPECT_EQ(barcode->GetBounds(), bounds) << barcode->ClassName();
    }
  }
}

TEST_F(AllBarcodes, AreAsBeforeWhenTheMarksAreSwitchedOffAgain) {
  for (TzelBarcode* const barcode : AddSamples()) {
    for (const bool showsLine : {true, false}) {
      if (auto* const linear = dynamic_cast<TzelInterpretationBarcode*>(barcode))
        linear->SetInterpretation(showsLine);
      const TRectF bounds = barcode->GetBounds();
      barcode->SetWSArea(true);
      barcode->SetWSArea(false);
      EXPECT_EQ(barcode->GetBounds(), bounds) << barcode->ClassName();
    }
  }
}

TEST_F(AllBarcodes, AreEmptyWithoutDataThatTheyCanEncode) {
  for (TzelBarcode* const barcode : AddSamples()) {
    const TzelBarcodeType type = barcode->GetBarcodeType();
    // These two symbologies correct their data.
    if (type == TzelBarcodeType::bcBarcode_PZN || type == TzelBarcodeType::bcBarcode_FIM) continue;
    const TRectF before = barcode->GetBounds();
    const QString text = barcode->GetText();
    for (const QString& bad : {QString(), QString(9000, u'\u20AC')}) {
      barcode->SetText(bad);
      EXPECT_EQ(barcode->GetBounds(), TRectF(before.Left, before.Top, before.Left, before.Bottom))
          << barcode->ClassName();
      EXPECT_TRUE(barcode->GetPaintedBox(0, 0, 1).IsEmpty());
    }
    barcode->SetText(text);
    EXPECT_EQ(barcode->GetBounds(), before) << barcode->ClassName();
  }
}

TEST_F(AllBarcodes, StandAbsurdNumbersInAFile) {
  const QRegularExpression number(
      "<(Left|Top|Right|Bottom|RefPt.|Rotation|NarrowElement|Ratio|WSarea|DotSize|Mod\\w+|"
      "ErrorLevel\\w+|Size|SC|MOD\\w*|COLS)>\\K[-0-9.e]+");
  const char* const absurd[] = {"1e37", "-1e37", "2000000000", "-7", "1e-30", "0", "nan", "900"};
  std::mt19937 random(1);
  for (const TzelBarcode* const barcode : AddSamples()) {
    for (int round = 0; round < 8; ++round) {
      QString stored = XmlOf(*barcode);
      for (auto match = number.match(stored); match.hasMatch();
           match = number.match(stored, match.capturedStart())) {
        if (random() % 4 == 0)
          stored.replace(match.capturedStart(), match.capturedLength(),
                         absurd[random() % std::size(absurd)]);
      }
      const ShapePtr loaded = barcode->ShapeClass()->Create();
      loaded->LoadFromXML(TParsed(stored), false);
      Render(*loaded, {.Device = round % 2 ? &kPaper : nullptr});
      EXPECT_EQ(static_cast<int>(loaded->Rotation()) % 90, 0);
    }
  }
}

class UndoOfBarcodes : public BarcodeTest, public ::testing::WithParamInterface<unsigned> {};

TEST_P(UndoOfBarcodes, EveryStateComesBack) {
  constexpr unsigned kShares = 8;
  TZWDeEditor editor;
  Document.SetSurface(&editor);
  Document.CreateNewLayer();
  SetResolution(GetParam() % 2 ? 8 : 12);
  TUndoWalk walk(editor, GetParam());
  // Each seed tests only a few symbologies, so that each of them gets many steps.
  for (size_t i = GetParam() % kShares; i < std::size(kSampleBarcodes); i += kShares) {
    AddBarcode(ClassOf(kSampleBarcodes[i]), kSampleBarcodes[i].Text, walk.Point());
    walk.Classes.push_back(ClassOf(kSampleBarcodes[i]));
  }
  Document.CreateNewLayer();
  // These properties are skipped, because most barcodes would be empty for the rest of the walk
  // with a random word as their data.
  walk.Skipped = {"Text", "Prefix", "Suffix", "CompositeData"};
  walk.Change<TzelBarcode>(
      "data", [&](TzelBarcode& b) { b.SetText(QString::number(walk.Number(1, 99999))); });
  walk.Change<TzelBarcode>("prefix", [&](TzelBarcode& b) { b.SetPrefix(walk.Flag() ? "0" : ""); });
  walk.Change<TzelBarcode>("border", [](TzelBarcode& b) { b.SetBorder(b.GetBorder() + 1); });
  walk.Change<TzelBarcode>("options", ChangeOptions);
  walk.Change<TzelBarcode>("dialog", [&](TzelBarcode& barcode) {
    const ShapePtr shape = barcode.ShapeClass()->Create();
    auto& copy = dynamic_cast<TzelBarcode&>(*shape);
    copy.Assign2(barcode, true);
    ChangeOptions(copy);
    copy.GetBCConstruction().Add().Data = "7";
    barcode.Assign2(copy, true);
  });
  walk.Change<TzelInterpretationBarcode>("font", [](TzelInterpretationBarcode& b) {
    b.GetTextFont().SetName(b.GetTextFont().Name() == u"Garuda" ? "Swiss 721" : "Garuda");
  });
  EXPECT_EQ(walk.Run(120), "");
  Document.SetSurface(nullptr);
}

INSTANTIATE_TEST_SUITE_P(Seeds, UndoOfBarcodes, ::testing::Range(1u, 9u));

}  // namespace
}  // namespace orv
