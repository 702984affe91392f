#include "drawing/fonts/font_reference.h"

#include <gtest/gtest.h>

#include <QFile>
#include <QFontDatabase>

#include "common/font_manager.h"
#include "common/units.h"
#include "drawing/fonts/font_face.h"

namespace orv {
namespace {

const QString kFont = "Liberation Sans";

TEST(FontReference, ReadsTheFontsOwnMeasures) {
  const TzelRefFontInfo& info = TzelFontRef::GetRefFontMetrics(kFont);
  EXPECT_EQ(info.emSquare, 2048);
  EXPECT_EQ(info.tmAscent, 1854);
  EXPECT_EQ(info.tmDescent, 434);
  EXPECT_EQ(info.tmHeight, 2288);
  EXPECT_EQ(info.tmInternalLeading, 240);
  EXPECT_EQ(info.tmExternalLeading, 67);
  EXPECT_EQ(info.tmWeight, 400);
  EXPECT_EQ(&TzelFontRef::GetRefFontMetrics("LIBERATION sans"), &info);
  EXPECT_TRUE(TzelFontRef::IsTTF(kFont));
  EXPECT_FALSE(TzelFontRef::IsOTF(kFont));
  // This family also has an extra light face. The metrics must be those of the regular one.
  EXPECT_EQ(TzelFontRef::GetRefFontMetrics("DejaVu Sans").tmWeight, 400);
}

TEST(FontReference, ConvertsToSizes) {
  const double unitsPerMM = CoordsPixelsPerMMConvertValue;
  EXPECT_DOUBLE_EQ(TzelFontRef::CoordinatesFontFactor(kFont, 10), 10 * unitsPerMM / 2048);
  EXPECT_DOUBLE_EQ(TzelFontRef::ConvertToFontSize(kFont, 10, 1024), 5);
  EXPECT_DOUBLE_EQ(TzelFontRef::GetEMSizedTracking(kFont, 10, 5), 1024);
  EXPECT_DOUBLE_EQ(TzelFontRef::GetNeutralFontMetrics(kFont, 2048).tmHeight, 2288);
  EXPECT_NEAR(TzelFontRef::GetFontMetrics(kFont, 25.4).tmAscent, 72 * 1854 / 2048.0, 1e-5);
}

TEST(FontReference, MeasuresTextsWithoutRounding) {
  const TTextExtent extent = TzelFontRef::GetTextABCExtent(kFont, "OA");
  EXPECT_EQ(extent.Height, 2288);
  EXPECT_EQ(extent.A, 97);
  EXPECT_EQ(TzelFontRef::ABCWidthAddition(extent), 1593 + 1366);
  const TTextExtent none = TzelFontRef::GetTextABCExtent(kFont, "");
  EXPECT_EQ(none.Height, 0);
  EXPECT_EQ(TzelFontRef::ABCWidthAddition(none), 0);
}

TEST(FontReference, SubstitutesThroughTheFontManager) {
  zelFontManager->SetFontSubstitutions({"Missing Face=DejaVu Serif"});
  EXPECT_EQ(DesignFontOf(FontOf("Missing Face")).familyName(), "DejaVu Serif");
  EXPECT_EQ(DesignFontOf(FontOf("Swiss 721")).familyName(), kFont);
  EXPECT_EQ(DesignFontOf(FontOf("Swiss 721 Bold")).styleName(), "Bold");
  EXPECT_EQ(DesignFontOf(FontOf("DejaVu Sans", TFontStyle::fsBold)).styleName(), "Bold");
  zelFontManager->SetFontSubstitutions({});
}

TEST(FontReference, KernsByTheFontsTable) {
  EXPECT_TRUE(TzelFontRef::IsKerningAvailable(kFont));
  EXPECT_EQ(TzelFontRef::GetKerningValue(kFont, 'A', 'V'), -152);
  EXPECT_EQ(TzelFontRef::GetKerningValue(kFont, 'H', 'H'), 0);
  EXPECT_EQ(TzelFontRef::GetKerningValue(kFont, 'A', 0), 0);
  EXPECT_FALSE(TzelFontRef::IsKerningAvailable("Liberation Mono"));
}

TEST(FontReference, KernsByShapingWhereNoTableStands) {
  // Creates a copy of the font with another name, and with an unknown tag for its kerning table so
  // that it is not found.
  QFile file("/usr/share/fonts/truetype/liberation2/LiberationSans-Regular.ttf");
  ASSERT_TRUE(file.open(QIODevice::ReadOnly));
  QByteArray bytes = file.readAll();
  const auto utf16 = [](const char* text) {
    QByteArray big;
    for (; *text; ++text) big.append('\0').append(*text);
    return big;
  };
  bytes.replace(bytes.indexOf("kern"), 4, "kerx");
  bytes.replace(utf16("Liberation Sans"), utf16("Unkerned   Sans"));
  bytes.replace("Liberation Sans", "Unkerned   Sans");
  ASSERT_GE(QFontDatabase::addApplicationFontFromData(bytes), 0);
  zelFontManager->Init();

  EXPECT_TRUE(TzelFontRef::IsKerningAvailable("Unkerned   Sans"));
  EXPECT_EQ(TzelFontRef::GetKerningValue("Unkerned   Sans", 'A', 'V'), -152);
  EXPECT_EQ(TzelFontRef::GetKerningValue("Unkerned   Sans", 'H', 'H'), 0);
}

}  // namespace
}  // namespace orv
