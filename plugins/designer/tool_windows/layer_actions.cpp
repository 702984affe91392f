#include "plugins/designer/tool_windows/layer_actions.h"

#include <QActionGroup>

#include "drawing/containers/shape_tree.h"
#include "drawing/xml/xml_values.h"
#include "model/document/links/linked_widget.h"
#include "model/document/objects_db.h"
#include "packages/framework/controls/typed_text.h"
#include "packages/framework/forms/showing_errors.h"
#include "packages/framework/forms/task_dialog.h"
#include "packages/framework/translation/texts.h"
#include "plugins/designer/properties/defaults/default_properties_dialog.h"

namespace orv {
namespace {

using enum TZWDeKindOfLayer;

// The actions in the layer menu. An empty name stands for a separator.
constexpr const char* kMenu[] = {"actDefaultProperties",
                                 "actApplyToAllObjects",
                                 "actApplyToSelection",
                                 "actShowPreview",
                                 "",
                                 "actNeutral",
                                 "act200dpi",
                                 "act300dpi",
                                 "act600dpi",
                                 "actLaser",
                                 "actOverrideVisible",
                                 "",
                                 "actPrintingAllowed",
                                 "",
                                 "actRenameLayer",
                                 "",
                                 "actArrangeBringForward",
                                 "actArrangeBringToFront",
                                 "actArrangeSendToBack",
                                 "actArrangeSendBackward"};

constexpr const char* kNewLayerNotes =
    N_("With this command you can add a new layer in your layout.\n"
       "A layout must have at least one layer. This first layer is automatically create if it "
       "doesn't exist when inserting the first object.\n"
       "Layers can be useful to help organising the layout.\n\n"
       "A layer can be locked, to avoid modifications or made invisible.\n\n"
       "Note: if the layer is invisible, it will not be printed.");
constexpr const char* kRemoveLayerNotes = N_(
    "Remove a layer\n"
    "Be careful, by removing a layer you delete also all the objects contained by this layer.\n\n"
    "Note: you cannot remove the first layer, only empty it.");

// Returns whether anything outside the layer takes its data from an object on it.
bool HasClientsElsewhere(const TZWDeLayer& layer) {
  bool found = false;
  for (const ShapePtr& shape : layer.Items()) {
    ForShapeTree(*shape, [&](TZWDeShapeBase& source) {
      const IzelLinkedWidget* const widget = AsWidget(&source);
      for (int i = 0; widget && !found && i < widget->GetClientCount(); ++i) {
        const TZWDeShapeBase* const client = IzelLinkedWidget::GetShape(widget->GetClient(i));
        found = !client || client->GetLayer() != &layer;  // a query's parameter has no shape
      }
    });
  }
  return found;
}

}  // namespace

TLayerActions::TLayerActions(TZWDeLayerManager& list) : QObject(&list), FList(list) {
  AddListActions();
  AddDefaultsActions();
  AddPrintingActions();
  AddArrangeActions();
  FillMenu();
  // Updates the buttons after each change. The menu entries are updated when the menu opens.
  FClient.OnActiveLayerChange = [this](auto&) { Update(); };
  FClient.OnInsertLayer = FClient.OnRemoveLayer =
      FClient.OnLayerChange = [this](auto&, auto&) { Update(); };
  Update();
}

void TLayerActions::SetObjectsDB(TzelObjectsDB* objectsDB) {
  FObjectsDB = objectsDB;
  if (FClient.Sender()) FClient.Sender()->UnRegisterClient(FClient);
  if (Editor()) Editor()->RegisterClient(FClient);
  Update();
}

QAction* TLayerActions::operator[](const char* name) const {
  return findChild<QAction*>(QString::fromLatin1(name));
}

void TLayerActions::Add(TCommand command, std::function<bool()> isEnabled, TTest isChecked) {
  command.IsCheckable = isChecked != nullptr;
  command.Execute = [this, isEnabled, execute = std::move(command.Execute)] {
    TakeOverTypedText();
    if (isEnabled()) RunShowingErrors(&FList, execute);
    Update();
  };
  FEntries.push_back({MakeAction(*this, command), std::move(isEnabled), std::move(isChecked)});
}

void TLayerActions::AddForLayer(TCommand command, std::function<void(TZWDeLayer&)> execute,
                                TTest isEnabled, TTest isChecked) {
  command.Execute = [this, execute] { execute(*ActiveLayer()); };
  const auto applies = [this, isEnabled] {
    return ActiveLayer() && (!isEnabled || isEnabled(*ActiveLayer()));
  };
  Add(std::move(command), applies, std::move(isChecked));
}

void TLayerActions::AddListActions() {
  const auto hasEditor = [this] { return Editor() != nullptr; };
  Add({"actNewLayer", N_("New layer"), kNewLayerNotes, "list-add", "", [this] { NewLayer(); }},
      hasEditor);
  AddForLayer({"actRemoveLayer", N_("Remove layer"), kRemoveLayerNotes, "list-remove"},
              [this](TZWDeLayer& layer) { RemoveLayer(layer); });
  AddForLayer({"actRenameLayer", N_("Rename layer"), "", "edit-rename"},
              [this](auto&) { FList.RenameLayer(); });
  Add({"actExpandLayers", N_("Expand all layers"), N_("Expands all layers from current layout"),
       "expand-all", "Ctrl+Num++", [this] { FList.ExpandAll(); }},
      hasEditor);
  Add({"actCollapseLayers", N_("Collapse all layers"),
       N_("Collapse all layers from current layout"), "collapse-all", "Ctrl+Num+-",
       [this] { FList.CollapseAll(); }},
      hasEditor);
  AddForLayer(
      {"actShowPreview", N_("Show preview")},
      [this](auto&) { FList.SetShowPreview(!FList.ShowPreview()); }, {},
      [this](auto&) { return FList.ShowPreview(); });
}

void TLayerActions::AddDefaultsActions() {
  AddForLayer({"actDefaultProperties", N_("Default objects properties"), "", "document-properties"},
              [this](TZWDeLayer& layer) { EditDefaults(layer); });
  AddForLayer(
      {"actApplyToAllObjects", N_("Apply properties to all objects")},
      [this](auto&) { Editor()->AssignDefaultPropertiesToAll(); },
      [](TZWDeLayer& layer) { return layer.ItemCount() > 0; });
  AddForLayer(
      {"actApplyToSelection", N_("Apply properties to selection")},
      [this](auto&) { Editor()->AssignDefaultPropertiesToSelection(); },
      [this](auto&) { return Editor()->SelectionCount() > 0; });
}

void TLayerActions::AddPrintingActions() {
  const std::pair<TCommand, TZWDeKindOfLayer> kinds[] = {
      {{"actNeutral", N_("Neutral")}, zwdekoAll},
      {{"act200dpi", N_("200 dpi only"), N_("Bind the layer to 200 dpi devices only")}, zwdekol200},
      {{"act300dpi", N_("300 dpi only"), N_("Bind the layer to 300 dpi devices only")}, zwdekol300},
      {{"act600dpi", N_("600 dpi only"), N_("Bind the layer to 600 dpi devices only")}, zwdekol600},
      {{"actLaser", N_("Laser only"), N_("Bind the layer to laser devices only")}, zwdekolLaser}};
  auto* const group = new QActionGroup(this);
  for (const auto& [command, kind] : kinds) {
    AddForLayer(
        command, [kind = kind](TZWDeLayer& layer) { layer.SetKindOfLayer(kind); }, {},
        [kind = kind](TZWDeLayer& layer) { return layer.KindOfLayer() == kind; });
    group->addAction(FEntries.back().Action);
  }
  AddForLayer(
      {"actOverrideVisible", N_("Override visible by printing"),
       N_("Overrides the visible property in case of device binding")},
      [this](TZWDeLayer& layer) {
        layer.OverrideVisibleProperty = !layer.OverrideVisibleProperty;
        FObjectsDB->SetIsModified(true);
      },
      {}, [](TZWDeLayer& layer) { return layer.OverrideVisibleProperty; });
  AddForLayer(
      {"actPrintingAllowed", N_("Printing allowed")},
      [](TZWDeLayer& layer) { layer.SetPrintingAllowed(!layer.PrintingAllowed()); }, {},
      [](TZWDeLayer& layer) { return layer.PrintingAllowed(); });
}

void TLayerActions::AddArrangeActions() {
  const auto add = [this](const TCommand& command, void (TZWDeSurface::*move)(TZWDeLayer&),
                          int step) {
    AddForLayer(
        command, [this, move](TZWDeLayer& layer) { (Editor()->*move)(layer); },
        [this, step](TZWDeLayer& layer) { return Editor()->GetLayer(layer.GetIndex() + step); });
  };
  add({"actArrangeBringToFront", N_("Bring to front"),
       N_("Bring the selected layer in front of all other layers so that no part of it is hidden "
          "behind another layer."),
       "layer-top"},
      &TZWDeSurface::BringToFront, 1);
  add({"actArrangeBringForward", N_("Bring forward"),
       N_("Bring the selected layer forward so that it is hidden by fewer layers that are in front "
          "of it."),
       "layer-raise"},
      &TZWDeSurface::BringForward, 1);
  add({"actArrangeSendToBack", N_("Send to back"),
       N_("Send the selected layer behind all other layers."), "layer-bottom"},
      &TZWDeSurface::SendToBack, -1);
  add({"actArrangeSendBackward", N_("Send backward"),
       N_("Send the selected layer backward so that it is hidden by the layers that are in front "
          "of it."),
       "layer-lower"},
      &TZWDeSurface::SendBackward, -1);
}

void TLayerActions::FillMenu() {
  auto* const menu = new QMenu(&FList);
  menu->setToolTipsVisible(true);
  for (const char* const name : kMenu) {
    if (*name)
      menu->addAction((*this)[name]);
    else
      menu->addSeparator();
  }
  connect(menu, &QMenu::aboutToShow, this, [this] { Update(); });
  FList.PopupMenu = menu;
}

void TLayerActions::Update() {
  TZWDeLayer* const active = ActiveLayer();
  for (const TEntry& entry : FEntries) {
    entry.Action->setEnabled(entry.IsEnabled());
    if (entry.IsChecked) entry.Action->setChecked(active && entry.IsChecked(*active));
  }
}

// Edits the default properties of a layer. They are saved with the label, but do not report their
// changes themselves.
void TLayerActions::EditDefaults(TZWDeLayer& layer) {
  TzelLayerObjectsDefaultProperties& defaults = layer.ObjectsDefaultProperties();
  const auto stored = [&] {
    pugi::xml_document document;
    defaults.SaveToXML(document.append_child("DefaultProperties"));
    return xml::ToText(document);
  };
  const auto before = stored();
  ShowObjectsDefaultsProperties(&FList, layer, defaults);
  if (stored() != before) FObjectsDB->SetIsModified(true);
}

void TLayerActions::NewLayer() {
  const TSurfaceUpdate update(Editor());
  TZWDeLayer& layer = *FObjectsDB->GetLayer(FObjectsDB->CreateNewLayer());
  Editor()->BringToFront(layer);
  Editor()->SetActiveLayer(&layer);
}

bool TLayerActions::ConfirmRemoving(const TZWDeLayer& layer) const {
  if (layer.ItemCount() == 0) return true;
  QString question =
      Tr("All objects of this layer will be deleted, and undo does not bring them "
         "back.\nAre you sure?");
  if (HasClientsElsewhere(layer)) {
    question.prepend(Tr("Other layers or queries use data of this layer, such as a counter or a "
                        "prompt. They will keep the present value and lose the link.") +
                     QStringLiteral("\n\n"));
  }
  return ShowTaskDialog(&FList, {.Title = Tr("Remove layer"),
                                 .Content = question,
                                 .Icon = QMessageBox::Warning,
                                 .Buttons = QMessageBox::Yes | QMessageBox::No,
                                 .DefaultButton = QMessageBox::No}) == TModalResult::mrYes;
}

void TLayerActions::RemoveLayer(TZWDeLayer& layer) {
  if (!ConfirmRemoving(layer)) return;
  const TSurfaceUpdate update(Editor());
  if (Editor()->GetLayerCount() > 1) return FObjectsDB->DeleteLayer(&layer);
  layer.Clear();
  Editor()->UpdateSelection();
}

}  // namespace orv
