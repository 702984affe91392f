#include "model/objects/hyphenation/hyphenator.h"

#include <gtest/gtest.h>

#include <fstream>

#include "base/testing/temporary_root.h"
#include "common/files/host_path.h"
#include "common/testing/print_qt.h"

namespace orv {
namespace {

QString Divided(THyphenator& hyphenator, const QString& locale, QString word) {
  const auto cuts = hyphenator.FindAndLoadHyphenDictionary(locale)->Hyphenate(word);
  for (auto cut = cuts.rbegin(); cut != cuts.rend(); ++cut) word.insert(*cut, '=');
  return word;
}

TEST(Hyphenator, DividesByTheRulesOfTheLanguage) {
  THyphenator& system = GetHunspell({});
  EXPECT_EQ(Divided(system, "en-US", "HYPHENATION"), "HY=PHEN=ATION");
  EXPECT_EQ(Divided(system, "de-DE", "Größenänderung"), "Grö=ßen=än=de=rung");
  EXPECT_EQ(Divided(system, "de-DE", "Schwarzwaldhäuser"), "Schwarz=wald=häu=ser");
  EXPECT_EQ(Divided(system, "fr-FR", "température"), "tem=pé=ra=ture");
  EXPECT_EQ(Divided(system, "xx-YY", "hyphenation"), "hy=phen=ation");
  EXPECT_EQ(Divided(system, "de_DE", "Ab"), "Ab");
}

TEST(Hyphenator, SearchesTheUsersFolderFirst) {
  const base::testing::TemporaryFolder folder;
  const QString path = FromHostPath(folder / "");
  EXPECT_EQ(THyphenator({path}).FindAndLoadHyphenDictionary("en-US"), nullptr);
  std::ofstream(folder / "hyph_en_US.dic") << "UTF-8\na1t\n";
  EXPECT_EQ(Divided(GetHunspell(path), "en-US", "hyphenation"), "hyphena=tion");
  EXPECT_EQ(Divided(GetHunspell(path), "de-DE", "Zucker"), "Zu=cker");
}

}  // namespace
}  // namespace orv
