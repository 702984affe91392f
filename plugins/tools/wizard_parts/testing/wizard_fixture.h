// Fixture for tests of a wizard in the real host, with the designer and a new label.
#pragma once

#include <QAction>

#include "common/testing/dialog_driver.h"
#include "host/testing/host_fixture.h"
#include "packages/framework/documents/document.h"
#include "packages/framework/interfaces/wizard_interfaces.h"

namespace orv::testing {

template <typename Plugin>
class WizardTest : public HostTest {
 protected:
  explicit WizardTest(const QStringList& otherPackages = {}) : Wizard(Add<Plugin>()) {
    for (const QString& package : otherPackages) AddPackage(package);
    AddPackage("plgZelDesigner.bpl");
    Start();
    Document = &Documents().NewDocument();
  }

  TzelObjectsDB& Label() { return Document->ObjectsDB(); }
  template <typename T>
  T& AddObject(TzelLayoutObject kind, const QString& name) {
    auto& object = dynamic_cast<T&>(*Label().AddObject(kind));
    object.SetName(name);
    return object;
  }

  // Opens the wizard and calls `use` with its window, which is cancelled if `use` leaves it open.
  TModalResult Run(TWizardParam param, const std::function<void(QDialog&)>& use) {
    TModalResult result{};
    UseDialog([&] { result = Wizard.StartWizard(param); }, use);
    return result;
  }

  Plugin& Wizard;
  TzelDocument* Document;
};

// Returns the visible widgets of a class in the order of their creation.
template <typename Widget>
QList<Widget*> Shown(const QWidget& window) {
  QApplication::processEvents();
  QList<Widget*> widgets = window.findChildren<Widget*>();
  widgets.removeIf([](const Widget* widget) { return !widget->isVisible(); });
  return widgets;
}

inline QAction& ActionOf(const QWidget& window, const char* name) {
  QAction* const action = window.findChild<QAction*>(name);
  if (!action) throw std::runtime_error(std::string("No action ") + name);
  return *action;
}

}  // namespace orv::testing
