#include "common/font_manager.h"

#include <gtest/gtest.h>

#include <QFont>

namespace orv {
namespace {

TEST(FontManager, ChoosesTheFaceForAStoredName) {
  TzelFontManager manager;
  manager.Init();
  const QString installed = manager.LockList()->first();

  EXPECT_EQ(manager.CheckForFont(installed), installed);
  EXPECT_EQ(manager.CheckForFont("No such face"), "Arial");

  // A substitution wins over an installed face.
  manager.SetFontSubstitutions({installed.toUpper() + "=Other"});
  EXPECT_EQ(manager.CheckForFont(installed), "Other");
}

TEST(FontManager, NeverOffersAnAlias) {
  TzelFontManager manager;
  manager.Init();
  const QString face = manager.LockList()->first();
  QFont::insertSubstitution(face, "Other");
  manager.Init();
  EXPECT_FALSE(manager.LockList()->contains(face));
  QFont::removeSubstitutions(face);
}

}  // namespace
}  // namespace orv
