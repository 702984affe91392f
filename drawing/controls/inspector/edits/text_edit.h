// The in-place editor for a line of text, and the base class of those with buttons.
#pragma once

#include <QLineEdit>
#include <QPointer>

#include "drawing/controls/inspector/edits/styled_edit.h"
#include "drawing/controls/inspector/edits/vt_edit.h"

namespace orv {

class ORVDRAWENGR_EXPORT Tzel_MFCustomEdit : public TStyledEdit<QLineEdit>,
                                             public IzelCustomVTEdit {
 public:
  explicit Tzel_MFCustomEdit(QWidget* parent = nullptr);

  QString GetText() const override { return text(); }
  void SetText(const QString& text) override { setText(text); }
  bool GetModified() const override { return isModified(); }
  void SetModified(bool value) override { setModified(value); }

  // Completes the typed text to the first menu entry that starts with it. A character with which no
  // entry continues is ignored. Returns false without a menu, and for control characters.
  bool DoPopupComplete(QChar key);
  void SetPopupMenu(QMenu* menu);

 protected:
  // Places a control at the right edge, where the text leaves room for it, and makes it a child
  // widget.
  void SetSideControl(QWidget* control);

  bool IsEmpty() const override { return text().isEmpty(); }
  void keyPressEvent(QKeyEvent* event) override;
  void resizeEvent(QResizeEvent* event) override;
  void contextMenuEvent(QContextMenuEvent* event) override;

 private:
  QWidget* FSideControl = nullptr;
  QPointer<QWidget> FPopupMenu;
};

using Tzel_MFEdit = Tzel_MFCustomEdit;

}  // namespace orv
