// The box of a compound prompt: the inputs of its active prompts side by side, each between its
// prefix and its suffix.
#pragma once

#include "packages/aux/core/prompts/prompt_box.h"

class QGridLayout;

namespace orv {

class TzelCompoundPromptItem;

class ZELCORE09_EXPORT TzelCompoundPromptEdit : public TzelCustomPromptBox {
  Q_OBJECT

 public:
  explicit TzelCompoundPromptEdit(TzelCompoundPrompt& compoundPrompt);

  TzelCompoundPrompt* CompoundPrompt() const override;

 private:
  void Init(QFormLayout& rows, const TzelPromptGroupItem& group) override;
  void UpdateTexts() override;
  void AddSubBox(QGridLayout& grid, const TzelCompoundPromptItem& association, TzelPrompt& prompt);

  TzelCompoundPrompt* FCompoundPrompt;
  // These pointers expire when the compound prompt is destroyed, which is not reported in any other
  // way.
  std::vector<std::weak_ptr<TzelCompoundPromptItem>> FAssociations;
};

}  // namespace orv
