#include "plugins/designer/character_map/character_map.h"

#include <QCheckBox>
#include <QPushButton>
#include <QTest>

#include "common/testing/dialog_answers.h"
#include "common/testing/print_qt.h"
#include "common/text/escapes.h"
#include "packages/framework/controls/font_combo_box.h"
#include "plugins/designer/character_map/character_grid.h"
#include "plugins/designer/character_map/character_info.h"

namespace orv {
namespace {

void Insert(TfrmCharMap& map, int filter, char16_t c) {
  map.SetFilter(filter);
  map.Grid().SetCharacter(c);
  map.findChild<QPushButton*>("btnInsertChar")->click();
}

QString ShownAt(TfrmCharMap& map, int filter, char16_t c) {
  map.SetFilter(filter);
  map.Grid().SetCharacter(c);
  return map.Grid().currentIndex().data().toString();
}

TEST(CharacterMap, CollectsEscapesOrCharactersForOneEditAtATime) {
  QWidget owner;
  TDialogAnswers answers;
  for (const bool asEscapes : {true, false}) {
    answers.Add([&](QDialog& dialog) {
      auto& map = static_cast<TfrmCharMap&>(dialog);
      EXPECT_EQ(map.findChild<TzelFontComboBox*>()->FontName(), "DejaVu Sans");
      map.findChild<QCheckBox*>()->setChecked(asEscapes);
      Insert(map, kBasicLatinFilter, 27);
      Insert(map, kLatin1SupplementFilter, u'é');
      Insert(map, kBarcodeCodesFilter, kFirstFunctionCharacter);
      map.accept();
    });
    EXPECT_EQ(TfrmCharMap::ShowCharMap(&owner, "dejavu SANS", 1, true), TModalResult::mrOk);
    const QString escapes = "[U:ESC][U:$00e9][U:FNC1]";
    EXPECT_EQ(TfrmCharMap::GetSelectedChars(),
              asEscapes ? escapes : TzelUtils::ParseForUnicodeChars(escapes));
  }
}

TEST(CharacterMap, NamesOnlyWhatHasNoGlyph) {
  QWidget owner;
  TfrmCharMap::SetCharMapVisible(&owner, true);
  TfrmCharMap& map = TfrmCharMap::CreateCharMap(&owner);
  EXPECT_EQ(ShownAt(map, kBasicLatinFilter, u' '), "SP");
  EXPECT_EQ(ShownAt(map, kBasicLatinFilter, u'!'), "!");
  EXPECT_EQ(ShownAt(map, kBarcodeCodesFilter, kLastFunctionCharacter), "2D");
  EXPECT_EQ(ShownAt(map, kAllCharsFilter, u'Ω'), "Ω");
  map.resize(map.size() * 1.5);
  EXPECT_EQ(map.Grid().currentIndex().data().toString(), "Ω");
  QTest::keyClick(&map.Grid(), Qt::Key_Escape);
  EXPECT_FALSE(TfrmCharMap::CharMapVisible());
}

TEST(CharacterMap, KnowsTheBlocksAndPropertiesOfUnicode) {
  const auto greek = std::ranges::find(CharFilters(), "Greek And Coptic", &TCharFilter::Name);
  ASSERT_NE(greek, CharFilters().end());
  EXPECT_EQ(FindCharFilter(greek->Value)->First, 0x370);
  EXPECT_EQ(greek->Last, 0x3FF);
  EXPECT_EQ(CharacterInfo(u'A').join('|'),
            "Character Type: UPPER CASE, HEX DIGIT, ALPHA|Bidirectional Layout: LEFT TO RIGHT|"
            "Text Processing: HALFWIDTH, ALPHA|Keyboard Code: U+0041, Alt+0065");
  EXPECT_EQ(CharacterInfo(u'5').at(1), "Bidirectional Layout: EUROPEAN NUMBER");
}

}  // namespace
}  // namespace orv
