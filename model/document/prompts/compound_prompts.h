// The compound prompts of a document, and the plug-in that edits them.
#pragma once

#include "model/document/prompts/compound_prompt.h"

namespace orv {

// The compound prompts of a document. A new one gets the first free name, unless the document is
// busy, for instance because it is loading.
class ZELOBJECTSDB_EXPORT TzelCompoundPrompts : public TzelCollection<TzelCompoundPrompt> {
 public:
  using TzelCollection::TzelCollection;

  // The index of the compound prompt that holds the association, -1 for none.
  int IndexOfAssociation(const TzelCompoundPromptItem& association) const;
  // The index of the first compound prompt with a prompt of this name, -1 for none.
  int IndexOfPrompt(const QString& name) const;

  // Makes every prompt of the document point to its association, the last if it has several.
  void CheckForDependencies();
  // Whether each change calls CheckForDependencies. This is switched off in a copy that is edited
  // in a dialog.
  bool DependenciesUpdate = true;

  std::function<void()> OnChange;

 protected:
  void ItemAdded(TzelCollectionItem& item) override;
  void DoChanged() override;
};

// The plug-in for editing compound prompts. Only the first registration is used. These functions
// must be called in the user interface's thread.
namespace TzelRegisterCompoundPrompts {

ZELOBJECTSDB_EXPORT void Register(void* plugin, const QString& description);
ZELOBJECTSDB_EXPORT void UnRegister(const void* plugin);
// The registered plug-in, null for none.
ZELOBJECTSDB_EXPORT void* GetPlugin();
ZELOBJECTSDB_EXPORT QString GetDescription();
ZELOBJECTSDB_EXPORT bool PluginExists();

}  // namespace TzelRegisterCompoundPrompts
}  // namespace orv
