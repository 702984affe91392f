#include <QFileInfo>

#include "base/safe_file.h"
#include "common/files/host_path.h"
#include "host/settings/config_file.h"
#include "host/settings/host_settings.h"
#include "host/settings/plugin_list.h"
#include "model/devices/testing/devices_fixture.h"
#include "packages/framework/documents/mru_files.h"

namespace orv {
namespace {

using ::testing::ElementsAre;

class SettingsTest : public DevicesFixture {
 protected:
  const base::testing::TemporaryFolder FFolder;
  const QString FFile = FromHostPath(FFolder / "zel.xml");
};

TEST_F(SettingsTest, EachSectionIsSavedWithoutLosingTheOthersAndOnlyTheOwnerReadsThem) {
  New().SetDeviceName("Packing & shipping");
  TConfigFile(FFile).SaveDevices(FDevices);
  TzelAppUserSettings settings;
  settings.AppStyle = TzelAppStyle::Black;
  settings.UserSettings.SetGridSizeX(2.5);
  TConfigFile(FFile).SaveGlobalSettings(settings);
  TzelMRUFiles files;
  files.SetItems({{"/labels/ä.zel", "two\r\nlines", true}, {"/labels/b.zel", "", false}});
  TConfigFile(FFile).SaveMRUFiles(files);

  const TConfigFile file(FFile);
  TzelDevices devices;
  file.LoadDevices(devices);
  EXPECT_EQ(devices.ExistDeviceName("Packing & shipping"), 0);
  TzelAppUserSettings loaded;
  file.LoadGlobalSettings(loaded);
  EXPECT_EQ(loaded.AppStyle, TzelAppStyle::Black);
  EXPECT_EQ(loaded.UserSettings.GridSizeX(), 2.5);
  TzelMRUFiles recent;
  file.LoadMRUFiles(recent);
  EXPECT_TRUE(recent.Items() == files.Items());
  EXPECT_FALSE(QFileInfo(FFile).permissions() & (QFile::ReadGroup | QFile::ReadOther));
}

TEST_F(SettingsTest, ABrokenFileIsKeptWhenItIsReplaced) {
  for (const char* const copy : {"zel.xml.broken", "zel.xml.broken2"}) {
    const std::string broken = std::string("<Config><zelDevices>") + copy;
    base::WriteFileSafely(HostPath(FFile), broken);
    TConfigFile file(FFile);
    file.SaveDevices(FDevices);
    file.SaveMRUFiles({});
    EXPECT_EQ(base::ReadWholeFile(FFolder / copy), broken);
  }
}

TEST_F(SettingsTest, AStyleOutOfRangeIsSilver) {
  for (const char* const xml : {"<s><AppStyle>0</AppStyle></s>", "<s><AppStyle>7</AppStyle></s>"}) {
    TzelAppUserSettings settings;
    settings.AppStyle = TzelAppStyle::Blue;
    settings.LoadFromXML(Parse(xml));
    EXPECT_EQ(settings.AppStyle, TzelAppStyle::Silver);
  }
}

TEST_F(SettingsTest, SwitchesComeBackUnlessSavingIsOffAndALanguageOfTwoLettersIsIgnored) {
  THostSettings first;
  first.ExpertMode = true;
  first.Language = "de";
  first.Save();
  first.SaveConfiguration = false;
  first.SetLabelCreatorWizard(false);

  const THostSettings second;
  EXPECT_TRUE(second.ExpertMode);
  EXPECT_EQ(second.Language, "");
  EXPECT_TRUE(second.LabelCreatorWizard());
}

TEST_F(SettingsTest, ThePluginListNamesEachPackageOnce) {
  TzelHostAppUtils::SavePluginsList(FFile, {"b.bpl", "a.bpl", "b.bpl"});
  QStringList list;
  EXPECT_TRUE(TzelHostAppUtils::LoadPluginsList(FFile, list));
  EXPECT_THAT(list, ElementsAre("b.bpl", "a.bpl"));
  base::WriteFileSafely(HostPath(FFile), "<zelPlugins/>");
  EXPECT_FALSE(TzelHostAppUtils::LoadPluginsList(FFile, list));
}

}  // namespace
}  // namespace orv
