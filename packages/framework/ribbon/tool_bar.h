// A titled group of buttons on a ribbon page. Where the page is too narrow it folds into one button
// that drops the group down. Its buttons never take the focus from the document.
#pragma once

#include <QWidget>
#include <initializer_list>

#include "zelcorepluginframework_export.h"

class QBoxLayout;
class QFrame;
class QToolButton;

namespace orv {

class ZELCOREPLUGINFRAMEWORK_EXPORT TzelToolBar : public QWidget {
  Q_OBJECT

 public:
  // A button for an action, or any other control.
  struct TItem {
    TItem(QAction* action) : Action(action) {}
    TItem(QWidget* widget) : Widget(widget) {}
    QAction* Action = nullptr;
    QWidget* Widget = nullptr;
  };

  explicit TzelToolBar(const char* title, QWidget* parent = nullptr);

  // Each call adds to the right. A button follows its action, also in being hidden, and drops down
  // the action's menu if it has one.
  QToolButton& AddLargeButton(QAction& action);
  // Up to three small buttons with their captions, one above the other.
  void AddColumn(std::initializer_list<QAction*> actions);
  // Up to three rows of controls and of buttons without captions.
  void AddRows(std::initializer_list<std::initializer_list<TItem>> rows);

  // The small button beside the title, which opens the group's dialog.
  void SetOptionAction(QAction& action);

  // What it shows when it is folded, in place of the icon of its first button.
  void SetFoldedIcon(const QIcon& icon);
  bool IsFolded() const { return FIsFolded; }
  void SetFolded(bool value);
  int Width(bool folded) const;
  int UnfoldedHeight() const { return FContent->sizeHint().height(); }

 private:
  QToolButton* MakeButton(QAction& action, Qt::ToolButtonStyle style, int iconSize);
  void DropDown();

  QWidget* FContent;  // lies in this widget, or in FPopup when folded
  QBoxLayout* FItems;
  QBoxLayout* FTitleRow;
  QToolButton* FFoldedButton;
  QFrame* FPopup;
  bool FIsFolded = false;
};

}  // namespace orv
