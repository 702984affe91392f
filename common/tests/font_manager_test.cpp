#include "common/font_manager.h"

#include <gtest/gtest.h>

#include <QFont>
#include <QRegularExpression>
#include <thread>

#include "common/testing/print_qt.h"

namespace orv {
namespace {

TEST(FontManager, ChoosesTheFaceForAStoredName) {
  TzelFontManager manager;
  manager.Init();
  const QString installed = manager.LockList()->first();

  EXPECT_EQ(manager.CheckForFont(installed), installed);
  EXPECT_EQ(manager.CheckForFont("No such face"), "Arial");
  // Liberation Serif has the same metrics as Times New Roman, so the document keeps the name.
  EXPECT_EQ(manager.CheckForFont("Times New Roman"), "Times New Roman");
  EXPECT_EQ(manager.FaceOf("times new roman"), "Liberation Serif");

  // A substitution wins over an installed face.
  manager.SetFontSubstitutions({installed.toUpper() + "=Other"});
  EXPECT_EQ(manager.CheckForFont(installed), "Other");
}

TEST(FontManager, OffersThePrintersResidentFonts) {
  TzelFontManager manager;
  manager.Init();
  for (const auto& [font, face] : {std::pair{"Swiss 721", "Liberation Sans"},
                                   {"Swiss 721 Bold", "Liberation Sans"},
                                   {"Monospace 821", "Liberation Mono"},
                                   {"AR Heiti Medium GB-Mono", "WenQuanYi Micro Hei Mono"},
                                   {"Garuda", "Garuda"}}) {
    EXPECT_EQ(manager.LockList()->count(font), 1) << font;
    EXPECT_EQ(manager.CheckForFont(font), font);
    EXPECT_EQ(manager.FaceOf(font), face);
    // Without a substitute, Qt gives the font itself.
    EXPECT_EQ(QFont::substitute(font).toLower(), QString(face).toLower());
  }
}

TEST(FontManager, KnowsAFamilyOfSeveralFoundriesByItsName) {
  TzelFontManager manager;
  manager.Init();
  EXPECT_TRUE(manager.LockList()->filter(QRegularExpression(" \\[.*\\]$")).isEmpty());
  EXPECT_EQ(manager.FaceOf("Liberation Sans [1ASC]"), "Liberation Sans");
}

TEST(FontManager, ChangesWhileOtherThreadsAsk) {
  TzelFontManager manager;
  manager.Init();
  std::thread other([&] {
    for (int i = 0; i < 5000; ++i) EXPECT_EQ(manager.CheckForFont("No such face").size(), 5);
  });
  for (int i = 0; i < 5000; ++i)
    manager.SetFontSubstitutions(i % 2 ? QStringList() : QStringList{"No such face=Serif"});
  other.join();
}

TEST(FontManager, NeverOffersAnAlias) {
  TzelFontManager manager;
  manager.Init();
  const QString face = "DejaVu Sans";
  QFont::insertSubstitution(face, "Other");
  manager.Init();
  EXPECT_FALSE(manager.LockList()->contains(face));
  QFont::removeSubstitutions(face);
}

}  // namespace
}  // namespace orv
