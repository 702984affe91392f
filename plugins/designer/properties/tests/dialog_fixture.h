// A label in an editor, and a user at its properties dialog.
#pragma once

#include <QAbstractButton>
#include <QTreeView>

#include "common/testing/dialog_answers.h"
#include "model/testing/document_fixture.h"
#include "plugins/designer/properties/shape_dialog.h"
#include "plugins/designer/properties/show_shape_dialog.h"
#include "plugins/designer/properties/tests/sample_host.h"

namespace orv::testing {

using enum TSDPageSelect;
using TDialogUse = std::function<void(QDialog&)>;

// Enters a value as the user would, into a number, a text, a list or a check box.
void Enter(QWidget& control, const QVariant& value);
// The control beside the label, or the check box, whose English text this is.
QWidget& Labelled(const QWidget& window, const QString& caption);
// Presses the first button of this name that is not hidden.
void Press(const QWidget& window, const char* buttonName);
// The first row whose text begins like this.
QModelIndex RowOf(const QTreeView& tree, const QString& start);

class PropertiesTest : public DocumentTest {
 protected:
  PropertiesTest();
  ~PropertiesTest() override;

  // Puts an object with content on the label, at 10 and 20 millimetres.
  TZWDeShapeBase& Put(const QString& className);
  template <typename T>
  T& Put() {
    return static_cast<T&>(Put(QString::fromLatin1(T::kClass.Name)));
  }

  // Once the next modal window is open, passes it to `use`, presses OK, and cancels it if it stays
  // open.
  void WhenShown(const TDialogUse& use, bool confirm = true) const;
  // Answers the next message box, and keeps its text.
  void WhenTold(QString& text, int button) const;

  TShapeDlgResult Edit(TZWDeShapeBase& object, const std::function<void()>& use,
                       bool confirm = true, TSDPageSelect page = sdpsGeneral);
  TShapeDlgResult Make(TzelLayoutObject kind, const std::function<void()>& use,
                       bool confirm = true);

  // The field with this caption in the open dialog. Of equal captions, `nth` counts in the order in
  // which pages store.
  TFormField& Field(std::string_view caption, int nth = 0) const;
  void Type(std::string_view caption, const QVariant& value, int nth = 0) const {
    Enter(Field(caption, nth).Control(), value);
  }
  void Click(const char* buttonName) const { Press(*Dialog, buttonName); }
  void ChooseSource(const QString& start) const;
  // Presses OK, and gives what the dialog says instead of closing.
  QString Refusal() const;

  // All objects as they are stored.
  QString Xml() const;
  int UndoSteps() const {
    return static_cast<int>(std::ranges::distance(Editor.UndoBuffer().children()));
  }
  QString PictureFile(const char* name, int width);

  mutable TDialogAnswers Answers;
  TSampleHost Host;
  TZWDeEditor Editor;
  TfrmShapePropDlg* Dialog = nullptr;
};

}  // namespace orv::testing
