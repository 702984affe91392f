// Checks the windows of the output plug-ins in both languages.
#include <QComboBox>
#include <QDockWidget>
#include <QFileDialog>
#include <QPlainTextEdit>
#include <QTreeWidget>

#include "common/testing/dialog_driver.h"
#include "packages/framework/testing/window_review.h"
#include "plugins/output/testing/native_fixture.h"

namespace orv::testing {
namespace {

class OutputWindows : public NativePrintingTest, public ::testing::WithParamInterface<const char*> {
 protected:
  OutputWindows()
      : NativePrintingTest({"QuillanCommKernel", "QuillanSpooler", "QuillanDriver", "QuillanEditor",
                            "PdfExport", "LegacyLabelImport"}) {
    UseLanguage(GetParam());
    Host->showNormal();
    Host->resize(1200, 640);
  }
  ~OutputWindows() override { UseLanguage("en_US"); }
};

TEST_P(OutputWindows, CutNoText) {
  AddText(Label(), "Größe");
  FSocket.TurnOff();
  ASSERT_EQ(Print(), kTranslated);
  Host->Action("actShowSpooler").trigger();
  const auto& jobs = *Host->findChild<QWidget*>("frmSpooler")->findChild<QTreeWidget*>();
  ASSERT_TRUE(Eventually([&] { return !jobs.topLevelItem(0)->text(4).isEmpty(); }));
  LookAt("jobs", *Host);

  auto& viewer = *Host->findChild<QDockWidget*>("frmQuillanEditor");
  viewer.show();
  const auto& program = *viewer.findChild<QPlainTextEdit*>();
  ASSERT_TRUE(Eventually([&] { return !program.toPlainText().isEmpty(); }));
  LookAt("program", *Host);

  // Chooses the first foreign file type, which has its own options in the dialog.
  for (const char* const name : {"actSaveAs", "actFileOpen"}) {
    UseDialog([&] { Host->Action(name).trigger(); },
              [&](QDialog& dialog) {
                auto& types = *dialog.findChild<QComboBox*>("fileTypeCombo");
                types.setCurrentIndex(1);
                emit types.activated(1);
                emit types.textActivated(types.currentText());
                LookAt(QString(name) + " options", dialog);
              });
  }
}

INSTANTIATE_TEST_SUITE_P(In, OutputWindows, ::testing::Values("en_US", "de_DE"));

}  // namespace
}  // namespace orv::testing
