// How long the properties dialog takes to open again, by the number of objects on the label. The
// figure for 2,000 objects is to be at most twice that for 20.
#include <benchmark/benchmark.h>

#include <QApplication>
#include <QTimer>

#include "plugins/designer/properties/show_shape_dialog.h"

namespace orv {
namespace {

// Until it is painted and closed again.
void Open(TZWDeEditor& editor, TzelObjectsDB& document, TZWDeShapeBase* object,
          TSDPageSelect page) {
  QTimer::singleShot(0, [] {
    QApplication::activeModalWidget()->grab();
    QApplication::activeModalWidget()->close();
  });
  ShowShapeDlg(&editor, editor, document, object, page, TzelLayoutObject::zelText, true);
}

void Reopen(benchmark::State& state, TSDPageSelect page) {
  TZWDeEditor editor;
  TzelObjectsDB document;
  document.CreateNewLayer();
  TZWDeShapeBase* text = nullptr;
  for (int i = 0; i < state.range(); ++i) {
    text = document.AddObject(TzelLayoutObject::zelText);
    text->SetText(QString::number(i));
  }
  document.SetSurface(&editor);
  Open(editor, document, text, page);
  for (auto _ : state) Open(editor, document, text, page);
  document.SetSurface(nullptr);
}

BENCHMARK_CAPTURE(Reopen, TextPage, TSDPageSelect::sdpsText)
    ->Arg(20)
    ->Arg(2000)
    ->Iterations(100)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Reopen, DatasourcePage, TSDPageSelect::sdpsVariable)
    ->Arg(20)
    ->Arg(2000)
    ->Iterations(100)
    ->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace orv
