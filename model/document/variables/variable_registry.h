// The kinds of variable that plug-ins have brought. Their names are found in any letter case. For
// the user interface's thread only.
#pragma once

#include "drawing/shapes/registry/shape_class.h"
#include "model/document/variables/variable_item.h"

namespace orv {

struct TRegisterVariableRec {
  void* Plugin = nullptr;
  QString PluginDescription;
  QString Name;
  QString DisplayName;
  QString Description;
  const TzelVariableItemClass* VariableItemClass = nullptr;
  // The class of the widget that holds the variable. It derives from TzelCustomVariable.
  const TZWDeShapeClass* WidgetVariableClass = nullptr;
  bool IsStandalone = false;
  QString Category;
};

namespace TzelRegisterVariables {

// Returns false if the name is already in use.
ZELOBJECTSDB_EXPORT bool Register(const TRegisterVariableRec& entry);
// Removes the kind of this name, whichever plug-in has registered it.
ZELOBJECTSDB_EXPORT void UnRegister(const QString& name);
ZELOBJECTSDB_EXPORT void UnregisterAll(const void* plugin);
ZELOBJECTSDB_EXPORT void Clear();
// Sorts the kinds by the code units of their display names.
ZELOBJECTSDB_EXPORT void Sort();

ZELOBJECTSDB_EXPORT std::vector<TRegisterVariableRec> GetVariableList();
// Finds a kind by its registered name. Returns null for none.
ZELOBJECTSDB_EXPORT const TzelVariableItemClass* FindVariable(const QString& name);
// Finds a kind by its class name. Upper and lower case count. Returns null for none.
ZELOBJECTSDB_EXPORT const TzelVariableItemClass* FindVariableByClassName(const QString& className);

// The functions with a kind return an empty text or null when it is not registered.
ZELOBJECTSDB_EXPORT QString FindVariableName(const TzelVariableItemClass& kind);
ZELOBJECTSDB_EXPORT QString FindVariableDisplayName(const TzelVariableItemClass& kind);
ZELOBJECTSDB_EXPORT QString FindVariableDescription(const TzelVariableItemClass& kind);
ZELOBJECTSDB_EXPORT QString FindVariableCategory(const TzelVariableItemClass& kind);
ZELOBJECTSDB_EXPORT const TZWDeShapeClass* GetWidgetVariableClass(
    const TzelVariableItemClass& kind);

// The first plug-in that has registered a kind, null for none.
ZELOBJECTSDB_EXPORT void* GetPlugin();
inline bool PluginExists() {
  return GetPlugin() != nullptr;
}
ZELOBJECTSDB_EXPORT QString GetDescription(const void* plugin);

}  // namespace TzelRegisterVariables
}  // namespace orv
