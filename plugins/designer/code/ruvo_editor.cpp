#include "plugins/designer/code/ruvo_editor.h"

#include <QVBoxLayout>

#include "drawing/shapes/registry/shape_registry.h"
#include "model/objects/printer_code/ruvo.h"
#include "packages/aux/code_editor/editor_frame.h"
#include "packages/framework/translation/texts.h"
#include "plugins/designer/base/designer_context.h"
#include "plugins/designer/code/code_librarian.h"
#include "plugins/designer/code/command_button.h"
#include "plugins/designer/fields/mnemonics.h"

namespace orv {

void RegisterRuvoEditor() {
  TZWDeRegister::RegisterShapeEditor(TzelRuvo::kClass, [](QWidget& parent, TZWDeShapeBase& shape) {
    TfrmRuvoEditor(parent.window()).ShowEditor(shape);
  });
}

TfrmRuvoEditor::TfrmRuvoEditor(QWidget* parent)
    : TBaseShapeEditor("frmRuvoEditor", N_("Ruvo Editor"), parent), FEditor(new TframeEditor) {
  GetjvFormStorage().AppStorage = DesignerContext().IniFileStorage;
  Content().addWidget(FEditor);
  QAction* const librarian = FEditor->AddCommand(
      {"actLibrarian", N_("Code librarian"), N_("Open code librarian"), "bookmarks", "",
       [this] { TfrmCodeLibrarian::ShowCodeLibrarian(FEditor->Editor()); }});
  FEditor->AddToMenu({"EditUndo1", "actRedo", "", "EditCopy1", "EditPaste1", "EditCut1",
                      "EditSelectAll1", "", "FileOpen1", "FileSaveAs1", "", "actLibrarian"});
  AddCommandButton(Buttons(), *librarian);
  // The buttons need shortcut letters, because the editor itself uses the Tab and Enter keys.
  AssignMnemonics(*this);
  resize(558, 434);
}

void TfrmRuvoEditor::SetShape(const TZWDeShapeBase& shape) {
  FEditor->Editor().SetLines(dynamic_cast<const TzelRuvo&>(shape).Lines());
  FEditor->setFocus();
}

// Only stores the code if the user has changed it, because the editor removes blanks at the ends of
// lines.
void TfrmRuvoEditor::UpdateShape(TZWDeShapeBase& shape) {
  if (FEditor->Editor().isModified())
    dynamic_cast<TzelRuvo&>(shape).SetLines(FEditor->Editor().Lines());
}

}  // namespace orv
