// The editor's two pages. Each edit is stored in the page's element at once.
#pragma once

#include <QWidget>

#include "model/document/prompts/compound_prompts.h"

class QCheckBox;
class QComboBox;
class QLabel;
class QLineEdit;
class QPlainTextEdit;
class QRadioButton;
class QSpinBox;

namespace orv::multiprompts {

class TCompoundPromptPage : public QWidget {
 public:
  // `captionChanged` is called when the text of the element in the tree must be updated.
  explicit TCompoundPromptPage(const std::function<void()>& captionChanged);

  // Shows a compound prompt; null empties and disables the page.
  void Show(TzelCompoundPrompt* compound);

 private:
  TzelCompoundPrompt* FCompound = nullptr;
  QLineEdit* FName;
  QLineEdit* FTitle;
  QPlainTextEdit* FSummary;
  QCheckBox* FActive;
};

class TAssociationPage : public QWidget {
 public:
  // The page offers the document's once-asked prompts that are not in any of `compounds`. A prompt
  // that has once been in one of them is not offered again as long as the page exists.
  TAssociationPage(const TzelCompoundPrompts& compounds, std::function<void()> captionChanged);

  // Shows an association. To be called with null before the shown one is deleted.
  void Show(TzelCompoundPromptItem* association);

 private:
  QWidget* MakeDetails();
  void ChoosePrompt(int index);

  std::function<void()> FCaptionChanged;
  std::vector<const TzelPrompt*> FFreePrompts;
  TzelCompoundPromptItem* FAssociation = nullptr;
  QComboBox* FPrompt;
  QLabel* FValue;
  QLineEdit* FPrefix;
  QRadioButton* FLeft;
  QRadioButton* FTop;
  QLineEdit* FSuffix;
  QSpinBox* FWidth;
  QWidget* FDetails;
};

}  // namespace orv::multiprompts
