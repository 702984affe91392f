// Lets a test use modal dialogs as a user does. Controls are found by the keys of their captions.
#pragma once

#include <gmock/gmock.h>

#include <QAbstractButton>
#include <QApplication>
#include <QComboBox>
#include <QDialog>
#include <QLabel>
#include <QLineEdit>
#include <QMessageBox>
#include <QSpinBox>
#include <QTabWidget>
#include <QTest>
#include <QTextDocumentFragment>
#include <QTreeWidget>

#include "common/testing/dialog_answers.h"
#include "common/testing/print_qt.h"
#include "common/text/translate.h"

namespace orv {

// Calls `open`, then `use` with the dialog that appears then or soon after. The dialog is cancelled
// if `use` leaves it open. `use` may call this function again for a nested dialog.
inline void UseDialog(const std::function<void()>& open, const std::function<void(QDialog&)>& use) {
  bool wasUsed = false;
  TDialogAnswers answers;
  answers.CancelsTheUnanswered = false;
  answers.Add([&](QDialog& dialog) {
    use(dialog);
    wasUsed = true;
  });
  open();
  EXPECT_TRUE(QTest::qWaitFor([&] { return wasUsed; })) << "No dialog was used";
}

// The text of the message box that `cause` brings up.
inline QString MessageOf(const std::function<void()>& cause) {
  QString text;
  UseDialog(cause, [&](QDialog& box) {
    text = QTextDocumentFragment::fromHtml(dynamic_cast<QMessageBox&>(box).text()).toPlainText();
  });
  return text;
}

// Returns the buttons with this caption, and the controls whose labels have it.
inline QWidgetList Controls(const QWidget& window, const char* caption) {
  QWidgetList found;
  for (QWidget* const child : window.findChildren<QWidget*>()) {
    if (child->property("text") != Tr(caption)) continue;
    const auto* const label = qobject_cast<QLabel*>(child);
    if (QWidget* const control = label ? label->buddy() : child) found += control;
  }
  return found;
}

// Returns the first control of the class with this caption. Throws when there is none.
template <typename Widget = QWidget>
Widget& Control(const QWidget& window, const char* caption) {
  for (QWidget* const control : Controls(window, caption))
    if (auto* const widget = qobject_cast<Widget*>(control)) return *widget;
  throw std::runtime_error(std::string("No control ") + caption);
}

inline void Click(const QWidget& window, const char* caption) {
  Control<QAbstractButton>(window, caption).click();
}

// Types a text over the content of a line edit or spin box.
inline void Type(const QWidget& window, const char* caption, const QString& text) {
  QWidget& control = Control(window, caption);
  auto* const edit = qobject_cast<QLineEdit*>(&control);
  QWidget* const target = edit || qobject_cast<QAbstractSpinBox*>(&control)
                              ? &control
                              : control.findChild<QLineEdit*>();
  QMetaObject::invokeMethod(target, "selectAll");
  QTest::keyClick(target, Qt::Key_Delete);
  QTest::keyClicks(target, text);
}

inline void Choose(QComboBox& list, const char* item) {
  const int index = list.findText(Tr(item));
  if (index < 0) throw std::runtime_error(std::string("No item ") + item);
  list.setCurrentIndex(index);
  emit list.activated(index);
}

inline void Choose(const QWidget& window, const char* caption, const char* item) {
  Choose(Control<QComboBox>(window, caption), item);
}

inline QStringList Items(const QComboBox& list) {
  QStringList texts;
  for (int i = 0; i < list.count(); ++i) texts += list.itemText(i);
  return texts;
}

// The captions of the pages in the outermost tab widget.
inline QStringList Tabs(const QWidget& window) {
  const auto* const pages = window.findChild<QTabWidget*>();
  QStringList texts;
  for (int i = 0; i < pages->count(); ++i) texts += pages->tabText(i);
  return texts;
}

// The texts of the tree's first column, from top to bottom.
inline QStringList Rows(QTreeWidget& tree) {
  QStringList texts;
  for (QTreeWidgetItemIterator row(&tree); *row; ++row) texts += (*row)->text(0);
  return texts;
}

// Selects the row with this text. Throws when there is none.
inline QTreeWidgetItem& SelectRow(QTreeWidget& tree, const QString& text) {
  QTreeWidgetItem* const row = tree.findItems(text, Qt::MatchExactly | Qt::MatchRecursive).value(0);
  if (!row) throw std::runtime_error("No row " + text.toStdString());
  tree.setCurrentItem(row);
  return *row;
}

}  // namespace orv
