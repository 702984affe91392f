#include <QTableView>

#include "base/safe_file.h"
#include "common/computer/system_folders.h"
#include "common/files/host_path.h"
#include "model/objects/text/text.h"
#include "packages/framework/controls/choice_list.h"
#include "packages/framework/testing/window_review.h"
#include "plugins/tools/token_catalog/dialog/standard_page.h"
#include "plugins/tools/token_catalog/token_catalog_plugin.h"
#include "plugins/tools/wizard_parts/testing/wizard_fixture.h"

namespace orv::testing {
namespace {

using enum TzelKeyWordLanguage;
using keywords::TStandardPage;
using ::testing::HasSubstr;
using ::testing::Not;

class KeywordDialog : public WizardTest<keywords::TzelTokenCatalog> {
 protected:
  static std::filesystem::path File(const char* name) {
    return HostPath(TzelSystemFolders().GetPluginCommonIniFilePath()) / name;
  }
  static std::string SettingsText() { return base::ReadWholeFile(File("TokenCatalog.xml")); }

  static QTableView& Grid(QDialog& window, int page) {
    auto& pages = *window.findChild<QTabWidget*>();
    pages.setCurrentIndex(page);
    return *pages.currentWidget()->findChild<QTableView*>();
  }

  static void Toggle(QDialog& window, const char* name) {
    for (QAbstractButton* const button : window.findChildren<QAbstractButton*>())
      if (button->accessibleName() == name) button->click();
  }

  static void ToggleLanguage(QDialog& window, TzelKeyWordLanguage language) {
    QAbstractItemView& list = *window.findChild<TzelCheckListEdit*>()->view();
    list.setCurrentIndex(list.model()->index(static_cast<int>(language), 0));
    QTest::keyClick(&list, Qt::Key_Space);
  }

  // Finds the keyword by typing it, and returns the cell with its switch.
  static QModelIndex FindStandard(QDialog& window, const char* keyword) {
    QTableView& grid = Grid(window, 1);
    grid.setCurrentIndex(grid.model()->index(0, TStandardPage::kKeyword));
    QTest::keyClicks(&grid, keyword);
    EXPECT_EQ(grid.currentIndex().data(), keyword);
    return grid.currentIndex().siblingAtColumn(TStandardPage::kEnabled);
  }

  static void ToggleStandard(QDialog& window, const char* keyword) {
    Grid(window, 1).setCurrentIndex(FindStandard(window, keyword));
    QTest::keyClick(&Grid(window, 1), Qt::Key_Space);
  }

  // Types a user keyword and leaves the editor open.
  static void TypeUserKeyword(QDialog& window, const char* keyword) {
    QTableView& grid = Grid(window, 2);
    ActionOf(window, "actAppend").trigger();
    QTest::keyClicks(grid.indexWidget(grid.currentIndex()), keyword);
  }

  static void UseLink(QDialog& window, const char* link, const QString& fileName) {
    UseDialog([&] { emit window.findChild<QLabel*>("links")->linkActivated(link); },
              [&](QDialog& chooser) {
                chooser.findChild<QLineEdit*>("fileNameEdit")->setText(fileName);
                chooser.accept();
              });
  }

  bool IsKeyword(const char* word) { return Wizard.IsKeyword(word, true, {}); }
};

TEST_F(KeywordDialog, OKSetsOffTheKeywordsOfAnOpenLabel) {
  auto& text = AddObject<TzelText>(TzelLayoutObject::zelText, "Ingredients");
  auto& expected = AddObject<TzelText>(TzelLayoutObject::zelText, "Expected");
  text.SetText("Water, milk, Sumac, eggs");
  text.SetUseKeyword(true);
  expected.SetText("Water, <B>MILK</B>, <B>SUMAC</B>, eggs");
  Label().SetIsModified(false);
  EXPECT_FALSE(text.HasSeveralStyles());

  EXPECT_EQ(Run({},
                [](QDialog& window) {
                  Toggle(window, "Keywords in bold");
                  Toggle(window, "Keywords to lower case");
                  Toggle(window, "Keywords to upper case");
                  ToggleStandard(window, "eggs");
                  TypeUserKeyword(window, "sumac");
                  window.accept();
                }),
            TModalResult::mrOk);

  EXPECT_TRUE(text.HasSeveralStyles());
  EXPECT_NEAR(text.GetBounds().Width(), expected.GetBounds().Width(), 1);
  EXPECT_FALSE(Label().IsModified());
  EXPECT_THAT(SettingsText(), AllOf(HasSubstr("<KeyWordLanguages>32767<"), HasSubstr("<o Value"),
                                    Not(HasSubstr("KeyWordColor"))));

  Run({}, [](QDialog& window) {
    EXPECT_EQ(FindStandard(window, "eggs").data(Qt::CheckStateRole), Qt::Unchecked);
    ToggleStandard(window, "eggs");
    window.accept();
  });
  EXPECT_TRUE(IsKeyword("eggs"));
  EXPECT_THAT(SettingsText(), Not(HasSubstr("<o Value")));
}

TEST_F(KeywordDialog, CancelKeepsOnlyTheLanguagesAndTheUsersWords) {
  Run({}, [](QDialog& window) {
    const auto isGreyed = [&](const char* keyword) {
      return FindStandard(window, keyword).data(Qt::BackgroundRole).isValid();
    };
    Toggle(window, "Keywords in bold");
    ToggleLanguage(window, zelkwlGerman);
    ToggleStandard(window, "eggs");
    EXPECT_TRUE(isGreyed("Weizen") && isGreyed("eggs") && !isGreyed("wheat"));
    TypeUserKeyword(window, "sumac");
    QTableView& grid = Grid(window, 2);
    QTest::keyClick(grid.indexWidget(grid.currentIndex()), Qt::Key_Return);
    QCoreApplication::processEvents();
    EXPECT_TRUE(window.isVisible());
    EXPECT_EQ(grid.currentIndex().column(), 1);
  });

  EXPECT_FALSE(exists(File("TokenCatalog.xml")));
  EXPECT_TRUE(IsKeyword("sumac") && IsKeyword("eggs") && !IsKeyword("weizen"));
  EXPECT_TRUE(Wizard.IsKeyword("weizen", false, zelkwlGerman));
  TzelTextFormatting formatting{.Color = clBlack};
  Wizard.GetKeywordGlobalFormat(formatting);
  EXPECT_EQ(formatting, TzelTextFormatting{});
}

TEST_F(KeywordDialog, ARefusedKeywordKeepsTheDialogOpen) {
  Run({}, [](QDialog& window) {
    TypeUserKeyword(window, "sumac");
    TypeUserKeyword(window, "SUMAC");
    EXPECT_THAT(MessageOf([&] { window.accept(); }).toStdString(), HasSubstr("already"));
    TypeUserKeyword(window, " ");
    EXPECT_EQ(MessageOf([&] { window.accept(); }), "A keyword cannot be empty");
    EXPECT_TRUE(window.isVisible());
    EXPECT_EQ(Grid(window, 2).model()->rowCount(), 1);
  });
}

TEST_F(KeywordDialog, AnImportBringsBackWhatWasExported) {
  const QString file = FromHostPath(Root / "shared");
  Run({}, [&](QDialog& window) {
    Toggle(window, "Keywords in italic");
    ToggleStandard(window, "eggs");
    TypeUserKeyword(window, "sumac");
    UseLink(window, "ExportKWConfiguration", file);

    Toggle(window, "Keywords in italic");
    ToggleStandard(window, "eggs");
    Grid(window, 2).selectRow(0);
    UseDialog(
        [&] { ActionOf(window, "actDelete").trigger(); },
        [](QDialog& box) { dynamic_cast<QMessageBox&>(box).button(QMessageBox::Yes)->click(); });
    window.accept();
  });
  EXPECT_TRUE(IsKeyword("eggs") && !IsKeyword("sumac"));

  Run({}, [&](QDialog& window) {
    UseLink(window, "ImportKWConfiguration", file + ".kwx");
    EXPECT_EQ(Grid(window, 2).model()->index(0, 0).data(), "sumac");
    EXPECT_EQ(FindStandard(window, "eggs").data(Qt::CheckStateRole), Qt::Unchecked);
  });
  EXPECT_TRUE(!IsKeyword("eggs") && IsKeyword("sumac"));
  TzelTextFormatting formatting;
  Wizard.GetKeywordGlobalFormat(formatting);
  EXPECT_EQ(formatting, TzelTextFormatting{.Style = TFontStyle::fsItalic});
}

TEST_F(KeywordDialog, ADamagedUserDatabaseIsReportedAndLeavesTheStandardKeywords) {
  base::WriteFileSafely(File("orv_Usertokencatalog.adb"), "no database");
  EXPECT_TRUE(Wizard.IsKeyword("milk", false, {zelkwlUser, zelkwlEnglish}));
  EXPECT_TRUE(QTest::qWaitFor([] {
    return std::ranges::any_of(QApplication::allWidgets(), [](const QWidget* widget) {
      return widget->property("text").toString().contains("Keywords cannot be highlighted");
    });
  }));
}

TEST_F(KeywordDialog, EveryPageFitsASmallScreenAndCutsNoText) {
  InEachLanguage([&] {
    Run({}, [](QDialog& window) {
      TypeUserKeyword(window, qUtf8Printable(GetCurrentLanguage().left(2)));
      LookAtPages("keywords", window);
    });
  });
}

using KeywordPlugin = HostTest;

TEST_F(KeywordPlugin, ShowsNothingWithoutADesigner) {
  auto& plugin = Add<keywords::TzelTokenCatalog>();
  Start();
  EXPECT_EQ(plugin.StartWizard(), TModalResult::mrNone);
}

}  // namespace
}  // namespace orv::testing
