#include "model/document/operations/operation_registry.h"

#include "model/document/values/plugin_entries.h"

namespace orv::TzelRegisterOperation {
namespace {

TPluginEntries<TRegisterOperationRec> entries;

const TRegisterOperationRec& EntryOf(const TzelOperationClass& kind) {
  return entries.With(&TRegisterOperationRec::OperationClass, &kind);
}

}  // namespace

bool Register(const TRegisterOperationRec& entry) {
  return entry.OperationClass && entries.Add(entry);
}

void RegisterKindOfParams(const QString& name, const QList<TParamKindRec>& kinds) {
  const auto entry = entries.Find(name);
  if (entry != entries.end() && !kinds.isEmpty()) entry->ParamTypes = kinds;
}

void UnRegister(const QString& name) {
  entries.Remove(name);
}

void UnregisterAll(const void* plugin) {
  entries.RemoveAll(plugin);
}

void Clear() {
  entries.clear();
}

const TzelOperationClass* FindOperation(const QString& name) {
  return entries.ClassOf(&TRegisterOperationRec::OperationClass, name);
}

const TzelOperationClass* FindOperationByClassName(const QString& className) {
  return entries.ClassNamed(&TRegisterOperationRec::OperationClass, className);
}

QString FindOperationName(const TzelOperationClass& kind) {
  return EntryOf(kind).Name;
}

QString FindOperationCategory(const TzelOperationClass& kind) {
  return EntryOf(kind).Category;
}

QString FindOperationDescription(const TzelOperationClass& kind) {
  return EntryOf(kind).Description;
}

QString FindOperationParamName(const TzelOperationClass& kind, int index) {
  return EntryOf(kind).ParamNames.value(index);
}

TzelParameterKind FindOperationParamKind(const TzelOperationClass& kind, int index) {
  return EntryOf(kind).ParamTypes.value(index).ParamType;
}

QStringList FindOperationParamContList(const TzelOperationClass& kind, int index) {
  return EntryOf(kind).ParamTypes.value(index).ParamCont;
}

bool ShouldBeUsedOnlyOnce(const TzelOperationClass& kind) {
  return EntryOf(kind).UseOnlyOnce;
}

QStringList GetCategories() {
  QStringList categories;
  for (const TRegisterOperationRec& entry : entries) {
    if (!categories.contains(entry.Category, Qt::CaseInsensitive)) categories << entry.Category;
  }
  categories.sort(Qt::CaseInsensitive);
  return categories;
}

std::vector<TRegisterOperationRec> GetOperationByCategory(const QString& category) {
  std::vector<TRegisterOperationRec> found;
  for (const TRegisterOperationRec& entry : entries) {
    if (entry.Category.compare(category, Qt::CaseInsensitive) == 0) found.push_back(entry);
  }
  std::ranges::sort(found, {}, [](const auto& entry) { return entry.Name.toCaseFolded(); });
  return found;
}

void* GetPlugin() {
  return entries.FirstPlugin();
}

QString GetDescription(const void* plugin) {
  return entries.With(&TRegisterOperationRec::Plugin, plugin).PluginDescription;
}

}  // namespace orv::TzelRegisterOperation
