// The menu of the designer's text fields: the usual commands, and the character map. It acts on the
// field that has the focus.
#pragma once

#include <QMenu>
#include <QPointer>

namespace orv {

class TTextEditMenu : public QMenu {
 public:
  // As long as this object exists, it is the context menu of the text fields in all dialogs of the
  // designer.
  explicit TTextEditMenu(QWidget* parent);

 protected:
  bool eventFilter(QObject* watched, QEvent* event) override;

 private:
  QAction* Add(const char* name, const char* caption, const char* icon, const char* shortcut,
               const char* slot);
  void FollowFocus();
  void InsertFromCharMap();

  QPointer<QWidget> FEdit;
  QAction* FUndo;
  QAction* FCut;
  QAction* FCopy;
  QAction* FPaste;
  QAction* FCharMap;
};

}  // namespace orv
