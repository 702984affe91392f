// Measures how long it takes to reopen the properties dialog, depending on the number of objects on
// the label. With 2,000 objects it may take twice as long as with 20.
#include <benchmark/benchmark.h>

#include <QApplication>
#include <QTimer>

#include "plugins/designer/properties/show_shape_dialog.h"

namespace orv {
namespace {

// Opens the dialog, waits until it is painted, and closes it.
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
