// The editor on the layer of 10,000 shapes, with a layer manager attached. A move of the mouse
// stands beside a full repaint, and each command beside the same one on a tenth of the shapes.
#include <benchmark/benchmark.h>

#include <QApplication>

#include "drawing/bench/sample_layer.h"
#include "drawing/layer_manager/layer_manager.h"
#include "drawing/testing/editable_shapes.h"
#include "drawing/testing/surface_user.h"

namespace orv {
namespace {

struct Editor {
  explicit Editor(int64_t shapes = kShapes) {
    Window.Grid().SetGridType(TZWDeGridType::zwgtNone);
    Window.SetEditOptions(Window.EditOptions() + TZWDeEditOption::zwdoShowCursorGuide -
                          TZWDeEditOption::zwdoSnapToGrid);
    Window.Layer().SetBounds(kPage, kPage);
    auto layer = MakeShape<TZWDeLayer>();
    Fill(*layer, static_cast<int>(shapes));
    Window.Add(std::move(layer));
    Window.resize(1000, 1000);
    Window.SetZoom(46);
    Window.show();
    List.SetEditor(&Window);
    List.resize(300, 700);
    List.show();
    QApplication::processEvents();
  }
  // The list catches up, and what has been marked for painting reaches the windows.
  void Flush() {
    QCoreApplication::processEvents();
    QCoreApplication::sendPostedEvents(nullptr, QEvent::UpdateRequest);
  }
  // To and fro across the page.
  void MoveOn() {
    const int along = std::abs(++Moves % 400 - 200);
    User.MoveTo({200 + along * 8, 300 + along * 5});
    Flush();
  }

  testing::TSampleRegistration Registration;
  TZWDeEditor Window;
  TZWDeLayerManager List;
  testing::TSurfaceUser User{Window};
  int Moves = 0;
};

void RepaintEditor(benchmark::State& state) {
  Editor editor;
  for (auto _ : state) {
    editor.Window.Changed(true);
    editor.Flush();
  }
}
BENCHMARK(RepaintEditor)->Unit(benchmark::kMillisecond);

void HoverInEditor(benchmark::State& state) {
  Editor editor;
  for (auto _ : state) editor.MoveOn();
}
BENCHMARK(HoverInEditor)->Unit(benchmark::kMillisecond);

// By its body, or by a handle.
void DragInEditor(benchmark::State& state, TZWDeEditState gesture) {
  Editor editor;
  TZWDeShapeBase& shape = *editor.Window.GetLayer(0)->GetItem(kShapes - 1);
  editor.Window.Select(&shape);
  const TRectF bounds = shape.GetBounds();
  editor.User.Press(gesture == TZWDeEditState::zwesMoving ? bounds.Center() : bounds.TopLeft());
  for (auto _ : state) editor.MoveOn();
  if (editor.Window.EditState() != gesture) state.SkipWithError("The shape was missed");
}
BENCHMARK_CAPTURE(DragInEditor, Move, TZWDeEditState::zwesMoving)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(DragInEditor, Size, TZWDeEditState::zwesSizing)->Unit(benchmark::kMillisecond);

// A page near the end of the list.
void PaintLayerManager(benchmark::State& state) {
  Editor editor(state.range());
  editor.List.SetTopPosition(static_cast<int>(state.range()) - 40);
  for (auto _ : state) editor.List.repaint();
}
BENCHMARK(PaintLayerManager)->Arg(100)->Arg(kShapes)->Unit(benchmark::kMillisecond);

using Command = void (*)(Editor&);
void SelectAll(Editor& editor) {
  editor.Window.SelectAll();
}
void Move(Editor& editor) {
  editor.User.Type(Qt::Key_Right);
}
void Delete(Editor& editor) {
  editor.Window.DeleteSelection();
}
void Paste(Editor& editor) {
  editor.Window.PasteFromClipboard();
}

// Times the command with all shapes selected, or its undo; painting is included.
void EditAll(benchmark::State& state, Command command, bool timesUndo) {
  Editor editor(state.range());
  editor.Window.SelectAll();
  editor.Window.CopyToClipboard();
  const auto run = [&](bool isTimed, const auto& step) {
    if (isTimed) state.ResumeTiming();
    step();
    editor.Flush();
    if (isTimed) state.PauseTiming();
  };
  for (auto _ : state) {
    state.PauseTiming();
    editor.Window.ClearUndo();
    run(false, [&] { command == SelectAll ? editor.Window.ClearSelection() : SelectAll(editor); });
    run(!timesUndo, [&] { command(editor); });
    run(timesUndo, [&] { editor.Window.Undo(); });
    state.ResumeTiming();
  }
}

void OnBothLayers(benchmark::internal::Benchmark* bench) {
  bench->Arg(kShapes / 10)->Arg(kShapes)->Iterations(10)->Unit(benchmark::kMillisecond);
}
BENCHMARK_CAPTURE(EditAll, SelectAll, SelectAll, false)->Apply(OnBothLayers);
BENCHMARK_CAPTURE(EditAll, Move, Move, false)->Apply(OnBothLayers);
BENCHMARK_CAPTURE(EditAll, UndoMove, Move, true)->Apply(OnBothLayers);
BENCHMARK_CAPTURE(EditAll, Delete, Delete, false)->Apply(OnBothLayers);
BENCHMARK_CAPTURE(EditAll, UndoDelete, Delete, true)->Apply(OnBothLayers);
BENCHMARK_CAPTURE(EditAll, Paste, Paste, false)->Apply(OnBothLayers);
BENCHMARK_CAPTURE(EditAll, UndoPaste, Paste, true)->Apply(OnBothLayers);

}  // namespace
}  // namespace orv
