#include "host/controls/layouts.h"

#include <QAction>
#include <QGroupBox>
#include <QHeaderView>
#include <QPushButton>
#include <QTabWidget>
#include <QTreeWidget>

#include "packages/framework/controls/roomy_cells.h"
#include "packages/framework/look/icons.h"
#include "packages/framework/translation/texts.h"

namespace orv {

void AddPage(QTabWidget& pages, QWidget* page, const char* caption) {
  pages.addTab(page, QString());
  KeepTranslated(*page, "tab",
                 [&pages, page, caption] { pages.setTabText(pages.indexOf(page), Tr(caption)); });
}

QVBoxLayout& AddPage(QTabWidget& pages, const char* caption) {
  auto* const page = new QWidget;
  AddPage(pages, page, caption);
  return *new QVBoxLayout(page);
}

QVBoxLayout& AddGroup(QBoxLayout& layout, const char* title) {
  auto* const group = new QGroupBox;
  SetText(*group, title, "title");
  layout.addWidget(group);
  return *new QVBoxLayout(group);
}

QPushButton* NewButton(const char* caption, const char* iconName) {
  auto* const button = new QPushButton;
  button->setAutoDefault(false);
  if (*caption) SetText(*button, caption);
  if (*iconName) button->setIcon(Icon(iconName));
  return button;
}

QPushButton* NewButton(QAction& action) {
  QPushButton* const button = NewButton("");
  const auto follow = [button, &action] {
    button->setText(action.text());
    button->setIcon(action.icon());
    button->setToolTip(action.toolTip());
    button->setEnabled(action.isEnabled());
  };
  follow();
  QObject::connect(&action, &QAction::changed, button, follow);
  QObject::connect(button, &QPushButton::clicked, &action, &QAction::trigger);
  return button;
}

QTreeWidget* NewList(std::initializer_list<const char*> columns) {
  auto* const list = new QTreeWidget;
  list->setItemDelegate(new TRoomyCells(list));
  list->setRootIsDecorated(false);
  list->setAllColumnsShowFocus(true);
  list->header()->setSectionResizeMode(QHeaderView::ResizeToContents);
  KeepTranslated(*list, "columns", [list, keys = std::vector(columns)] {
    QStringList captions;
    for (const char* const key : keys) captions += Tr(key);
    list->setHeaderLabels(captions);
  });
  return list;
}

void TabAfter(QWidget& previous, const QWidget& panel) {
  QWidget* last = &previous;
  for (QWidget* const control : panel.findChildren<QWidget*>()) {
    if (control->focusPolicy() & Qt::TabFocus && !control->focusProxy() &&
        control->window() == previous.window())
      QWidget::setTabOrder(std::exchange(last, control), control);
  }
}

QString Translated(const QString& name) {
  return Tr(qUtf8Printable(name));
}

}  // namespace orv
