// The control in which the user enters the value of a prompt. It is a masked edit field, a list
// with the prompt's choices, or a list of database records. It does not change the prompt; its
// owner stores the value there.
#pragma once

#include <QWidget>

#include "zelcore09_export.h"

class QLineEdit;

namespace orv {

class TzelPrompt;

enum class TPromptInputKind { Edit, Selection, DBLookup };

ZELCORE09_EXPORT TPromptInputKind InputKindOf(const TzelPrompt& prompt);

class ZELCORE09_EXPORT TPromptInput : public QWidget {
  Q_OBJECT

 public:
  // Creates the control for a kind of prompt. It is empty until Show is called.
  static TPromptInput* Create(TPromptInputKind kind, QWidget* parent = nullptr);

  virtual TPromptInputKind Kind() const = 0;
  // Shows the prompt's settings and default value. No reference to the prompt is kept.
  virtual void Show(TzelPrompt& prompt) = 0;
  virtual QString Text() const = 0;
  virtual void SetText(const QString& text) = 0;
  // Returns false while the mask requires more characters, or while no entry of a fixed list is
  // selected.
  virtual bool IsComplete() const { return true; }
  // The control's line of text; null when nothing can be typed.
  virtual QLineEdit* LineEdit() const = 0;

  QWidget& Control() const { return *focusProxy(); }
  void SetWidthInCharacters(int count);
  // Shows the text in red until it is edited, for a key that no record has.
  void MarkNotFound(bool value);

 signals:
  // Emitted for each change by the user.
  void Edited();
  // The user has left the control, pressed Enter in it or chosen from its list.
  void Finished();
  // The records of a lookup were read again.
  void ListChanged();
  // The records of a lookup cannot be listed.
  void LookupFailed(const QString& message);

 protected:
  TPromptInput(QWidget* control, QWidget* parent);
  bool eventFilter(QObject* watched, QEvent* event) override;
  void ShowDefault(TzelPrompt& prompt);
  // The width that the control needs in addition to its text.
  virtual int FrameWidth() const = 0;
  // Emits Finished. From then on, the text no longer counts as typed.
  void Finish();
};

// What a prompt without a default text gets when its field was emptied, but the label needs an
// entry. Prints are refused until there is one. An empty text would mean that nothing was entered.
constexpr QStringView kNoEntry = u" ";

// The value that an input shows until the user changes it.
ZELCORE09_EXPORT QString ShownValue(TzelPrompt& prompt);
// Returns whether the prompt looks for this value in its list and does not find it. This is false
// while the list cannot be read.
ZELCORE09_EXPORT bool IsUnlisted(TzelPrompt& prompt, const QString& value);
// Returns whether the values of other prompts may determine which entries the prompt's list has.
ZELCORE09_EXPORT bool HasDependentList(TzelPrompt& prompt);
// Returns whether the user has entered a value that the list lacks, or another prompt may have
// taken the default text off the list.
ZELCORE09_EXPORT bool HasUnlistedEntry(TzelPrompt& prompt);

// Makes the text the prompt's last and present value, in one batch of the prompt.
ZELCORE09_EXPORT void EnterPromptValue(TzelPrompt& prompt, const QString& text);
// Does the same for a value that will not be taken back. Its table notes if it cannot look it up.
ZELCORE09_EXPORT void CommitPromptValue(TzelPrompt& prompt, const QString& text);

}  // namespace orv
