// Opens each window and menu of the designer, apart from the properties dialog, in both languages.
#include <QDockWidget>
#include <QMenu>

#include "common/computer/system_folders.h"
#include "common/files/ini_file.h"
#include "common/testing/dialog_driver.h"
#include "model/objects/printer_code/ruvo.h"
#include "model/testing/full_label.h"
#include "packages/framework/ribbon/ribbon.h"
#include "packages/framework/testing/window_review.h"
#include "plugins/designer/character_map/character_map.h"
#include "plugins/designer/tests/designer_fixture.h"
#include "plugins/designer/welcome/welcome_header.h"
#include "plugins/designer/window/close_dialog.h"
#include "plugins/designer/window/tool_windows.h"

namespace orv::testing {
namespace {

class EveryWindow : public DesignerTest, public ::testing::WithParamInterface<const char*> {
 protected:
  EveryWindow() {
    TzelIniFile reseller(TzelSystemFolders().GetZelCommonIniFilePath() + "Reseller.ini");
    for (const char* const key : {"Company", "Address1", "Contact", "Phone", "Email", "Homepage"})
      reseller.WriteString("Reseller", key, key);
    reseller.UpdateFile();
    Create();
    StartDesigner();
    UseLanguage(GetParam());
    Settings->ExpertMode = true;
    Host->resize(kSmallScreen);
  }
  ~EveryWindow() override { UseLanguage("en_US"); }

  // Checks the host's window with each of the designer's ribbon pages.
  void LookAtHost(const QString& name) {
    auto& ribbon = *Host->findChild<TzelRibbonBar*>();
    for (TzelPage* const page : ribbon.Pages()) {
      if (!page->Plugin) continue;
      ribbon.SetActivePage(page);
      LookAt(name + page->objectName(), *Host);
    }
  }
  static void LookAtMenus(const QString& name, const QWidget& window) {
    int number = 0;
    for (QMenu* const menu : window.findChildren<QMenu*>()) {
      menu->popup({});
      Settle();
      if (std::ranges::any_of(menu->actions(), &QAction::isVisible))
        LookAt(name + QString::number(++number), *menu);
      menu->close();
    }
  }
  void Visit(const char* name, const std::function<void()>& open) {
    UseDialog(open, [&](QDialog& dialog) { LookAtPages(name, dialog); });
  }

  // Adds a prompt of each kind that the user answers on the computer.
  void AddPrompts(TzelObjectsDB& label) {
    const auto add = [&](const char* question) -> TzelPrompt& {
      auto& prompt = static_cast<TzelPrompt&>(*label.AddObject(TzelLayoutObject::zelPrompt));
      prompt.SetPromptUse(TzelPromptUse::zelpuFormular);
      prompt.SetPrompt(question);
      return prompt;
    };
    add("Batch");
    add("Size").ChoiceList().SetStrings({"Small", "Large"});
    TzelPrompt& prompt = add("Article");
    prompt.SetDefaultText("008");
    TzelLookupDatalink& article = prompt.GetLookupDataLink();
    article.SetZelDatasource(&label.GetDBConnections().GetItem(0).Datasources().GetItem(0));
    article.SetKeyField("Code");
    article.SetListFields("Name");
    TzelCompoundPrompt& compound = label.GetCompoundPrompts().Add();
    for (const char* const question : {"Lot", "Sublot"}) {
      TzelPrompt& part = add(question);
      TzelCompoundPromptItem& item = compound.Add();
      item.SetPromptID(part.ID());
      part.SetCompoundPromptItem(&item);
      part.IncludeCompoundPromptInActionHistory([] {});
    }
  }
};

TEST_P(EveryWindow, FitsASmallScreenAndCutsNoText) {
  LookAtHost("welcome");
  Window().findChild<TWelcomeHeader*>()->findChildren<QAbstractButton*>().back()->click();
  LookAt("support", *Host);
  TzelObjectsDB& label = Documents().NewDocument().ObjectsDB();
  FillLabel(label, Folder / "");
  AddPrompts(label);
  TZWDeEditor& editor = Frame().Editor();
  for (const char* const name : {"actPromptList", "actInspectorForm", "actLayoutInspector"})
    Action(name).trigger();
  LookAtHost("layout");
  LookAtMenus("menu", *Host);
  editor.Select(label.ShapeByName("Text1"));
  Window().ToolWindows().Inspector().raise();
  LookAtHost("label");
  editor.SelectAll();
  LookAtMenus("selected", *Host);
  Visit("delete", [&] { editor.DeleteSelection(); });
  QDockWidget& prompts = Window().ToolWindows().PromptList();
  prompts.setFloating(true);
  prompts.resize(300, 640);
  LookAt("prompts", prompts);

  Visit("view", [&] { Action("actShowOptions").trigger(); });
  for (const auto unit : {TzelMeasuringUnit::zelmuMM, TzelMeasuringUnit::zelmuINCH}) {
    label.LayoutProperties().SetMeasuringUnit(unit);
    label.LayoutProperties().LayoutGrid().SetColumns(1 + static_cast<int>(unit));
    Visit(unit == TzelMeasuringUnit::zelmuMM ? "page" : "inches",
          [&] { Action("actPageSetup").trigger(); });
  }
  Visit("characters", [&] { TfrmCharMap::ShowCharMap(Host.get(), "Swiss 721", 0, true); });
  auto& ruvo = dynamic_cast<TzelRuvo&>(*label.ShapeByName("Ruvo1"));
  ruvo.SetLines({"' Greets", "for n = 1 to 5", "  print \"Hello\", n", "next n"});
  UseDialog([&] { Frame().DoEdit(&ruvo); },
            [&](QDialog& code) {
              LookAt("code", code);
              LookAtMenus("code menu", code);
              UseDialog([&] { code.findChild<QAction*>("actLibrarian")->trigger(); },
                        [](QDialog& librarian) {
                          LookAt("librarian", librarian);
                          LookAtMenus("librarian menu", librarian);
                        });
            });
  ASSERT_TRUE(Frame().Document().SaveAs(PathOf("Label.zel")));
  label.WidgetList().GetCounterList().front()->SetCurrentValue(7);
  Visit("close", [&] { AskToSave(*Host, Frame().Document(), {&Frame().Document()}); });
}

INSTANTIATE_TEST_SUITE_P(In, EveryWindow, ::testing::Values("en_US", "de_DE"));

}  // namespace
}  // namespace orv::testing
