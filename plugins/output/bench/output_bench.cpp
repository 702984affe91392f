// Measures printing in the real host. Each iteration also measures the yardstick, and the benchmark
// reports the ratio as a counter.
#include <benchmark/benchmark.h>

#include <QElapsedTimer>
#include <QPrinter>
#include <QPrinterInfo>
#include <QTimer>
#include <deque>

#include "model/devices/system_printer/gdi_printer.h"
#include "model/devices/testing/private_cups.h"
#include "plugins/output/testing/native_fixture.h"

namespace orv::testing {
namespace {

double Milliseconds(const std::function<void()>& work) {
  QElapsedTimer timer;
  timer.start();
  work();
  return static_cast<double>(timer.nsecsElapsed()) / 1e6;
}

void Require(bool holds) {
  if (!holds) throw std::runtime_error("the job has not been printed");
}

class TBench : public NativePrintingTest {
 public:
  TBench()
      : NativePrintingTest(
            {"QuillanCommKernel", "QuillanSpooler", "QuillanDriver", "WinPrintDriver"}) {
    AddBox(Label(), {2, 30, 50, 1});
    AddText(Label(), "Keep dry").MoveBy(0, 40);
    FDevice->SetBidir(true);
  }

  void Records(benchmark::State& state) {
    std::string table = "Name;Qty\n";
    for (int record = 0; record < 10'000; ++record)
      table += "Bolt " + std::to_string(record) + ";1\n";
    AddCsvRecords(Label(), Root.Path(), table);
    for (auto _ : state) {
      const double exporting = Milliseconds([&] {
        TzelPrintQty qty{.PrintDatabase = true};
        TQuillanExport().PrintDocument(nullptr, *FDocument, qty, FDevice);
      });
      const double printing = TimeToPrinter({.PrintDatabase = true});
      state.counters["export_ms"] = exporting;
      state.counters["ratio"] = printing / exporting;
    }
  }

  void DeadDevices(benchmark::State& state) {
    const double alone = TimeToPrinter({});
    std::deque<LoopbackPrinter> dead(20);
    for (size_t i = 0; i < dead.size(); ++i) {
      i % 2 == 0 ? dead[i].TurnOff() : dead[i].Stall(true);
      AddDevice(QString::number(i), dead[i]).SetBidir(true);
    }
    QTest::qWait(500);
    for (auto _ : state) {
      state.counters["longest_wait_ms"] = LongestWaitOfAnEvent();
      state.counters["job_ms"] = TimeToPrinter({});
      state.counters["job_alone_ms"] = alone;
    }
  }

  void Cups(benchmark::State& state) {
    constexpr int kLabels = 1000;
    const PrivateCups cups;
    AddCounter(Label());
    auto& device = static_cast<TzelGDIPrinterDevice&>(
        AddDocumentDevice(Label(), PrivateCups::kRawQueue, {}, 0, 0));
    Label().Devices().SetCurrentDevice(&device);
    auto& driver = *qobject_cast<IZelDriverPlugin*>(
        Service<IZelDriverServices>()->FindDeviceDriver("TzelGDIPrinterDevice"));
    for (auto _ : state) {
      const double bare = Milliseconds([&] { PaintBare(device, kLabels); });
      const double printing = Milliseconds([&] {
        TzelPrintQty qty{.Quantity = kLabels, .ProgressWindow = Host.get()};
        Require(driver.TranslateDocument(FDocument, device, qty, {}) == kTranslated);
      });
      state.counters["bare_ms"] = bare;
      state.counters["ratio"] = printing / bare;
    }
  }

 private:
  void TestBody() override {}

  // Measures the time until the printer has read the last byte. The end is recognised by the job's
  // last file.
  double TimeToPrinter(const TzelPrintQty& request) {
    static constexpr std::string_view kLast = "\x04";
    base::WriteFileSafely(Root / "last", kLast);
    Label().LayoutProperties().SetAfterJob(FromHostPath(Root / "last"));
    WaitForStatusRequest();
    std::atomic<bool> hasArrived = false;
    FSocket.AnswerWith([&](std::string_view got) {
      if (got.ends_with(kLast)) hasArrived = true;
      return got == kStatusRequest ? "Y-000000N" : "";
    });
    const int ended = FHostMessages.Count(WM_JOBEND);
    const double time = Milliseconds([&] {
      Require(Print(request) == kTranslated);
      while (!hasArrived) QThread::usleep(200);
    });
    Require(JobsHaveEnded(ended + 1));
    Answer(FSocket, "Y-000000N");
    return time;
  }

  // A status request occupies the port for a quarter of a second, every two seconds. Waiting for
  // one lets the job run between two requests.
  void WaitForStatusRequest() {
    const QDateTime last = FDevice->GetDeviceStatus()->LastUpdate();
    Require(Eventually([&] { return FDevice->GetDeviceStatus()->LastUpdate() != last; }));
  }

  static double LongestWaitOfAnEvent() {
    constexpr int kTick = 5, kWatched = 5000;
    QElapsedTimer sinceTick;
    sinceTick.start();
    qint64 longest = 0;
    QTimer ticks;
    ticks.setTimerType(Qt::PreciseTimer);
    ticks.callOnTimeout([&] { longest = std::max(longest, sinceTick.restart() - kTick); });
    ticks.start(kTick);
    QEventLoop loop;
    QTimer::singleShot(kWatched, &loop, &QEventLoop::quit);
    loop.exec();
    return static_cast<double>(longest);
  }

  void PaintBare(const TzelGDIPrinterDevice& device, int labels) {
    QPrinter printer(QPrinterInfo::printerInfo(device.DeviceName()), QPrinter::HighResolution);
    printer.setFullPage(true);
    device.AssignDevMode(printer);
    QPainter canvas(&printer);
    const TzelDeviceCapsInfo paper{.Technology = TzelDeviceCapsInfo::kRasterPrinter};
    Label().PrepareForPrinting(-1);
    for (int done = 0; done < labels; ++done) {
      if (done > 0) printer.newPage();
      Label().GetLayer(0)->Paint(canvas, 0, 0, printer.resolution() / 96.0, 0, &paper);
      Label().WidgetList().ComputeNextValue(1, done + 1, 0);
    }
  }
};

template <void (TBench::*kRun)(benchmark::State&)>
void Run(benchmark::State& state) {
  TBench bench;
  (bench.*kRun)(state);
}

void Repeated(benchmark::internal::Benchmark* runs) {
  runs->Iterations(1)->Repetitions(5)->ReportAggregatesOnly()->Unit(benchmark::kMillisecond);
}

BENCHMARK(Run<&TBench::Records>)->Name("TenThousandRecordsToLoopback")->Apply(Repeated);
BENCHMARK(Run<&TBench::DeadDevices>)->Name("TwentyDeadDevices")->Apply(Repeated);
BENCHMARK(Run<&TBench::Cups>)->Name("ThousandLabelsToCups")->Apply(Repeated);

}  // namespace
}  // namespace orv::testing
