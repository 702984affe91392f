#include <gmock/gmock.h>

#include <QProcess>

#include "base/safe_file.h"
#include "base/testing/temporary_root.h"
#include "common/files/host_path.h"
#include "common/testing/print_qt.h"
#include "container/datasets/error.h"
#include "model/objects/markup/lexer.h"
#include "plugins/tools/token_catalog/stores/exchange_file.h"

namespace orv::keywords {
namespace {

using enum TzelKeyWordLanguage;
using ::testing::HasSubstr;

class KeywordStores : public ::testing::Test {
 protected:
  QString Path(const char* name) const { return FromHostPath(Folder / name); }
  std::string Content(const char* name) const { return base::ReadWholeFile(Folder / name); }

  // Runs the Python script in the folder, and returns its output.
  QString Python(const QString& script) const {
    QProcess python;
    python.setWorkingDirectory(Path(""));
    python.start("/usr/bin/python3", {"-X", "utf8", "-c", "import sqlite3, zipfile\n" + script});
    python.waitForFinished();
    EXPECT_EQ(python.exitCode(), 0) << python.readAllStandardError().toStdString();
    return QString::fromUtf8(python.readAllStandardOutput()).trimmed();
  }

  qint64 IDOf(const QString& keyword) const {
    const std::vector<TStandardKeyword> keywords = ReadStandardKeywords(Path(""));
    return std::ranges::find(keywords, keyword, &TStandardKeyword::Keyword)->ID;
  }

  const base::testing::TemporaryFolder Folder;
  TKeywordCatalog Catalog{Path("")};
  TUserKeywords& User = Catalog.UserKeywords();
};

TEST_F(KeywordStores, EveryStandardKeywordIsOneWordOfATextAndFoundInItsLanguage) {
  std::map<TzelKeyWordLanguage, int> counts;
  for (const TStandardKeyword& keyword : ReadStandardKeywords(Path(""))) {
    const TzelKeyWordLanguage language = LanguageOfCode(keyword.LanguageCode).value();
    EXPECT_EQ(keyword.LanguageName, TzelKeyWordLongLanguages[static_cast<int>(language)]);
    TzelLexer(keyword.Keyword).SplitIntoWords([&](QStringView word) {
      EXPECT_EQ(word, keyword.Keyword);
      EXPECT_TRUE(Catalog.IsKeyWord(word.toString().toLower(), language)) << word.toUtf8().data();
      return true;
    });
    ++counts[language];
  }
  EXPECT_EQ(counts.size(), 11u);
  EXPECT_THAT(counts, ::testing::Each(::testing::Pair(::testing::_, ::testing::Ge(60))));
}

TEST_F(KeywordStores, AWordIsLookedUpInTheListsOfTheGivenLanguages) {
  EXPECT_FALSE(Catalog.IsKeyWord("", zelkwlUser));
  EXPECT_FALSE(exists(Folder / "orv_tokencatalog.adb")) << "An empty word prepares nothing";
  User.Load();
  User.Post({.Keyword = "ÄPFEL"});
  User.Post({.Keyword = "Κανέλας"});
  User.Post({.Keyword = "Milch", .Enabled = false});

  const struct {
    const char* Word;
    TzelKeyWordLanguages Languages;
    bool IsKeyword;
  } cases[] = {{"milch", zelkwlGerman, true},
               {"Milch", zelkwlGerman, false},
               {"milch", {}, false},
               {"milch", zelkwlUser, false},
               {"milch", {zelkwlUser, zelkwlGerman}, true},
               {"milch", TzelKeyWordLanguages::FromBits(0xF000), false},
               {"mjölk", zelkwlGreek, false},
               {"mjölk", {zelkwlGreek, zelkwlSwedish, zelkwlPolish}, true},
               {"äpfel", zelkwlUser, true},
               {"äpfel", zelkwlGerman, false},
               {"äpf", zelkwlUser, false},
               {"ΚΑΝΈΛΑΣ", zelkwlUser, true}};
  for (const auto& [word, languages, isKeyword] : cases)
    EXPECT_EQ(Catalog.IsKeyWord(word, languages), isKeyword) << word << ' ' << languages.Bits();
  EXPECT_TRUE(Catalog.IsKeyWord(QString("ΓΑΛΑΚΤΟΣ").toLower(), zelkwlGreek));
}

TEST_F(KeywordStores, UserKeywordsAreSingleWordsAndUniqueInAnyCase) {
  User.Load();
  TUserKeyword apples = User.Post({.Keyword = " Äpfel "});
  EXPECT_THROW(User.Post({.Keyword = "äpfel"}), EDataSetError);
  for (const char* const keyword : {" ", "vitamin C", "l'ail", "(soy)"})
    EXPECT_THROW(User.Post({.Keyword = keyword}), EDataSetError) << keyword;
  apples.Keyword = "ÄPFEL";
  User.Post(apples);
  TUserKeyword renamed = User.Post({.Keyword = "pear"});
  renamed.Keyword = "ail";
  User.Post(renamed);
  User.Delete(User.Post({.Keyword = "plum"}).ID);
  EXPECT_FALSE(User.IsEnabled("pear") || User.IsEnabled("plum"));

  const QString open = "d = sqlite3.connect('orv_Usertokencatalog.adb', isolation_level=None)\n";
  Python(open + "d.execute(\"INSERT INTO UserTokenCatalog (KEYWORD) VALUES ('')\")");
  Catalog.RefreshTokenCatalogList();
  EXPECT_EQ(Python(open + "print(*d.execute('SELECT KEYWORD, UKW_ID = ID, ENABLED, "
                          "date(cbModification) NOT NULL FROM UserTokenCatalog'))"),
            "('ÄPFEL', 1, 1, 1) ('ail', 1, 1, 1)");
}

TEST_F(KeywordStores, TheSettingsFileLeavesDefaultsOut) {
  EXPECT_EQ(Catalog.Global, TGlobalSettings{});
  const TGlobalSettings all{{{TFontStyle::fsBold, TFontStyle::fsUnderline},
                             TColor{0x0000FF},
                             TzelTextCase::TzeltcToLower},
                            {zelkwlUser, zelkwlGerman}};
  Catalog.Settings().SaveKeyWordSettings({.Languages = zelkwlUser});
  EXPECT_THAT(Content("TokenCatalog.xml"), HasSubstr("<KWSettings />"));
  EXPECT_EQ(TKeywordCatalog(Path("")).Global, TGlobalSettings{.Languages = zelkwlUser});

  Catalog.Settings().SaveStandardKeyWord(std::vector<qint64>{7});
  Catalog.Settings().SaveKeyWordSettings(all);
  EXPECT_EQ(Content("TokenCatalog.xml"), R"(<?xml version="1.0" encoding="UTF-8"?>
<TokenCatalog version="1.0">
  <Standard>
    <o Value="0" ID="7" />
  </Standard>
  <KWSettings>
    <KeyWordLanguages>5</KeyWordLanguages>
    <KeyWordStyle>5</KeyWordStyle>
    <KeyWordCase>2</KeyWordCase>
    <KeyWordColor>255</KeyWordColor>
  </KWSettings>
</TokenCatalog>
)");
  EXPECT_EQ(TKeywordCatalog(Path("")).Global, all);

  base::WriteFileSafely(Folder / "TokenCatalog.xml", "<TokenCatalog><KWSettings><KeyWordSty");
  EXPECT_EQ(TKeywordCatalog(Path("")).Global, TGlobalSettings{});
}

TEST_F(KeywordStores, AListedStandardKeywordIsOffWhateverItsValue) {
  // This number is stored in users' files, so it must never change.
  ASSERT_EQ(IDOf("Gluten"), 2001);
  base::WriteFileSafely(
      Folder / "TokenCatalog.xml",
      R"(<TokenCatalog><Standard><o Value="1" ID="2001"/></Standard></TokenCatalog>)");
  Catalog.ReloadKeyWordSettings();
  EXPECT_FALSE(Catalog.IsKeyWord("gluten", zelkwlGerman));
  EXPECT_TRUE(Catalog.IsKeyWord("gluten", zelkwlEnglish));
}

TEST_F(KeywordStores, TheExchangeFileIsAZipArchiveOfBothFiles) {
  User.Load();
  User.Post({.Keyword = "Äpfel"});
  Catalog.Settings().SaveKeyWordSettings({.Languages = zelkwlDutch});
  base::WriteFileSafely(Folder / "a.kwx", "an older file");
  ExportConfiguration(Catalog, Path("a.kwx"));
  EXPECT_EQ(Python("z = zipfile.ZipFile('a.kwx')\n"
                   "print(*((n, z.read(n) == open(n, 'rb').read()) for n in z.namelist()))"),
            "('orv_Usertokencatalog.adb', True) ('TokenCatalog.xml', True)");
  EXPECT_THROW(ExportConfiguration(Catalog, Path("missing/a.kwx")), Ezel);
}

TEST_F(KeywordStores, ADamagedExchangeFileReplacesNothing) {
  User.Load();
  User.Post({.Keyword = "Äpfel"});
  Catalog.Settings().SaveKeyWordSettings({.Languages = zelkwlDutch});
  const std::string settings = Content("TokenCatalog.xml");
  const std::string database = Content("orv_Usertokencatalog.adb");
  const auto importOf = [&](const QString& entries) {
    Python(R"(
XML, ADB, good = 'TokenCatalog.xml', 'orv_Usertokencatalog.adb', '<TokenCatalog/>'
adb = open(ADB, 'rb').read()
def changed(statement):
    open('other', 'wb').write(adb)
    sqlite3.connect('other', isolation_level=None).execute(statement)
    return open('other', 'rb').read()
with zipfile.ZipFile('a.kwx', 'w', zipfile.ZIP_DEFLATED) as z:
    for name, content in )" +
           entries + ".items(): z.writestr(name, content)");
    return ImportConfiguration(Catalog, Path("a.kwx"));
  };

  for (const char* const entries :
       {"{'../' + XML: good}", "{XML: 'no XML', ADB: changed('DELETE FROM UserTokenCatalog')}",
        "{XML: '<zelPlugins/>'}", "{XML: good + ' ' * 5_000_000}", "{XML: good, ADB: ''}",
        "{XML: good, ADB: 'no database'}", "{XML: good, ADB: adb[:-5000]}",
        "{XML: good, ADB: changed('ALTER TABLE UserTokenCatalog DROP ENABLED')}",
        "{ADB: changed('CREATE TRIGGER t INSERT ON UserTokenCatalog BEGIN SELECT 1; END')}"})
    EXPECT_THROW(importOf(entries), Ezel) << entries;
  EXPECT_THROW((void)ImportConfiguration(Catalog, Path("TokenCatalog.xml")), Ezel);
  EXPECT_EQ(Content("TokenCatalog.xml"), settings);

  EXPECT_TRUE(importOf("{XML: good}"));
  EXPECT_EQ(Content("TokenCatalog.xml"), "<TokenCatalog/>");
  EXPECT_TRUE(Content("orv_Usertokencatalog.adb") == database);
}

}  // namespace
}  // namespace orv::keywords
