// compile_sample <text> <label>: creates a sample label from its text.
#include <QApplication>
#include <QFileInfo>
#include <cstdio>

#include "base/scope_guard.h"
#include "common/start/start.h"
#include "host/samples/label_builder.h"
#include "host/start/samples_variable.h"
#include "model/devices/catalogue/catalogues.h"
#include "model/start.h"
#include "packages/framework/documents/document.h"

int main(int argumentCount, char** arguments) try {
  using namespace orv;
  if (argumentCount != 3) {
    std::fprintf(stderr, "usage: %s <text> <label>\n", arguments[0]);
    return 2;
  }
  const QString textFile = QFile::decodeName(arguments[1]);
  const QString labelFile = QFile::decodeName(arguments[2]);
  qputenv("QT_QPA_PLATFORM", "offscreen");
  SetSamplesVariable(QFileInfo(textFile).absolutePath());
  const QApplication application(argumentCount, arguments);

  StartCommon(96);
  const base::ScopeGuard stopCommon(StopCommon);
  StartModel();
  const base::ScopeGuard stopModel(StopModel);
  OpenCatalogues();
  const base::ScopeGuard closeCatalogues(CloseCatalogues);

  TzelDocument document;
  TzelObjectsDB& label = document.ObjectsDB();
  samples::BuildLabel(label, textFile);
  QFile::remove(labelFile);
  label.SetFileName(labelFile);
  label.Save(false);
  return 0;
} catch (const std::exception& error) {
  std::fprintf(stderr, "%s: error: %s\n", arguments[1], error.what());
  return 1;
}
