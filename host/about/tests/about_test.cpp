#include <QAction>
#include <QPushButton>

#include "base/safe_file.h"
#include "base/testing/temporary_root.h"
#include "common/files/host_path.h"
#include "common/testing/dialog_driver.h"
#include "drawing/xml/xml_file.h"
#include "host/about/about_dialog.h"
#include "host/about/support_file.h"
#include "packages/framework/plugins/plugin_manager.h"

namespace orv {
namespace {

using ::testing::ElementsAre;

class About : public ::testing::Test {
 protected:
  About() {
    for (const char* const file : {"Broken.bpl", "Spare.bpl", "Notes.txt"})
      base::WriteFileSafely(FFolder / file, "x");
    FManager.PluginsFolder = FromHostPath(FFolder.Path());
    FManager.PackageList = {"Missing.bpl", "Broken.bpl"};
    FManager.LoadAll();
    FManager.PackageList += "Linked.bpl";
    FManager.Load("Linked.bpl", {[] {}, [] {}});
  }

  void Show(const std::function<void(QDialog&)>& use) {
    UseDialog([&] { ShowAboutBox(FOwner, FManager); }, use);
  }

  const base::testing::TemporaryFolder FFolder;
  TzelPfPluginManager FManager;
  QWidget FOwner;
};

TEST_F(About, OKWithoutAVisitToThePluginsKeepsTheirList) {
  Show([](QDialog& dialog) { dialog.accept(); });
  EXPECT_THAT(FManager.PackageList, ElementsAre("Missing.bpl", "Broken.bpl", "Linked.bpl"));
}

TEST_F(About, AddsRemovesAndOrdersPlugins) {
  Show([](QDialog& dialog) {
    auto& loaded = *dialog.findChild<QTreeWidget*>("lvLoadedPlugins");
    auto& available = *dialog.findChild<QTreeWidget*>("lvAvailablePlugins");
    const auto move = [&](QTreeWidget& list, const char* name, const char* button) {
      SelectRow(list, name);
      dialog.findChild<QPushButton*>(button)->click();
    };
    move(loaded, "Linked.bpl", "bRemove");
    move(loaded, "Broken.bpl", "bRemove");
    move(available, "Linked.bpl", "bAdd");
    EXPECT_FALSE(dialog.findChild<QAction*>("actLoadSooner")->isEnabled());
    dialog.findChild<QAction*>("actLoadLater")->trigger();
    move(available, "Spare.bpl", "bAdd");
    EXPECT_FALSE(dialog.findChild<QAction*>("actLoadLater")->isEnabled());
    EXPECT_THAT(Rows(available), ElementsAre("Broken.bpl"));
  });
  EXPECT_EQ(FManager.PackageList.size(), 3);
  Show([](QDialog& dialog) { dialog.accept(); });
  EXPECT_THAT(FManager.PackageList, ElementsAre("Missing.bpl", "Linked.bpl", "Spare.bpl"));
}

TEST_F(About, TheSupportFileTellsOfPluginsAndComputer) {
  const QString fileName = FromHostPath(FFolder / "PC_Config.xml");
  base::WriteFileSafely(HostPath(fileName), "<Config><Old/></Config>");
  TzelHostAppSupport::SaveSupportFile(fileName, FManager);
  pugi::xml_document document;
  ASSERT_TRUE(LoadXmlFile(document, fileName));
  const pugi::xml_node root = document.child("Config");
  std::vector<std::string> sections;
  for (const pugi::xml_node section : root.children()) sections.push_back(section.name());
  EXPECT_THAT(sections, ElementsAre("Zelwerk", "OS", "Computer", "CPU", "Bios", "Memory", "Network",
                                    "Ports", "Display", "Software"));

  for (const auto& [path, pattern] : std::initializer_list<std::pair<const char*, const char*>>{
           {"Zelwerk/InstalledPlugins/Plugin1/Status", "zelpcsOK"},
           {"Zelwerk/InstalledPlugins/Plugin2/Status", "zelpcsNotFound"},
           {"Zelwerk/InstalledPlugins/Plugin3/Status", "zelpcsFailed"},
           {"Zelwerk/AvailablePlugins/Plugin1", "Spare.bpl"},
           {"OS/Version", "[0-9]+\\.[0-9]+ Build [0-9]+"},
           {"OS/UAC", "True|False"},
           {"CPU/ProcessorCount", "[1-9][0-9]*"},
           {"Memory/Physical/Total", "[1-9][0-9]{2,6} MB"}})
    EXPECT_THAT(root.first_element_by_path(path).text().get(), ::testing::MatchesRegex(pattern))
        << path;
}

}  // namespace
}  // namespace orv
