// Operates the driver's real widgets as a user does. An action that a user could not do fails the
// test.
#pragma once

#include <QPointer>
#include <QStringList>
#include <QWidget>
#include <functional>
#include <ostream>
#include <vector>

inline void PrintTo(const QString& text, std::ostream* out) {
  *out << '"' << text.toStdString() << '"';
}

namespace thermui::testing {

class WindowDriver;
using Script = std::function<void(WindowDriver&)>;

// Runs `action`, and one script for each modal window that it opens, in their order. A window that
// its script leaves open is cancelled. More or fewer windows fail the test.
void Drive(const std::function<void()>& action, std::vector<Script> scripts);

// Scripts for message boxes and file dialogs.
// `text` can be a part of the shown text.
Script ExpectMessage(const QString& text, const QString& button = "OK");
Script ChooseFile(const std::string& path);

// Adds a template for a window that is not shipped. Each line describes a control: "edit 101",
// "radios 102 103", "check", "button", "label", "dropdown", "list", "slider", "color". Each
// "radios" line is a separate group.
void AddPlainTemplate(int number, const std::vector<std::string>& lines);

class WindowDriver {
 public:
  explicit WindowDriver(QWidget* window) : FWindow(window) {}

  QWidget& Widget() const { return *FWindow; }
  bool IsOpen() const { return FWindow && FWindow->isVisible(); }

  // Returns the templates of a sheet's pages. In a sheet, control numbers refer to the visible
  // page.
  std::vector<int> Pages() const;
  void TurnTo(int templateNumber);

  void Click(int control);
  // Clicks a control that opens modal windows. Each window is operated by one of the scripts.
  void Click(int control, std::vector<Script> scripts);
  // Replaces the text and moves the focus to another field.
  void Type(int control, const QString& text);
  void Choose(int control, int index);
  void Choose(int control, const QString& item);

  bool Has(int control) const { return Find(control) != nullptr; }
  bool IsEnabled(int control) const { return Control(control).isEnabled(); }
  bool IsShown(int control) const { return Has(control) && Control(control).isVisible(); }
  bool IsChecked(int control) const { return Control(control).property("checked").toBool(); }
  QString Text(int control) const;  // for a list, the text of the selected item
  QStringList Items(int control) const;
  QWidget& Control(int control) const;

  // Saves a screenshot of the window if the environment variable ORV_PICTURES names a folder.
  void Photograph(const QString& name) const;

 private:
  QWidget* Find(int control) const;

  QPointer<QWidget> FWindow;
};

}  // namespace thermui::testing
