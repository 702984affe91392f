// Fixture for tests of the tool windows: a document in an editor.
#pragma once

#include <QAction>
#include <QTest>

#include "drawing/editor/editor.h"
#include "model/testing/document_fixture.h"

namespace orv::testing {

class ToolWindowTest : public DocumentTest {
 protected:
  ToolWindowTest() {
    Document.SetSurface(&Editor);
    Document.CreateNewLayer();
  }
  ~ToolWindowTest() override { Document.SetSurface(nullptr); }

  static void Show(QWidget& window) {
    window.resize(300, 900);
    window.show();
    window.activateWindow();
    EXPECT_TRUE(QTest::qWaitForWindowActive(&window));
  }

  TZWDeEditor Editor;
};

}  // namespace orv::testing
