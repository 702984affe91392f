// Finds, and in its other form replaces, a text in a code memo. It stays open beside the memo.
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

  // With the memo's selection as the text to find, if that is part of one line.
  void Open();
  // Selects the next occurrence, or tells the user that there is none. Without a text it opens.
  void FindNext();

 private:
  void AddButton(QLayout& layout, const char* caption, void (TFindDialog::*execute)());
  // From the end of the selection, or from its start when it goes upwards.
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
