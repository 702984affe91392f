#include "driver/ui/testing/window_driver.h"

#include <gtest/gtest.h>

#include <QAbstractButton>
#include <QApplication>
#include <QComboBox>
#include <QFileDialog>
#include <QLineEdit>
#include <QListWidget>
#include <QMessageBox>
#include <QPlainTextEdit>
#include <QStackedWidget>
#include <QTest>
#include <QTimer>
#include <sstream>

#include "driver/resources/templates/template.h"

namespace thermui::testing {
namespace {

void RunScript(const Script& script, QWidget* window) {
  WindowDriver driver(window);
  try {
    script(driver);
  } catch (const std::exception& error) {
    ADD_FAILURE() << error.what();
  }
  if (driver.IsOpen()) static_cast<QDialog*>(window)->done(2);
}

[[noreturn]] void Refuse(int control, const std::string& why) {
  throw std::runtime_error("control " + std::to_string(control) + ' ' + why);
}

QWidget& Usable(const WindowDriver& window, int control) {
  if (!window.IsShown(control) || !window.IsEnabled(control)) Refuse(control, "cannot be used");
  return window.Control(control);
}

}  // namespace

void Drive(const std::function<void()>& action, std::vector<Script> scripts) {
  QWidget* const before = QApplication::activeModalWidget();
  size_t next = 0;
  QTimer poll;
  QObject::connect(&poll, &QTimer::timeout, [&] {
    QWidget* const window = QApplication::activeModalWidget();
    if (!window || window == before) return;
    const Script unexpected = [](WindowDriver& opened) {
      FAIL() << "unexpected window: " << opened.Widget().windowTitle().toStdString() << ' '
             << opened.Widget().property("text").toString().toStdString();
    };
    RunScript(next < scripts.size() ? scripts[next++] : unexpected, window);
  });
  poll.start(1);
  action();
  EXPECT_EQ(next, scripts.size()) << "a window did not open";
}

Script ExpectMessage(const QString& text, const QString& button) {
  return [=](WindowDriver& window) {
    const auto* const box = qobject_cast<QMessageBox*>(&window.Widget());
    ASSERT_TRUE(box) << "no message box";
    EXPECT_TRUE(box->text().contains(text)) << box->text().toStdString();
    for (QAbstractButton* const choice : box->buttons())
      if (choice->text() == button) return choice->click();
    FAIL() << "no button " << button.toStdString();
  };
}

Script ChooseFile(const std::string& path) {
  return [=](WindowDriver& window) {
    auto* const dialog = qobject_cast<QFileDialog*>(&window.Widget());
    ASSERT_TRUE(dialog) << "no file dialog";
    dialog->setOption(QFileDialog::DontConfirmOverwrite);
    dialog->findChild<QLineEdit*>("fileNameEdit")->setText(QString::fromStdString(path));
    static_cast<QDialog*>(dialog)->accept();
  };
}

void AddPlainTemplate(int number, const std::vector<std::string>& lines) {
  using templates::Kind;
  const std::map<std::string, Kind> kinds = {
      {"edit", Kind::Edit},     {"radios", Kind::Radio},  {"check", Kind::Check},
      {"button", Kind::Button}, {"label", Kind::Label},   {"dropdown", Kind::DropDown},
      {"list", Kind::List},     {"slider", Kind::Slider}, {"color", Kind::ColorButton}};
  templates::Template plain{"Plain", {}};
  for (const std::string& line : lines) {
    std::istringstream words(line);
    std::string kind;
    words >> kind;
    templates::Controls row;
    for (int control = 0; words >> control;) row.push_back({kinds.at(kind), control});
    plain.Content.push_back(templates::Choices({templates::Row(std::move(row))}));
  }
  templates::Templates()[number] = std::move(plain);
}

std::vector<int> WindowDriver::Pages() const {
  const auto* const titles = FWindow->findChild<QListWidget*>("pages");
  std::vector<int> pages;
  for (int i = 0; i < titles->count(); ++i)
    pages.push_back(titles->item(i)->data(Qt::UserRole).toInt());
  return pages;
}

void WindowDriver::TurnTo(int templateNumber) {
  const std::vector<int> pages = Pages();
  const auto found = std::ranges::find(pages, templateNumber);
  if (found == pages.end()) throw std::runtime_error("no page " + std::to_string(templateNumber));
  FWindow->findChild<QListWidget*>("pages")->setCurrentRow(static_cast<int>(found - pages.begin()));
}

void WindowDriver::Click(int control) {
  Click(control, {});
}

void WindowDriver::Click(int control, std::vector<Script> scripts) {
  auto& button = dynamic_cast<QAbstractButton&>(Usable(*this, control));
  Drive([&] { button.click(); }, std::move(scripts));
}

void WindowDriver::Type(int control, const QString& text) {
  QWidget& widget = Usable(*this, control);
  QTest::keyClick(&widget, Qt::Key_A, Qt::ControlModifier);
  QTest::keyClick(&widget, Qt::Key_Delete);
  for (const QChar character : text) {
    const Qt::Key key = character == u'\n' ? Qt::Key_Return : Qt::Key_unknown;
    QTest::sendKeyEvent(QTest::Click, &widget, key, QString(character), Qt::NoModifier);
  }
  QFocusEvent leave(QEvent::FocusOut, Qt::TabFocusReason);
  QApplication::sendEvent(&widget, &leave);
}

void WindowDriver::Choose(int control, int index) {
  QWidget& widget = Usable(*this, control);
  if (index < 0 || index >= Items(control).size()) Refuse(control, "has no such item");
  if (auto* const box = qobject_cast<QComboBox*>(&widget)) {
    box->setCurrentIndex(index);
    emit box->activated(index);
  } else {
    static_cast<QListWidget&>(widget).setCurrentRow(index);
  }
}

void WindowDriver::Choose(int control, const QString& item) {
  Choose(control, static_cast<int>(Items(control).indexOf(item)));
}

QString WindowDriver::Text(int control) const {
  const QWidget* const widget = &Control(control);
  if (const auto* box = qobject_cast<const QComboBox*>(widget)) return box->currentText();
  if (const auto* area = qobject_cast<const QPlainTextEdit*>(widget)) return area->toPlainText();
  if (const auto* list = qobject_cast<const QListWidget*>(widget))
    return list->selectedItems().isEmpty() ? QString() : list->selectedItems().first()->text();
  return widget->property("text").toString();
}

QStringList WindowDriver::Items(int control) const {
  const auto* const box = qobject_cast<QComboBox*>(&Control(control));
  const QAbstractItemModel* const model =
      box ? box->model() : dynamic_cast<QListWidget&>(Control(control)).model();
  QStringList items;
  for (int i = 0; i < model->rowCount(); ++i) items << model->index(i, 0).data().toString();
  return items;
}

QWidget& WindowDriver::Control(int control) const {
  if (!Has(control)) Refuse(control, "is missing");
  return *Find(control);
}

void WindowDriver::Photograph(const QString& name) const {
  const QString folder = qEnvironmentVariable("ORV_PICTURES");
  if (folder.isEmpty()) return;
  QTest::qWait(50);
  FWindow->grab().save(folder + '/' + name + ".png");
}

QWidget* WindowDriver::Find(int control) const {
  const auto* const pages = FWindow->findChild<QStackedWidget*>({}, Qt::FindDirectChildrenOnly);
  for (QWidget* const widget : FWindow->findChildren<QWidget*>(QString::number(control))) {
    const bool onOtherPage =
        pages && pages->isAncestorOf(widget) && !pages->currentWidget()->isAncestorOf(widget);
    if (!onOtherPage && widget->window() == FWindow) return widget;
  }
  return nullptr;
}

}  // namespace thermui::testing
