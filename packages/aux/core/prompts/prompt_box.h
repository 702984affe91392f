// The boxes in which a user tries values of a document's prompts: a header with the question, and
// an input whose value the label shows at once. A TzelPromptGroupItem owns them.
#pragma once

#include <QFrame>
#include <memory>

#include "packages/aux/core/prompts/prompt_input.h"

class QFormLayout;
class QLabel;

namespace orv {

class TzelCompoundPrompt;
class TzelCompoundPrompts;
class TzelPromptGroupItem;

class ZELCORE09_EXPORT TzelCustomPromptBox : public QFrame {
  Q_OBJECT

 public:
  // The box's prompt, or the first that a compound box shows. Null when there is none, and once the
  // box has left its group.
  TzelPrompt* GetPrompt() const;
  // Returns the compound prompt of a compound box. Returns null for other boxes, and when the
  // compound prompt has been deleted.
  virtual TzelCompoundPrompt* CompoundPrompt() const { return nullptr; }
  // Returns whether the box shows a compound prompt of this collection. If the argument is null,
  // any collection counts.
  bool IsCompound(const TzelCompoundPrompts* compoundPrompts) const;
  // Returns whether this kind of box is suitable for the prompt with its current settings.
  bool Suits(const TzelPrompt& prompt) const;

  // Returns the input field for the prompt, or null if the box has none. Prompts are compared by
  // their identifiers.
  TPromptInput* FindEditBox(const TzelPrompt& prompt) const;
  // The first input, null for none.
  TPromptInput* Edit() const { return FEntries.empty() ? nullptr : FEntries.front().Input; }

  // Must be called after a prompt has changed. Updates the texts and all inputs.
  void DoDisplayUpdate();
  // Refreshes the texts, and only the input of this prompt.
  void DoDisplayUpdate(const TzelPrompt& prompt);
  // Shows the text in the prompt's input, without changing the prompt.
  void SetText(const TzelPrompt& prompt, const QString& text);

  bool FocusNextOnEnter = false;

 protected:
  TzelCustomPromptBox();

  // Builds the rows below the header.
  virtual void Init(QFormLayout& rows, const TzelPromptGroupItem& group) = 0;
  virtual void UpdateTexts() = 0;
  void SetHeader(const QString& caption, const QString& description);
  TPromptInput& AddInput(TzelPrompt& prompt, TPromptInputKind kind);
  static QLabel* NewCaption(const char* key);

  void mouseDoubleClickEvent(QMouseEvent* event) override;
  void contextMenuEvent(QContextMenuEvent* event) override;
  void keyPressEvent(QKeyEvent* event) override;
  bool eventFilter(QObject* watched, QEvent* event) override;

 private:
  friend class TzelPromptGroupItem;

  struct TEntry {
    TzelPrompt* Prompt;
    TPromptInput* Input;
  };

  void Join(TzelPromptGroupItem& group);
  // Clears all references to the group and the prompts.
  void Leave();
  void ShowEntry(const TEntry& entry);
  void Commit(TEntry entry);

  TzelPromptGroupItem* FPromptGroup = nullptr;
  std::vector<TEntry> FEntries;
  QLabel* FCaption;
  QLabel* FDescription;
  QFormLayout* FRows;
};

// A box for a single prompt, which also shows the prompt's placeholder on the label.
class ZELCORE09_EXPORT TSinglePromptBox : public TzelCustomPromptBox {
 protected:
  TSinglePromptBox(TzelPrompt& prompt, TPromptInputKind kind);

 private:
  void Init(QFormLayout& rows, const TzelPromptGroupItem& group) override;
  void UpdateTexts() override;

  TPromptInput& FInput;
  QLabel* FDisplayTextLabel = nullptr;
};

struct TzelPromptEditBox : TSinglePromptBox {
  explicit TzelPromptEditBox(TzelPrompt& prompt)
      : TSinglePromptBox(prompt, TPromptInputKind::Edit) {}
};

struct TzelPromptSelectionBox : TSinglePromptBox {
  explicit TzelPromptSelectionBox(TzelPrompt& prompt)
      : TSinglePromptBox(prompt, TPromptInputKind::Selection) {}
};

struct TzelPromptDBLookupBox : TSinglePromptBox {
  explicit TzelPromptDBLookupBox(TzelPrompt& prompt)
      : TSinglePromptBox(prompt, TPromptInputKind::DBLookup) {}
};

// Makes the box that suits the prompt's data behaviour.
ZELCORE09_EXPORT std::unique_ptr<TzelCustomPromptBox> MakePromptBox(TzelPrompt& prompt);

}  // namespace orv
