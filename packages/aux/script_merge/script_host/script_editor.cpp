#include "packages/aux/script_merge/script_host/script_editor.h"

#include <QLabel>
#include <QLineEdit>
#include <QPlainTextEdit>
#include <QStatusBar>
#include <QVBoxLayout>

#include "packages/framework/forms/task_dialog.h"
#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

class TawScriptEditorForm : public TzelForm {
 public:
  TawScriptEditorForm(TawScriptEditor& editor, QWidget* owner)
      : TzelForm("ScriptEditor", "", owner), FEditor(editor) {
    setAttribute(Qt::WA_DeleteOnClose);
    setWindowTitle(editor.Caption);
    setFont(editor.Font);
    resize(editor.Width > 0 && editor.Height > 0 ? QSize(editor.Width, editor.Height)
                                                 : QSize(560, 400));

    Memo->setFont(editor.EditorFont);
    Memo->setLineWrapMode(QPlainTextEdit::NoWrap);
    Memo->setTabStopDistance(4 * Memo->fontMetrics().horizontalAdvance(u' '));
    Memo->setPlainText(editor.Code.join(u'\n'));
    LanguageEdit->setText(editor.Language);
    LanguageEdit->setMaximumWidth(120);
    SetHint(*LanguageEdit, "", N_("Language the script is written in"));
    auto* const status = new QStatusBar;
    for (QWidget* const panel : QWidgetList{LanguageEdit, FPosition, FModified})
      status->addWidget(panel);
    auto* const layout = new QVBoxLayout(this);
    layout->setContentsMargins({});
    layout->setSpacing(0);
    layout->addWidget(Memo);
    layout->addWidget(status);

    const auto setChange = [this] { FModified->setText(Tr("Modified")); };
    connect(Memo, &QPlainTextEdit::textChanged, this, setChange);
    connect(LanguageEdit, &QLineEdit::textChanged, this, setChange);
    connect(Memo, &QPlainTextEdit::cursorPositionChanged, this, &TawScriptEditorForm::ShowPosition);
    ShowPosition();
  }

  void reject() override {
    if (FModified->text().isEmpty()) return TzelForm::reject();
    const TModalResult answer =
        ShowTaskDialog(this, {.Title = windowTitle(),
                              .Content = Tr("Save changes?"),
                              .Icon = QMessageBox::Question,
                              .Buttons = QMessageBox::Yes | QMessageBox::No | QMessageBox::Cancel});
    if (answer == TModalResult::mrNo) TzelForm::reject();
    if (answer != TModalResult::mrYes) return;
    FEditor.Code = Memo->toPlainText().split(u'\n');
    FEditor.Language = LanguageEdit->text();
    if (FEditor.OnChange) FEditor.OnChange();
    accept();
  }

 private:
  void ShowPosition() {
    const QTextCursor caret = Memo->textCursor();
    FPosition->setText(
        Tr("Ln %1, Char %2").arg(caret.blockNumber() + 1).arg(caret.positionInBlock() + 1));
  }

  TawScriptEditor& FEditor;
  QPlainTextEdit* Memo = new QPlainTextEdit;
  QLineEdit* LanguageEdit = new QLineEdit;
  QLabel* FPosition = new QLabel;
  QLabel* FModified = new QLabel;
};

}  // namespace

TawScriptEditor::TawScriptEditor(QWidget* owner)
    : Caption(Tr("Script Editor")), Font(owner ? owner->font() : QFont()), FOwner(owner) {
  EditorFont.setStyleHint(QFont::Monospace);
}

TawScriptEditor::~TawScriptEditor() {
  delete FWindow;
}

// Returns the open window if there is one. This class owns only one window, which it destroys
// together with itself.
TzelForm& TawScriptEditor::CreateWindow() {
  if (FWindow && !FWindow->isVisible()) delete FWindow;
  if (!FWindow) FWindow = new TawScriptEditorForm(*this, FOwner);
  return *FWindow;
}

void TawScriptEditor::Show() {
  CreateWindow().show();
}

TModalResult TawScriptEditor::ShowModal() {
  return CreateWindow().exec() == QDialog::Accepted ? TModalResult::mrOk : TModalResult::mrCancel;
}

}  // namespace orv
