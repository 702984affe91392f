#include "plugins/designer/commands/menus.h"

namespace orv {
namespace {

void AddItems(QMenu& menu, const TDesignerActions& actions,
              std::initializer_list<const char*> names) {
  // QMenu hides unnecessary separators itself when the actions beside them are hidden.
  for (const std::string_view name : names)
    name == "-" ? static_cast<void>(menu.addSeparator()) : menu.addAction(actions[name]);
}

}  // namespace

QMenu* MakeMenu(const TDesignerActions& actions, std::initializer_list<const char*> names) {
  auto* const menu = new QMenu(&actions.Window());
  AddItems(*menu, actions, names);
  return menu;
}

void FillDesignMenu(QMenu& menu, TDesignerActions& actions) {
  const auto below = [&](const char* parent, std::initializer_list<const char*> names) {
    actions[parent]->setMenu(MakeMenu(actions, names));
    return parent;
  };
  // clang-format off
  AddItems(menu, actions, {
      "actPopupInsertText", "actPopupInsertBarcode", "actPopupInsertPicture", "-",
      "actPopupInsertPrompt", "actPopupInsertCounter", "actPopupInsertDatetime",
      "actPopupInsertFormula", "-",
      "actPopupEditCut", "actPopupEditCopy", "actPopupEditPaste", "actPopupEditDelete",
      "actPopupEditUndo", "actPopupEditRedo", "-",
      "actProfileCopy", "actProfilePaste", "-",
      below("actPopupArrangeG", {"actArrangeGroup", "actArrangeUngroup", "-",
                                 "actArrangePack", "actArrangeUnpack"}),
      below("actPopupArrangeFront", {"actPopupArrangeBringForward", "actPopupArrangeBringToFront"}),
      below("actPopupArrangeBack", {"actPopupArrangeSendBackward", "actPopupArrangeSendToBack"}),
      below("actPopupRotateG", {"actRotateLeft", "actRotateRight"}),
      "actPopupAdjustFrame", "-",
      "actPopupFont", "actPopupBarcode",
      below("actRuvoCodePosition", {"actRuvoCodePositionNatural", "actRuvoCodePositionBeginning",
                                    "actRuvoCodePositionAfterJobStart",
                                    "actRuvoCodePositionBeforeQuantity", "actRuvoCodePositionAtEnd"}),
      "-", "actPopupDatasource", "actPopupRemoveLink", "actPopupRepeatCmd", "-",
      "actPopupShapeInvisible", "actPopupShapeProperties", "actPopupSnapToGrid",
      "actPopupShowOptions", "actPopupPageSetup"});
  // clang-format on
  // Updates the actions, because the click that opens the menu may have just selected another
  // object.
  QObject::connect(&menu, &QMenu::aboutToShow, &actions, &TDesignerActions::Refresh);
}

QMenu* MakeZoomMenu(const TDesignerActions& actions) {
  QMenu* const menu = MakeMenu(actions, {"actViewZoomIn", "actViewZoomOut", "-"});
  for (const char* const name : kZoomActions) menu->addAction(actions[name]);
  AddItems(*menu, actions,
           {"-", "actZoom100", "actWholePage", "actAutomaticResize", "actPageWidth"});
  return menu;
}

}  // namespace orv
