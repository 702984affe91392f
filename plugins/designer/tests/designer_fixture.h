// Fixture that runs the designer in the real host.
#pragma once

#include <QAction>
#include <QTabBar>

#include "common/files/host_path.h"
#include "common/testing/dialog_answers.h"
#include "host/testing/host_fixture.h"
#include "plugins/designer/designer.h"
#include "plugins/designer/window/main_window.h"

namespace orv::testing {

class DesignerTest : public HostTest {
 protected:
  DesignerTest() { StartDesigner(); }

  void StartDesigner() {
    Plugin = &Add<TzelDesigner>();
    Start();
    Host->resize(1700, 900);
    Host->activateWindow();
    Settle();
  }
  // Lets the event loop run, because the commands are updated from there.
  static void Settle() {
    for (int i = 0; i < 3; ++i) QApplication::processEvents();
  }

  TfrmDesMain& Window() { return Plugin->Window(); }
  TframeDesigner& Frame() { return *Window().ActiveFrame(); }
  QTabBar& Tabs() { return *Window().findChild<QTabBar*>(QString(), Qt::FindDirectChildrenOnly); }
  template <typename T>
  T& Named(const char* name) {
    T* const found = Host->findChild<T*>(name);
    if (!found) throw std::runtime_error(name);
    return *found;
  }
  QAction& Action(const char* name) {
    Settle();
    return *Window().findChild<QAction*>(name);
  }
  void Type(Qt::Key key, Qt::KeyboardModifiers modifiers = {}) {
    Settle();
    QTest::keyClick(Host->windowHandle(), key, modifiers);
    Settle();
  }

  // Opens a new label with a selected text, so that the label has unsaved changes.
  TzelDocument& NewLabel() {
    TzelDocument& document = Documents().NewDocument();
    TZWDeShapeBase* const text = document.ObjectsDB().AddObject(TzelLayoutObject::zelText);
    text->SetText("Lot");
    Frame().Editor().Select(text);
    Settle();
    return document;
  }
  QString PathOf(const char* name) const { return FromHostPath(Folder / name); }

  const base::testing::TemporaryFolder Folder;
  TzelDesigner* Plugin = nullptr;
  TDialogAnswers Answers;
};

}  // namespace orv::testing
