#include "model/document/variables/variable_registry.h"

#include "model/document/values/plugin_entries.h"

namespace orv {
namespace {

TPluginEntries<TRegisterVariableRec> entries;

const TRegisterVariableRec& EntryOf(const TzelVariableItemClass& kind) {
  return entries.With(&TRegisterVariableRec::VariableItemClass, &kind);
}

}  // namespace

QString TzelVariableItem::Name() const {
  return EntryOf(FClass).Name;
}

QString TzelVariableItem::Description() const {
  return EntryOf(FClass).Description;
}

QString TzelVariableItem::Category() const {
  return EntryOf(FClass).Category;
}

namespace TzelRegisterVariables {

bool Register(const TRegisterVariableRec& entry) {
  return entry.VariableItemClass && entries.Add(entry);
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

void Sort() {
  std::ranges::stable_sort(entries, {}, &TRegisterVariableRec::DisplayName);
}

std::vector<TRegisterVariableRec> GetVariableList() {
  return entries;
}

const TzelVariableItemClass* FindVariable(const QString& name) {
  return entries.ClassOf(&TRegisterVariableRec::VariableItemClass, name);
}

const TzelVariableItemClass* FindVariableByClassName(const QString& className) {
  return entries.ClassNamed(&TRegisterVariableRec::VariableItemClass, className);
}

QString FindVariableName(const TzelVariableItemClass& kind) {
  return EntryOf(kind).Name;
}

QString FindVariableDisplayName(const TzelVariableItemClass& kind) {
  return EntryOf(kind).DisplayName;
}

QString FindVariableDescription(const TzelVariableItemClass& kind) {
  return EntryOf(kind).Description;
}

QString FindVariableCategory(const TzelVariableItemClass& kind) {
  return EntryOf(kind).Category;
}

const TZWDeShapeClass* GetWidgetVariableClass(const TzelVariableItemClass& kind) {
  return EntryOf(kind).WidgetVariableClass;
}

void* GetPlugin() {
  return entries.FirstPlugin();
}

QString GetDescription(const void* plugin) {
  return entries.With(&TRegisterVariableRec::Plugin, plugin).PluginDescription;
}

}  // namespace TzelRegisterVariables
}  // namespace orv
