// The operations of this process: the designer lists them by category, and loading a formula finds
// them by class name. Their names are found in any letter case. For the user interface's thread
// only.
#pragma once

#include <QStringList>

#include "model/document/operations/operation.h"

namespace orv {

// How the designer edits an operand: as a source or constant, a selection from a list, a number or
// a text.
enum class TzelParameterKind { opkStandard, opkLookup, opkSpinEdit, opkEdit };

struct TParamKindRec {
  TzelParameterKind ParamType = TzelParameterKind::opkStandard;
  // The choices of a lookup, the content of a spin edit.
  QStringList ParamCont;
};

struct TRegisterOperationRec {
  // The plug-in that has registered the operation, or null for built-in ones.
  void* Plugin = nullptr;
  QString PluginDescription;
  QString Name;
  QString Category;
  QString Description;
  const TzelOperationClass* OperationClass = nullptr;
  bool IsStandalone = true;
  QStringList ParamNames;
  // Whether only one step in a whole document may use the operation.
  bool UseOnlyOnce = false;
  QList<TParamKindRec> ParamTypes;
};

namespace TzelRegisterOperation {

// Returns false if the name is already in use.
ZELOBJECTSDB_EXPORT bool Register(const TRegisterOperationRec& entry);
// Sets how the designer edits the operands of a registered operation. An empty list changes
// nothing.
ZELOBJECTSDB_EXPORT void RegisterKindOfParams(const QString& name,
                                              const QList<TParamKindRec>& kinds);
// Removes the operation of this name, whichever plug-in has registered it.
ZELOBJECTSDB_EXPORT void UnRegister(const QString& name);
ZELOBJECTSDB_EXPORT void UnregisterAll(const void* plugin);
ZELOBJECTSDB_EXPORT void Clear();

// Finds an operation by its registered name. Returns null for none.
ZELOBJECTSDB_EXPORT const TzelOperationClass* FindOperation(const QString& name);
// Finds an operation by its class name. Upper and lower case count. Returns null for none.
ZELOBJECTSDB_EXPORT const TzelOperationClass* FindOperationByClassName(const QString& className);

// The functions with a `kind` return an empty text, opkStandard or false when it is not registered.
ZELOBJECTSDB_EXPORT QString FindOperationName(const TzelOperationClass& kind);
ZELOBJECTSDB_EXPORT QString FindOperationCategory(const TzelOperationClass& kind);
ZELOBJECTSDB_EXPORT QString FindOperationDescription(const TzelOperationClass& kind);
ZELOBJECTSDB_EXPORT QString FindOperationParamName(const TzelOperationClass& kind, int index);
ZELOBJECTSDB_EXPORT TzelParameterKind FindOperationParamKind(const TzelOperationClass& kind,
                                                             int index);
ZELOBJECTSDB_EXPORT QStringList FindOperationParamContList(const TzelOperationClass& kind,
                                                           int index);
ZELOBJECTSDB_EXPORT bool ShouldBeUsedOnlyOnce(const TzelOperationClass& kind);

// All categories, sorted by name.
ZELOBJECTSDB_EXPORT QStringList GetCategories();
// The operations of a category, sorted by name.
ZELOBJECTSDB_EXPORT std::vector<TRegisterOperationRec> GetOperationByCategory(
    const QString& category);

// The first plug-in that has registered an operation, null for none.
ZELOBJECTSDB_EXPORT void* GetPlugin();
inline bool PluginExists() {
  return GetPlugin() != nullptr;
}
ZELOBJECTSDB_EXPORT QString GetDescription(const void* plugin);

}  // namespace TzelRegisterOperation
}  // namespace orv
