#include <QCheckBox>
#include <QComboBox>
#include <QTest>

#include "common/files/ini_file.h"
#include "plugins/tools/label_import/import_plugin.h"
#include "plugins/tools/label_import/tests/import_fixture.h"

namespace orv::testing {
namespace {

class ImportPluginTest : public ImportTest {
 protected:
  bool Open(const QByteArray& program) {
    WriteFile("programs/a.b.lbl", program);
    Imported = std::make_unique<TzelDocument>();
    return Plugin.ImportFile(PathOf("programs/a.b.lbl"), *Imported, AutoClose, true);
  }

  TzelLegacyLabelImport Plugin;
  bool AutoClose = false;
};

TEST_F(ImportPluginTest, OptionsOfTheOpenDialogHoldForTheImport) {
  WriteFile("images/p.png", PngOf({600, 600}));
  const QByteArray program = "T:Word;1,5,0,3,3;é\nI:Picture;0,0,0;p";
  QWidget options;
  Plugin.CustomizeOpenDialog(options);
  const QList<QComboBox*> lists = options.findChildren<QComboBox*>();
  EXPECT_FALSE(lists[0]->isEnabled());
  options.findChild<QCheckBox*>()->click();
  QTest::keyClick(lists[0], Qt::Key_Home);
  QTest::keyClick(lists[1], Qt::Key_End);
  ASSERT_TRUE(Open(program));
  EXPECT_EQ(Object<TzelText>("Word").GetText(), "Ã©");
  EXPECT_NEAR(Object<TzelPicture>("Picture").GetMMBounds().Width(), 25.4, 0.01);
  EXPECT_EQ(Imported->GetFilename(), PathOf("programs/a.b.zel"));
  EXPECT_FALSE(Plugin.HasMessages() || AutoClose || QFile::exists(Imported->GetFilename()));

  QWidget again;
  Plugin.CustomizeOpenDialog(again);
  Open(program);
  EXPECT_NEAR(Object<TzelPicture>("Picture").GetMMBounds().Width(), 50.8, 0.01);
}

TEST_F(ImportPluginTest, SettingsHaveItSavedAndLoggedWithoutTheUser) {
  WriteFile("out/other", "");
  TzelIniFile settings(Plugin.GetPluginUserIniFileName());
  for (const char* key : {"Save", "Close", "LogToFile"}) settings.WriteBool("General", key, true);
  settings.WriteString("General", "FilePath", PathOf("out"));
  settings.UpdateFile();

  ASSERT_TRUE(Open("d PNG;p\n\x1B:" + PngOf({30, 20}) +
                   "\x1B"
                   "end-of-data\nI:Picture;0,0,0;p\nR X;1"));
  EXPECT_TRUE(AutoClose && Plugin.HasMessages() && !Plugin.ShowMessages());
  QFile log(PathOf("out/a.b.Log"));
  ASSERT_TRUE(log.open(QFile::ReadOnly));
  EXPECT_THAT(log.readAll().toStdString(),
              ::testing::HasSubstr("0 errors and 1 warnings\r\nObject named X"));
  const auto saved = NewDocument();
  saved->SetFileName(PathOf("out/a.b.zel"));
  ASSERT_EQ(saved->Load(), kLoaded);
  EXPECT_EQ(Named<TzelPicture>(*saved, "Picture").Picture().Width(), 30);

  // Without saving, the messages must be shown, because nobody would see them in a file.
  settings.WriteBool("General", "Save", false);
  settings.WriteString("General", "FilePath", PathOf("out/other"));
  settings.UpdateFile();
  Open("R X;1");
  EXPECT_TRUE(Plugin.ShowMessages());
}

}  // namespace
}  // namespace orv::testing
