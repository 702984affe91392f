// Fixture with a label in an editor, and a simulated user of its properties dialog.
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

// Enters a value as the user would. The control can be a number, a text, a list or a check box.
void Enter(QWidget& control, const QVariant& value);
// Returns the control next to the label with this English caption, or the check box with it.
QWidget& Labelled(const QWidget& window, const QString& caption);
// Presses the first visible button with this object name.
void Press(const QWidget& window, const char* buttonName);
// Returns the first row whose text starts with `start`.
QModelIndex RowOf(const QTreeView& tree, const QString& start);

class PropertiesTest : public DocumentTest {
 protected:
  PropertiesTest();
  ~PropertiesTest() override;

  // Adds an object with some content to the label, at 10 and 20 millimetres.
  TZWDeShapeBase& Put(const QString& className);
  template <typename T>
  T& Put() {
    return static_cast<T&>(Put(QString::fromLatin1(T::kClass.Name)));
  }

  // When the next modal window opens, passes it to `use` and presses OK. Cancels the window if it
  // stays open.
  void WhenShown(const TDialogUse& use, bool confirm = true) const;
  // Answers the next message box, and stores its text in `text`.
  void WhenTold(QString& text, int button) const;

  TShapeDlgResult Edit(TZWDeShapeBase& object, const std::function<void()>& use,
                       bool confirm = true, TSDPageSelect page = sdpsGeneral);
  TShapeDlgResult Make(TzelLayoutObject kind, const std::function<void()>& use,
                       bool confirm = true);

  // Returns the field with this caption in the open dialog. Several fields may share a caption;
  // `nth` counts them in the order in which the pages are stored.
  TFormField& Field(std::string_view caption, int nth = 0) const;
  void Type(std::string_view caption, const QVariant& value, int nth = 0) const {
    Enter(Field(caption, nth).Control(), value);
  }
  void Click(const char* buttonName) const { Press(*Dialog, buttonName); }
  void ChooseSource(const QString& start) const;
  // Presses OK and returns the dialog's message, because the input is invalid.
  QString Refusal() const;

  // Returns all objects as XML, as they are stored.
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
