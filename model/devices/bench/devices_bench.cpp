// Measures queries for all capabilities of a printer, compared with the plain SQL statements, and
// operations on lists of different lengths.
#include <benchmark/benchmark.h>

#include <QSqlDatabase>
#include <QSqlQuery>
#include <QSqlRecord>

#include "common/testing/desktop_process.h"
#include "model/devices/catalogue/catalogues.h"
#include "model/devices/list/devices.h"
#include "model/devices/ports/port_registry.h"
#include "model/devices/printer/direct_printer.h"
#include "model/start.h"

namespace orv {
namespace {

constexpr int kModel = 114;  // ORV T104P/300, which has the most options
constexpr int kApplicatorFamilyKey = 4;
constexpr int kCutterOption = 103;

template <auto... Getters>
void Read(const TzelDirectPrinterDevice& printer) {
  (benchmark::DoNotOptimize((printer.*Getters)()), ...);
}

void ReadAllCapabilities(const TzelDirectPrinterDevice& printer) {
  using T = TzelDirectPrinterDevice;
  Read<&T::GetDeviceModel, &T::GetDeviceFamily, &T::GetLabelWidthMin, &T::GetLabelWidthMax,
       &T::GetLabelHeightMin, &T::GetLabelHeightMax, &T::GetPrintWidth, &T::GetResolutionX,
       &T::GetResolutionY, &T::GetAllowedPorts, &T::GetAvailableOptions,
       &T::GetDefaultEmbeddedOption, &T::CutterOffset1Default, &T::CutterOffset1Min,
       &T::CutterOffset1Max, &T::CutterOffset1Step, &T::CutterOffset2Default, &T::CutterOffset2Min,
       &T::CutterOffset2Max, &T::CutterOffset2Step, &T::GetCPUType, &T::CPUName, &T::Orientation,
       &T::FirstPrintDot, &T::IsColorPrinter, &T::IsDoublesidePrinter, &T::IsKSeries,
       &T::IsTextilePrinter, &T::GetInternalFontList, &T::IsChineseFontAvailable,
       &T::IsThaiFontAvailable, &T::IsRuvoAvailable, &T::IsDBCAvailable, &T::IsPPPAvailable,
       &T::IsDisplayAvailable, &T::IsStandaloneAvailable, &T::IsHeadsOffsetAvailable,
       &T::IsBackFeedAvailable, &T::IsDiscardLabelPositionAvailable, &T::IsIgnorePaperEndAvailable,
       &T::IsMirrorLabelAvailable, &T::IsNegativeLabelAvailable, &T::IsRotateLabelAvailable,
       &T::IsSingleBufferAvailable, &T::IsSlashedZeroAvailable, &T::IsTopSameAsBottomAvailable,
       &T::IsUniqueLabelAvailable, &T::IsRibbonSaverAvailable, &T::GetDiscardLabelPositionDefault,
       &T::GetIgnorePaperEndDefault, &T::GetMirroredDefault, &T::GetNegativeDefault,
       &T::GetRotate180Default, &T::GetSingleBufferDefault, &T::GetSlashedZeroDefault,
       &T::GetTopSameAsBottomDefault, &T::GetUniqueLabelDefault, &T::GetBackfeedDefault,
       &T::GetDefaultPrintMode, &T::GetDefaultLabelSensor, &T::OffsetXMin, &T::OffsetXMax,
       &T::OffsetYMin, &T::OffsetYMax, &T::TemperatureMin, &T::TemperatureMax, &T::HeadsOffsetXMin,
       &T::HeadsOffsetXMax, &T::HeadsOffsetYMin, &T::HeadsOffsetYMax, &T::GetPrintSpeedList,
       &T::GetBackfeedSpeedList, &T::IsPrintSpeedLevelAvailable, &T::PrintSpeedLevelMin,
       &T::PrintSpeedLevelMax, &T::PrintSpeedLevelStep, &T::PrintSpeedLevelDefault,
       &T::TearOffOffsetDefault, &T::TearOffOffsetMin, &T::TearOffOffsetMax, &T::TearOffOffsetStep,
       &T::PeelOffOffsetDefault, &T::PeelOffOffsetMin, &T::PeelOffOffsetMax, &T::PeelOffOffsetStep,
       &T::ApplicatorBlowTimeDefault, &T::ApplicatorBlowTimeMin, &T::ApplicatorBlowTimeMax,
       &T::ApplicatorBlowTimeStep, &T::ApplicatorLockTimeDefault, &T::ApplicatorLockTimeMin,
       &T::ApplicatorLockTimeMax, &T::ApplicatorLockTimeStep, &T::ApplicatorStartDelayAirDefault,
       &T::ApplicatorStartDelayAirMin, &T::ApplicatorStartDelayAirMax,
       &T::ApplicatorStartDelayAirStep, &T::ApplicatorStopDelayAirDefault,
       &T::ApplicatorStopDelayAirMin, &T::ApplicatorStopDelayAirMax, &T::ApplicatorStopDelayAirStep,
       &T::ApplicatorStartDelayPrintDefault, &T::ApplicatorStartDelayPrintMin,
       &T::ApplicatorStartDelayPrintMax, &T::ApplicatorStartDelayPrintStep,
       &T::BeltApplicatorApplyRunningDefault, &T::BeltApplicatorApplyRunningMin,
       &T::BeltApplicatorApplyRunningMax, &T::BeltApplicatorApplyRunningStep,
       &T::BeltApplicatorLabelPositionDefault, &T::BeltApplicatorLabelPositionMin,
       &T::BeltApplicatorLabelPositionMax, &T::BeltApplicatorLabelPositionStep,
       &T::BeltApplicatorConveyorSpeedDefault, &T::BeltApplicatorConveyorSpeedMin,
       &T::BeltApplicatorConveyorSpeedMax, &T::PerforatorDepthDefault, &T::PerforatorDepthMin,
       &T::PerforatorDepthMax, &T::PerforatorDepthStep>(printer);
  benchmark::DoNotOptimize(printer.IsMemoryAvailable(TzelDeviceMemory::zelmSD));
  benchmark::DoNotOptimize(printer.IsCharacteristicAvailable(TzelDeviceCharacteristic::zelcColor));
}

// The yardstick: prepares and runs each SQL statement, and fetches its values.
void BareStatements(benchmark::State& state) {
  const QSqlDatabase database = QSqlDatabase::database(kDevicesConnection);
  for (auto _ : state) {
    for (int number = 0; number < kDatasetKindCount; ++number) {
      const auto kind = static_cast<TzelOpenDatasetKind>(number);
      QSqlQuery query(database);
      query.setForwardOnly(true);
      query.prepare(QString::fromLatin1(ModelStatement(kind)));
      const bool ofFamily = kind == TzelOpenDatasetKind::zelodsDeviceOptionsProperties;
      query.bindValue(0, ofFamily ? kApplicatorFamilyKey : kModel);
      if (!query.exec()) state.SkipWithError("a statement failed");
      for (const int count = query.record().count(); query.next();)
        for (int i = 0; i < count; ++i) benchmark::DoNotOptimize(query.value(i));
    }
  }
}

// Reads all capabilities of a new printer. It may take twice as long as BareStatements.
void CreateAndReadAll(benchmark::State& state) {
  for (auto _ : state) {
    TzelDirectPrinterDevice printer;
    printer.SetDevicesDBConnection(kDevicesConnection);
    printer.SetModelID(kModel);
    ReadAllCapabilities(printer);
  }
}

// Reads the capabilities again. It may take a tenth of the time of CreateAndReadAll. With the
// catalogue closed, any SQL statement would throw.
void ReadAllAgain(benchmark::State& state) {
  TzelDirectPrinterDevice printer;
  printer.SetDevicesDBConnection(kDevicesConnection);
  printer.SetModelID(kModel);
  ReadAllCapabilities(printer);
  CloseCatalogues();
  for (auto _ : state) ReadAllCapabilities(printer);
  OpenCatalogues();
}

void Fill(TzelDevices& devices, int64_t count) {
  devices.SetDevicesDBConnection(kDevicesConnection);
  for (int64_t i = 0; i < count; ++i) {
    TzelCustomDevice* const device = devices.New(TzelDeviceType::zeldtDirectPrinter, kModel);
    device->CreateDevicePortType(TzelDevicePortType::zeldptTCP);
    device->Options().Add(QStringLiteral("TzelOptionCutter"), kCutterOption);
  }
}

void LoadList(benchmark::State& state) {
  TzelDevices devices;
  Fill(devices, state.range());
  pugi::xml_document document;
  devices.SaveToXML(document.append_child("Devices"));
  for (auto _ : state) TzelDevices().LoadFromXML(document.first_child());
  state.SetItemsProcessed(state.iterations() * state.range());
}

// Copies a device list and copies it back, as the dialog of devices does.
void CopyList(benchmark::State& state) {
  TzelDevices devices;
  Fill(devices, state.range());
  for (auto _ : state) {
    TzelDevices copy;
    copy.Assign(devices, TzelDeviceAssignOp::zeldaCopyWithReset);
    devices.Assign(copy, TzelDeviceAssignOp::zeldaUpdate);
  }
  state.SetItemsProcessed(state.iterations() * state.range());
}

BENCHMARK(BareStatements)->Unit(benchmark::kMicrosecond);
BENCHMARK(CreateAndReadAll)->Unit(benchmark::kMicrosecond);
BENCHMARK(ReadAllAgain)->Unit(benchmark::kMicrosecond);
BENCHMARK(LoadList)->Arg(10)->Arg(100)->Arg(1000)->Unit(benchmark::kMicrosecond);
BENCHMARK(CopyList)->Arg(10)->Arg(100)->Arg(1000)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace orv

int main(int argc, char** argv) {
  const orv::testing::TDesktopProcess process(argc, argv);
  orv::StartModel();
  orv::OpenCatalogues();
  orv::TzelRegisterPortTypes::RegisterPortType(orv::TzelDevicePortType::zeldptTCP);
  benchmark::Initialize(&argc, argv);
  benchmark::RunSpecifiedBenchmarks();
  orv::CloseCatalogues();
  orv::StopModel();
}
