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

  // Adds a large button at the right end. A button follows its action, also when that is hidden,
  // and drops down the action's menu if it has one.
  QToolButton& AddLargeButton(QAction& action);
  // Adds a column of up to three small buttons with captions.
  void AddColumn(std::initializer_list<QAction*> actions);
  // Adds up to three rows of controls and of buttons without captions.
  void AddRows(std::initializer_list<std::initializer_list<TItem>> rows);

  // Sets the action of the small button beside the title, which opens the group's dialog.
  void SetOptionAction(QAction& action);

  // Sets the icon of the folded group, in place of that of its first button.
  void SetFoldedIcon(const QIcon& icon);
  bool IsFolded() const { return FIsFolded; }
  void SetFolded(bool value);
  int Width(bool folded) const;
  int UnfoldedHeight() const { return FContent->sizeHint().height(); }

 private:
  QToolButton* MakeButton(QAction& action, Qt::ToolButtonStyle style, int iconSize);
  void DropDown();

  QWidget* FContent;  // child of this widget, or of FPopup while folded
  QBoxLayout* FItems;
  QBoxLayout* FTitleRow;
  QToolButton* FFoldedButton;
  QFrame* FPopup;
  bool FIsFolded = false;
};

}  // namespace orv
