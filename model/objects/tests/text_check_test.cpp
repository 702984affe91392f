#include "model/objects/text_check.h"

#include <gtest/gtest.h>

#include "common/font_manager.h"
#include "model/document/groups/group.h"
#include "model/objects/text/text.h"
#include "model/testing/document_fixture.h"

namespace orv {
namespace {

using TextCheck = testing::DocumentTest;

TEST_F(TextCheck, NamesTheFontsThatThisComputerLacks) {
  auto& text = Add<TzelText>();
  text.SetText("Price");
  text.TextFont().SetName("Arial");
  EXPECT_EQ(MissingFonts(Document), QStringList());
  auto& group = Add<TzelGroup>();
  for (const char* font : {"Unknown B", "Unknown A", "Unknown B"})
    Add<TzelText>(&group).TextFont().SetName(font);
  EXPECT_EQ(MissingFonts(Document), QStringList({"Unknown A", "Unknown B"}));

  const auto loaded = Reload();
  EXPECT_EQ(MissingFonts(*loaded), QStringList({"Unknown A", "Unknown B"}));
  zelFontManager->SetFontSubstitutions({"unknown a=DejaVu Sans"});
  EXPECT_EQ(MissingFonts(*loaded), QStringList("Unknown B"));
  zelFontManager->SetFontSubstitutions({});
}

TEST_F(TextCheck, NamesTheCharactersThatAFontLacks) {
  auto& text = Add<TzelText>();
  text.TextFont().SetName("Liberation Sans");
  text.SetText("Größe 5 µm\n<B>水</B>, 水\u2060 😀");
  text.SetSuffix("米");
  EXPECT_EQ(text.MissingCharacters(), "水😀米");
  text.TextFont().SetName("WenQuanYi Micro Hei");
  EXPECT_EQ(text.MissingCharacters(), "😀");
}

}  // namespace
}  // namespace orv
