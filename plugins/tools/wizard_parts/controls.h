// Small controls that the wizards' windows are made of. All captions are keys.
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

// Gives the label.
QLabel* AddRow(QFormLayout& form, const char* caption, QWidget* control);
QToolButton* ButtonOf(QAction* action);
// The translation of `key` is rich text.
QWidget* HelpPane(const char* key);

// Yes or No below a warning sign.
bool Confirm(QWidget* parent, const char* question);

}  // namespace orv::wizards
