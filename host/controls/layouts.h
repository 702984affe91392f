// Functions that create the parts of the host's dialogs. All captions are translation keys.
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
// Adds an empty page, and returns the layout for its content.
QVBoxLayout& AddPage(QTabWidget& pages, const char* caption);

// Appends a group box, and returns the layout for its content.
QVBoxLayout& AddGroup(QBoxLayout& layout, const char* title);

template <typename Layout>
Layout& AddLayout(QBoxLayout& layout, int stretch = 0) {
  auto* const inner = new Layout;
  layout.addLayout(inner, stretch);
  return *inner;
}

// Creates a button that is not triggered by Enter, so that Enter still triggers OK.
QPushButton* NewButton(const char* caption, const char* iconName = "");
// Makes a button that shows the action's text, icon and state, and triggers it.
QPushButton* NewButton(QAction& action);

// A list with these columns, in which one row can be selected.
QTreeWidget* NewList(std::initializer_list<const char*> columns);

// Moves the controls of a panel that was added later behind `previous` in the tab order.
void TabAfter(QWidget& previous, const QWidget& panel);

// Returns the translation of a name from a catalogue.
QString Translated(const QString& name);

}  // namespace orv
