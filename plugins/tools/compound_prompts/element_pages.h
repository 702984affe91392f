// The editor's two pages. Each writes what is typed into its element at once.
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
  // `captionChanged` is called when the tree has to show another text.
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
  // It offers the document's once-asked prompts that none of `compounds` holds. One that has been
  // held stays taken for as long as the page lives.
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
