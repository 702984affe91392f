// The pieces that the host's dialogs are put together from. All captions are keys.
#pragma once

#include <QBoxLayout>
#include <initializer_list>

#include "packages/framework/controls/labels.h"

class QAction;
class QPushButton;
class QTabWidget;
class QTreeWidget;

namespace orv {

void AddPage(QTabWidget& pages, QWidget* page, const char* caption);
// An empty page, and the column of what it holds.
QVBoxLayout& AddPage(QTabWidget& pages, const char* caption);

// Appends a group box, and gives the column of what it holds.
QVBoxLayout& AddGroup(QBoxLayout& layout, const char* title);

template <typename Layout>
Layout& AddLayout(QBoxLayout& layout, int stretch = 0) {
  auto* const inner = new Layout;
  layout.addLayout(inner, stretch);
  return *inner;
}

// None of them takes Enter from the dialog's OK button.
QPushButton* NewButton(const char* caption, const char* iconName = "");
// It follows the action, and triggers it.
QPushButton* NewButton(QAction& action);

// Rows in columns, of which one row can be selected.
QTreeWidget* NewList(std::initializer_list<const char*> columns);

// Puts the controls of a panel that has joined the window late into the tab order.
void TabAfter(QWidget& previous, const QWidget& panel);

// A name from a catalogue, in the current language.
QString Translated(const QString& name);

}  // namespace orv
