// The dialog that finds or replaces a text in a code memo. It stays open while the user works in
// the memo.
#pragma once

#include "packages/framework/forms/form.h"

class QCheckBox;
class QLineEdit;
class QsciScintilla;

namespace orv::layouts {

class TFindDialog : public TzelForm {
 public:
  enum class TKind { Find, Replace };

  TFindDialog(TKind kind, QsciScintilla& memo, QWidget* parent);

  // Shows the dialog. A selection within one line of the memo becomes the text to find.
  void Open();
  // Selects the next occurrence, or shows a message if there is none. Opens the dialog if the user
  // has not yet entered a text to find.
  void FindNext();

 private:
  void AddButton(QLayout& layout, const char* caption, void (TFindDialog::*execute)());
  // Searches from the end of the selection, or from its start when `upwards`.
  bool Find(bool upwards);
  void Replace();
  void ReplaceAll();
  void ReportNotFound();

  QsciScintilla& FMemo;
  QLineEdit* FText;
  QLineEdit* FReplacement = nullptr;
  QCheckBox* FMatchCase;
  QCheckBox* FWholeWords;
  QCheckBox* FUpwards;
};

}  // namespace orv::layouts
