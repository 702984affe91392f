// Small controls that the wizards' windows are made of. All captions are translation keys.
#pragma once

#include <QBoxLayout>
#include <QCheckBox>
#include <QFormLayout>
#include <QToolButton>

#include "packages/framework/controls/command.h"
#include "packages/framework/controls/labels.h"
#include "packages/framework/translation/texts.h"
#include "packages/framework/waiting/waiting.h"

namespace orv::wizards {

template <typename Widget>
Widget* Captioned(const char* caption, const char* property = "text") {
  auto* const widget = new Widget;
  SetText(*widget, caption, property);
  return widget;
}

// Adds a row to the form, and returns its label.
QLabel* AddRow(QFormLayout& form, const char* caption, QWidget* control);
QToolButton* ButtonOf(QAction* action);
// Makes a pane with a help text. The translation of `key` is rich text.
QWidget* HelpPane(const char* key);

// Asks a question with a warning sign. Returns true if the user chooses Yes.
bool Confirm(QWidget* parent, const char* question);

}  // namespace orv::wizards
