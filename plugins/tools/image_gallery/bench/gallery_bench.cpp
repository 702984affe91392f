// Measures the time until the first page is shown, for folders of 20 and of 2,000 photographs.
#include <benchmark/benchmark.h>

#include <QRandomGenerator>

#include "base/testing/temporary_root.h"
#include "common/files/host_path.h"
#include "common/testing/desktop_process.h"
#include "plugins/tools/image_gallery/gallery_dialog.h"

namespace orv {
namespace {

void FirstPage(benchmark::State& state) {
  const base::testing::TemporaryFolder folder;
  QImage noise(300, 200, QImage::Format_RGB32);
  QRandomGenerator(1).fillRange(reinterpret_cast<quint32*>(noise.bits()), noise.sizeInBytes() / 4);
  noise.scaled(3000, 2000, {}, Qt::SmoothTransformation).save(FromHostPath(folder / "0.jpg"));
  for (int number = 1; number < state.range(0); ++number)
    create_hard_link(folder / "0.jpg", folder / (std::to_string(number) + ".jpg"));
  for (auto _ : state) {
    TfrmImageGallery gallery(FromHostPath(folder.Path()), nullptr);
    bool isIncomplete = true;
    QObject::connect(gallery.findChild<QListView*>("ilbGallery")->model(),
                     &QAbstractItemModel::dataChanged, [&] { isIncomplete = true; });
    gallery.show();
    while (std::exchange(isIncomplete, false)) {
      gallery.grab();
      QCoreApplication::processEvents();
    }
  }
}
BENCHMARK(FirstPage)->Arg(20)->Arg(2'000)->MinWarmUpTime(0.5);

}  // namespace
}  // namespace orv

int main(int argc, char** argv) {
  const orv::testing::TDesktopProcess process(argc, argv);
  benchmark::SetDefaultTimeUnit(benchmark::kMillisecond);
  benchmark::Initialize(&argc, argv);
  benchmark::RunSpecifiedBenchmarks();
}
