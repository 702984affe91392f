// Measures the editor with 10,000 shapes on a layer and a layer manager attached. Each benchmark
// has a comparable one: a full repaint for mouse moves, and a tenth of the shapes for commands.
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
  // Updates the layer manager and repaints everything that is marked for painting.
  void Flush() {
    QCoreApplication::processEvents();
    QCoreApplication::sendPostedEvents(nullptr, QEvent::UpdateRequest);
  }
  // Moves the mouse back and forth across the page.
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

// Drags a shape to move it, or one of its handles to resize it.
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

// Paints the layer manager, scrolled to near the end of its list.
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

// Measures the command with all shapes selected, or its undo. Painting is included.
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
