// Measures the designer in the real host with all tool windows open, compared with a plain editor
// and with a repaint.
#include <benchmark/benchmark.h>
#include <malloc.h>

#include <QApplication>
#include <QDockWidget>

#include "base/testing/temporary_root.h"
#include "common/files/host_path.h"
#include "common/testing/desktop_process.h"
#include "host/settings/host_settings.h"
#include "host/start/session.h"
#include "host/window/main_window.h"
#include "packages/framework/documents/documents.h"
#include "packages/framework/plugins/package.h"
#include "plugins/designer/commands/actions.h"
#include "plugins/designer/designer.h"
#include "plugins/designer/frame/arrange.h"
#include "plugins/designer/frame/surface_settings.h"
#include "plugins/designer/window/tool_windows.h"

namespace orv {
namespace {

constexpr int kObjects = 2000;

TfrmDesMain& Designer() {
  return TPackage<TzelDesigner>::ThisPlugin->Window();
}

TzelDocuments& Documents() {
  return Designer().ZelHostApp().GetDocuments();
}

// Processes all pending updates, repaints and deferred deletions.
void Settle() {
  for (int i = 0; i < 3; ++i) QApplication::processEvents();
  QApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
}

void Fill(TzelObjectsDB& label, int64_t objects) {
  using enum TzelLayoutObject;
  label.LayoutProperties().SetWidth(300);
  label.LayoutProperties().SetHeight(200);
  for (int i = 0; i < objects; ++i) {
    TZWDeShapeBase& shape = *label.AddObject(std::array{zelText, zelRectangle, zelEllipse}[i % 3]);
    i % 3 == 0 ? shape.SetText(QString::number(i)) : shape.SetBounds(0, 0, 14, 10);
    shape.MoveTo(static_cast<float>(i * 37 % 1100), static_cast<float>(i * 53 % 730));
  }
}

struct TOpenLabel {
  explicit TOpenLabel(int64_t objects)
      : Document(Documents().NewDocument([&](TzelObjectsDB& label) { Fill(label, objects); })) {
    for (QDockWidget* const window : Designer().findChildren<QDockWidget*>()) window->show();
    Designer().ToolWindows().Inspector().raise();
    Settle();
  }
  ~TOpenLabel() {
    Document.ObjectsDB().SetIsModified(false);
    Designer().CloseDocument(Document);
    Settle();
  }

  TzelDocument& Document;
  TZWDeEditor& Editor = Designer().ActiveFrame()->Editor();
};

void SelectAndAlign(benchmark::State& state, TZWDeEditor& editor) {
  for (auto _ : state) {
    editor.SelectAll();
    Settle();
    AlignAllLeft(editor);
    Settle();
    state.PauseTiming();
    editor.Undo();
    editor.ClearSelection();
    Settle();
    state.ResumeTiming();
  }
}

void SelectAndAlignInDesigner(benchmark::State& state) {
  const TOpenLabel label(state.range(0));
  SelectAndAlign(state, label.Editor);
}
BENCHMARK(SelectAndAlignInDesigner)
    ->Arg(kObjects / 10)
    ->Arg(kObjects)
    ->Unit(benchmark::kMillisecond);

// The yardstick: an editor without the designer, at the same size and zoom.
void SelectAndAlignInBareEditor(benchmark::State& state) {
  TZWDeEditor editor;
  TzelObjectsDB label;
  Fill(label, kObjects);
  SetUpEditor(editor);
  label.SetSurface(&editor);
  SetDesignSurfaceProperties(editor, label.LayoutProperties());
  ApplyUserSettings(editor, label.UserSettings());
  {
    const TOpenLabel pattern(0);
    editor.resize(pattern.Editor.size());
    editor.SetZoom(Designer().ActiveFrame()->ZoomMax());
  }
  editor.show();
  SelectAndAlign(state, editor);
}
BENCHMARK(SelectAndAlignInBareEditor)->Unit(benchmark::kMillisecond);

void RefreshAllActions(benchmark::State& state) {
  const TOpenLabel label(kObjects);
  label.Editor.SelectAll();
  auto& actions = *Designer().findChild<TDesignerActions*>();
  for (auto _ : state) actions.Refresh();
}
BENCHMARK(RefreshAllActions)->Unit(benchmark::kMillisecond);

// With the argument 0, the editor only copies its finished image. With 1, it draws the objects
// again.
void RepaintEditor(benchmark::State& state) {
  const TOpenLabel label(kObjects);
  label.Editor.SelectAll();
  for (auto _ : state) {
    if (state.range(0)) label.Editor.Changed(true);
    label.Editor.repaint();
  }
}
BENCHMARK(RepaintEditor)->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);

// The counter shows how much the heap has grown after all rounds.
void OpenAndClose(benchmark::State& state) {
  const base::testing::TemporaryFolder folder;
  const QString file = FromHostPath(folder / "label.zel");
  TOpenLabel(kObjects).Document.SaveAs(file);
  const auto round = [&] {
    const TzelDocument& document = *Documents().LoadDocument(file);
    Settle();
    Designer().CloseDocument(document);
    Settle();
  };
  const auto heap = [] { return static_cast<double>(mallinfo2().uordblks + mallinfo2().hblkhd); };
  round();
  const double before = heap();
  for (auto _ : state) round();
  state.counters["MB"] = (heap() - before) / 1e6;
}
BENCHMARK(OpenAndClose)->Iterations(100)->Unit(benchmark::kMillisecond);

void RunInHost() {
  const THostSession session;
  ApplyAppStyle(TzelAppStyle::Silver);
  THostSettings settings;
  TfrmMain host(settings, {});
  host.PluginManager().Load("plgZelDesigner",
                            {TPackage<TzelDesigner>::Register, TPackage<TzelDesigner>::UnRegister});
  host.LoadPlugins([](const QString&) {});
  host.LoadConfiguration();
  host.show();
  while (host.GetApplicationState() == TApplicationState::Starting) Settle();
  host.showNormal();
  host.resize(1600, 1000);
  benchmark::RunSpecifiedBenchmarks();
}

}  // namespace
}  // namespace orv

int main(int argc, char** argv) {
  const orv::testing::TDesktopProcess process(argc, argv);
  benchmark::Initialize(&argc, argv);
  orv::RunInHost();
}
