#include "model/document/prompts/compound_prompts.h"

#include "model/document/links/widget_list.h"
#include "model/document/parts/document.h"
#include "model/document/parts/naming.h"
#include "model/document/prompts/prompt.h"

namespace orv {

int TzelCompoundPrompts::IndexOfAssociation(const TzelCompoundPromptItem& association) const {
  for (TzelCompoundPrompt& compound : All()) {
    if (&compound.PromptList() == &association.Collection()) return compound.Index();
  }
  return -1;
}

int TzelCompoundPrompts::IndexOfPrompt(const QString& name) const {
  for (TzelCompoundPrompt& compound : All()) {
    if (compound.PromptList().IndexOfPrompt(name) >= 0) return compound.Index();
  }
  return -1;
}

void TzelCompoundPrompts::CheckForDependencies() {
  if (!Document()) return;
  for (TzelPrompt* const prompt : Document()->WidgetList().GetList<TzelPrompt>())
    prompt->SetCompoundPromptItem(nullptr);
  for (TzelCompoundPrompt& compound : All()) compound.PromptList().UpdateLinkToPrompts();
}

void TzelCompoundPrompts::ItemAdded(TzelCollectionItem& item) {
  if (!Document() || !Document()->GetDBState().IsEmpty()) return;
  for (int number = 1;; ++number) {
    const QString name = DefaultPrefixOf(item.ClassName()) + QString::number(number);
    if (std::ranges::count(All(), name, &TzelCompoundPrompt::Name) == 0)
      return static_cast<TzelCompoundPrompt&>(item).SetName(name);
  }
}

void TzelCompoundPrompts::DoChanged() {
  if (DependenciesUpdate) CheckForDependencies();
  if (OnChange) OnChange();
}

namespace TzelRegisterCompoundPrompts {
namespace {

struct TEditor {
  void* Plugin = nullptr;
  QString Description;
};

QList<TEditor> editors;

}  // namespace

void Register(void* plugin, const QString& description) {
  editors.append({plugin, description});
}

void UnRegister(const void* plugin) {
  const auto editor = std::ranges::find(editors, plugin, &TEditor::Plugin);
  if (editor != editors.end()) editors.erase(editor);
}

void* GetPlugin() {
  return editors.value(0).Plugin;
}

QString GetDescription() {
  return editors.value(0).Description;
}

bool PluginExists() {
  return !editors.isEmpty();
}

}  // namespace TzelRegisterCompoundPrompts
}  // namespace orv
