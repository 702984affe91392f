// The in-place control for a line of text, and the base of those with buttons.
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

  // Completes what is typed to the first entry of the menu that begins so. False, and nothing
  // happens, without a menu and for control characters.
  bool DoPopupComplete(QChar key);
  void SetPopupMenu(QMenu* menu);

 protected:
  // Keeps the control at the right edge, where the text does not go. It becomes a child.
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
