// The commands of the layers window. They act on the active layer of the layer manager's editor.
#pragma once

#include "drawing/layer_manager/layer_manager.h"
#include "packages/framework/controls/command.h"

namespace orv {

class TzelObjectsDB;

class TLayerActions : public QObject {
 public:
  // The layer manager owns this object, which fills the layer manager's menu.
  explicit TLayerActions(TZWDeLayerManager& list);

  // Sets the shown document. Must be called after the layer manager has been given its editor.
  void SetObjectsDB(TzelObjectsDB* objectsDB);
  QAction* operator[](const char* name) const;

 private:
  using TTest = std::function<bool(TZWDeLayer& active)>;
  struct TEntry {
    QAction* Action;
    std::function<bool()> IsEnabled;
    TTest IsChecked;
  };

  void Add(TCommand command, std::function<bool()> isEnabled, TTest isChecked = {});
  // Adds a command for the active layer. It is disabled without one, or when `isEnabled` is false
  // for it.
  void AddForLayer(TCommand command, std::function<void(TZWDeLayer&)> execute, TTest isEnabled = {},
                   TTest isChecked = {});
  void AddListActions();
  void AddDefaultsActions();
  void AddPrintingActions();
  void AddArrangeActions();
  void FillMenu();
  void Update();

  TZWDeEditor* Editor() const { return FObjectsDB ? FList.Editor() : nullptr; }
  TZWDeLayer* ActiveLayer() const { return Editor() ? Editor()->GetActiveLayer() : nullptr; }
  void EditDefaults(TZWDeLayer& layer);
  void NewLayer();
  bool ConfirmRemoving(const TZWDeLayer& layer) const;
  void RemoveLayer(TZWDeLayer& layer);

  TZWDeLayerManager& FList;
  TzelObjectsDB* FObjectsDB = nullptr;
  TZWDeSurfaceClient FClient;
  std::vector<TEntry> FEntries;
};

}  // namespace orv
