// The bases of windows that dock at the sides of a main window, which remembers their places with
// QMainWindow::saveState under their names.
#pragma once

#include <QDockWidget>

#include "packages/framework/forms/form_storage.h"

namespace orv {

// The base class of a plug-in's dock window.
class ZELCOREPLUGINFRAMEWORK_EXPORT TfrmDock : public QDockWidget {
  Q_OBJECT

 public:
  // `caption` is the translation key of the title.
  TfrmDock(const char* name, const char* caption, QWidget* parent);

  TFormStorage& GetjvFormStorage() { return FStorage; }

  // Shows the window, and raises its tab if it shares its area with others.
  void BringToFront();

 private:
  TFormStorage FStorage{*this};
};

// A tool window beside a document. It only docks while Shift is held, because users often move it
// just to see the document.
class ZELCOREPLUGINFRAMEWORK_EXPORT TfrmTool : public TfrmDock {
  Q_OBJECT

 public:
  using TfrmDock::TfrmDock;

 protected:
  bool event(QEvent* event) override;
};

}  // namespace orv
