#include "plugins/designer/commands/ribbon_pages.h"

#include <QToolButton>

#include "common/text/translate.h"
#include "packages/framework/interfaces/role_services.h"
#include "packages/framework/interfaces/services.h"
#include "plugins/designer/commands/format_selectors.h"
#include "plugins/designer/commands/menus.h"
#include "plugins/designer/commands/record_edit.h"

namespace orv {
namespace {

using TNames = std::initializer_list<const char*>;

// Makes a button that, unlike the tool bar's own, leaves a folded group open when it is clicked.
QToolButton* PlainButton(QAction* action) {
  auto* const button = new QToolButton;
  button->setAutoRaise(true);
  button->setFocusPolicy(Qt::NoFocus);
  button->setDefaultAction(action);
  return button;
}

QToolButton* MenuButton(QAction* action, QMenu* menu, QToolButton::ToolButtonPopupMode mode) {
  QToolButton* const button = PlainButton(action);
  button->setToolButtonStyle(Qt::ToolButtonTextBesideIcon);
  button->setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Fixed);
  button->setMenu(menu);
  button->setPopupMode(mode);
  // A folded group opens in a popup, which must be closed when the user wants to draw.
  QObject::connect(button, &QToolButton::triggered, button, [button] {
    if (button->window()->windowType() == Qt::Popup) button->window()->hide();
  });
  return button;
}

// Makes a button that shows and repeats the shape that was last chosen from its menu.
QToolButton* ShapeButton(const TDesignerActions& actions, const char* first, TNames choices) {
  QMenu* const menu = MakeMenu(actions, choices);
  QToolButton* const button = MenuButton(actions[first], menu, QToolButton::MenuButtonPopup);
  // A menu also reports its actions when they are triggered elsewhere, and it hides before it
  // reports the user's choice.
  const auto isOpen = std::make_shared<bool>(false);
  QObject::connect(menu, &QMenu::aboutToShow, button, [isOpen] { *isOpen = true; });
  QObject::connect(
      menu, &QMenu::aboutToHide, button, [isOpen] { *isOpen = false; }, Qt::QueuedConnection);
  QObject::connect(menu, &QMenu::triggered, button, [button, isOpen](QAction* chosen) {
    if (!*isOpen) return;
    button->removeAction(button->defaultAction());
    button->setDefaultAction(chosen);
  });
  return button;
}

QToolButton* DropDownButton(const TDesignerActions& actions, const char* name, TNames choices) {
  return MenuButton(actions[name], MakeMenu(actions, choices), QToolButton::InstantPopup);
}

void FillDrawing(TzelToolBar& bar, const TDesignerActions& a) {
  for (const char* const name : {"actToolSelect", "actInsertText", "actInsertPicture"})
    bar.AddLargeButton(*a[name]);
  bar.AddRows({{ShapeButton(
                   a, "actInsertLine",
                   {"actInsertRect", "actInsertCircle", "actInsertEllipse", "actInsertPolygon",
                    "actInsertLine", "actInsertArc", "actInsertRectFilled", "actInsertCircleFilled",
                    "actInsertEllipseFilled", "-", "actInsertBezier", "actInsertFreehand"})},
               {ShapeButton(a, "actInsertRect", {"actInsertRect", "actInsertRectFilled"})},
               {ShapeButton(a, "actInsertCircle",
                            {"actInsertCircle", "actInsertEllipse", "actInsertArc",
                             "actInsertCircleFilled", "actInsertEllipseFilled"})}});
}

void FillSpecial(TzelToolBar& bar, const TDesignerActions& a) {
  bar.AddLargeButton(*a["actInsertBarcode"]);
  bar.AddColumn({a["actInsertCounter"], a["actInsertDateTime"], a["actInsertPrompt"]});
  bar.AddColumn({a["actInsertFormula"], a["actInsertRuvo"]});
}

void FillObject(TzelToolBar& bar, const TDesignerActions& a) {
  bar.AddRows(
      {{DropDownButton(
           a, "actAlign",
           {"actAlignAllLeft", "actAlignAllCenter", "actAlignAllRight", "-", "actAlignAllTop",
            "actAlignAllVertCenter", "actAlignAllBottom", "-", "actCenterHorizontally",
            "actCenterVertically", "-", "actRotateLeft", "actRotateRight"})},
       {DropDownButton(a, "actArrange",
                       {"actArrangeBringForward", "actArrangeBringToFront", "-",
                        "actArrangeSendBackward", "actArrangeSendToBack", "-", "actArrangeGroup",
                        "actArrangeUngroup", "-", "actArrangePack", "actArrangeUnpack"})},
       {a["actShapeProperties"], a["actRemoveLink"], a["actArrangeLockSelection"]}});
}

void FillDatabase(TzelToolBar& bar, const TDesignerActions& a) {
  QToolButton* const connections =
      MenuButton(a["actDataConnections"], MakeMenu(a, {"actDataConnections", "actDatasources"}),
                 QToolButton::MenuButtonPopup);
  bar.AddRows({{connections, a["actShowDBGrid"]},
               {PlainButton(a["actFirst"]), PlainButton(a["actPrevious"]), new TRecordEdit(a),
                PlainButton(a["actNext"]), PlainButton(a["actLast"])}});
  bar.SetFoldedIcon(a["actDataConnections"]->icon());
  const auto* const wizards = Service<IZelDataSourceWizardServices>();
  bar.setVisible(wizards && wizards->DataSourceWizardExists());
}

}  // namespace

void FillDesignerPage(TzelPage& page, const TDesignerActions& a) {
  page.setObjectName("Designer1");
  FillDrawing(page.AddToolBar(N_("Drawing")), a);
  FillSpecial(page.AddToolBar(N_("Special")), a);
  page.AddToolBar(N_("Edit"))
      .AddRows({{a["actEditCut"], a["actEditCopy"]},
                {a["actEditPaste"], a["actEditDelete"]},
                {a["actEditUndo"], a["actEditRedo"]}});
  FillFontToolBar(page.AddToolBar(N_("Font")), a);
  FillPenToolBar(page.AddToolBar(N_("Outline and fill")), a);
  FillObject(page.AddToolBar(N_("Object")), a);
  FillDatabase(page.AddToolBar(N_("Database")), a);
  TzelToolBar& view = page.AddToolBar(N_("View"));
  view.AddLargeButton(*a["actPageSetup"]);
  view.AddLargeButton(*a["actShowOptions"]);
}

void FillArrangePage(TzelPage& page, const TDesignerActions& a) {
  page.setObjectName("Designer2");
  TzelToolBar& selection = page.AddToolBar(N_("Selection"));
  selection.AddColumn({a["actToolSelectAll"], a["actToolDeselect"], a["actArrangeLockSelection"]});

  TzelToolBar& order = page.AddToolBar(N_("Arrange"));
  order.AddColumn({a["actArrangeBringToFront"], a["actArrangeBringForward"], a["actEditNewLayer"]});
  order.AddColumn({a["actArrangeSendToBack"], a["actArrangeSendBackward"]});
  order.AddColumn({a["actArrangeGroup"], a["actArrangeUngroup"]});
  order.AddColumn({a["actArrangePack"], a["actArrangeUnpack"]});

  page.AddToolBar(N_("Align"))
      .AddRows({{a["actAlignAllLeft"], a["actAlignAllCenter"], a["actAlignAllRight"],
                 a["actCenterHorizontally"]},
                {a["actAlignAllTop"], a["actAlignAllVertCenter"], a["actAlignAllBottom"],
                 a["actCenterVertically"]},
                {a["actRotateLeft"], a["actRotateRight"]}});
  page.AddToolBar(N_("Points")).AddColumn({a["actToolPen"], a["actToolRemovePoint"]});

  TzelToolBar& view = page.AddToolBar(N_("View"));
  view.AddRows(
      {{a["actViewZoomIn"], a["actViewZoomOut"], a["actZoom100"], a["actRectangleZoom"]},
       {a["actWholePage"], a["actPageWidth"], a["actAutomaticResize"]},
       {a["actGridTypeDot"], a["actGridTypeLine"], a["actSnapToGrid"], a["actCursorGuide"]}});
  view.SetOptionAction(*a["actGridOptions"]);

  TzelToolBar& windows = page.AddToolBar(N_("Windows"));
  windows.AddColumn({a["actLayersForm"], a["actInspectorForm"], a["actLayoutInspector"]});
  windows.AddColumn({a["actPromptList"], a["actCharMapForm"], a["actFileClose"]});
}

}  // namespace orv
