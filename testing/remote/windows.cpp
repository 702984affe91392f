#include "testing/remote/windows.h"

#include <QAbstractButton>
#include <QAbstractItemView>
#include <QApplication>
#include <QComboBox>
#include <QHeaderView>
#include <QLabel>
#include <QMenu>
#include <QTabBar>
#include <QWindow>

#include "packages/framework/interfaces/host_interface.h"

namespace orv::testing {
namespace {

QWidget* ExclusiveWindow() {
  QWidget* const menu = QApplication::activePopupWidget();
  return menu ? menu : QApplication::activeModalWidget();
}

Caption CaptionAt(QString text, QWidget* widget, QPoint point) {
  return {text.remove(u'&').simplified(), widget, [point] { return point; }};
}

void AddRows(std::vector<Caption>& captions, QAbstractItemView* view, const QModelIndex& parent) {
  const auto add = [&](const QModelIndex& index) {
    captions.push_back({index.data().toString(), view->viewport(), [view, index] {
                          view->scrollTo(index);  // also expands the rows above it
                          return (view->visualRect(index) & view->viewport()->rect()).center();
                        }});
  };
  for (int row = 0; row < view->model()->rowCount(parent); ++row) {
    const QModelIndex first = view->model()->index(row, 0, parent);
    add(first);
    for (int column = 1; column < view->model()->columnCount(parent); ++column)
      // Hidden rows have no rectangle.
      if (!view->visualRect(first.siblingAtColumn(column)).isEmpty())
        add(first.siblingAtColumn(column));
    if (view->model()->hasChildren(first)) AddRows(captions, view, first);
  }
}

void AddCaptions(std::vector<Caption>& captions, QWidget* widget) {
  const QPoint middle = widget->rect().center();
  if (const auto* const button = qobject_cast<QAbstractButton*>(widget)) {
    // A check box accepts clicks only within the width of its text.
    const int x = std::min(button->width(), button->sizeHint().width()) / 2;
    captions.push_back(CaptionAt(button->text(), widget, {x, middle.y()}));
  } else if (const auto* const label = qobject_cast<QLabel*>(widget)) {
    QWidget* const control = label->buddy() ? label->buddy() : widget;
    captions.push_back(CaptionAt(label->text(), control, control->rect().center()));
  } else if (const auto* const list = qobject_cast<QComboBox*>(widget)) {
    captions.push_back(CaptionAt(list->currentText(), widget, middle));
  } else if (const auto* const tabs = qobject_cast<QTabBar*>(widget)) {
    for (int i = 0; i < tabs->count(); ++i)
      if (tabs->isTabVisible(i))
        captions.push_back(CaptionAt(tabs->tabText(i), widget, tabs->tabRect(i).center()));
  } else if (const auto* const menu = qobject_cast<QMenu*>(widget)) {
    for (QAction* const item : menu->actions())
      if (item->isVisible() && item->isEnabled() && !item->isSeparator())
        captions.push_back(CaptionAt(item->text(), widget, menu->actionGeometry(item).center()));
  } else if (auto* const view = qobject_cast<QAbstractItemView*>(widget)) {
    if (view->model() && !qobject_cast<QHeaderView*>(view))
      AddRows(captions, view, view->rootIndex());
  }
}

void AddUsable(QWidgetList& widgets, const QWidget& parent) {
  for (QWidget* const child : parent.findChildren<QWidget*>(Qt::FindDirectChildrenOnly)) {
    if (child->isWindow() || !child->isVisible() || !child->isEnabled()) continue;
    widgets += child;
    AddUsable(widgets, *child);
  }
}

}  // namespace

IZelHostAppInterface* RunningHost() {
  for (QWidget* const window : QApplication::topLevelWidgets()) {
    auto* const host = qobject_cast<IZelHostAppInterface*>(window);
    if (host && host->GetApplicationState() == TApplicationState::Running) return host;
  }
  return nullptr;
}

QWidget* FrontWindow() {
  if (QWidget* const exclusive = ExclusiveWindow()) return exclusive;
  const QWidgetList windows = UsableWindows();
  if (windows.contains(QApplication::activeWindow())) return QApplication::activeWindow();
  IZelHostAppInterface* const host = RunningHost();
  return host ? host->GetMainHandle() : windows.value(0);
}

QWidgetList UsableWindows() {
  if (QWidget* const exclusive = ExclusiveWindow()) return {exclusive};
  QWidgetList windows;
  // Windows have the same order in every run, unlike widgets.
  for (const QWindow* const handle : QApplication::topLevelWindows()) {
    if (!handle->isVisible() || handle->type() == Qt::ToolTip) continue;
    if (QWidget* const window = QWidget::find(handle->winId())) windows.prepend(window);
  }
  return windows;
}

QWidgetList UsableWidgets(const QWidget& window) {
  QWidgetList widgets;
  AddUsable(widgets, window);
  return widgets;
}

std::vector<Caption> CaptionsOf(QWidget& window) {
  std::vector<Caption> captions;
  AddCaptions(captions, &window);
  for (QWidget* const widget : UsableWidgets(window)) AddCaptions(captions, widget);
  return captions;
}

}  // namespace orv::testing
