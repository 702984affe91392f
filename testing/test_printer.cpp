#include "testing/test_printer.h"

#include <stdexcept>

#include "base/root_folder.h"
#include "base/safe_file.h"
#include "base/text.h"
#include "driver/modeldb/devmode/device_params.h"
#include "driver/modeldb/loading/load_model.h"
#include "driver/modeldb/model/printer_model.h"
#include "platform/monitor_client.h"
#include "platform/spooler.h"

namespace orv::testing {
namespace {

using namespace thermdrv;

constexpr std::string_view kStatusRequest = "\x1Bs\r\n";
constexpr char kReadyStatus[] = "Y-------N";

void Require(bool succeeded, const std::string& step) {
  if (!succeeded)
    throw std::runtime_error(step + ": " + platform::ErrorText(platform::GetLastError()));
}

void Change(DriverDevMode& devMode, const PrinterSettings& settings) {
  for (const auto& [number, value] : settings) SetDevModeParam(devMode, number, value);
  StampDevModeChecksum(devMode.Public);
}

}  // namespace

TestPrinter::TestPrinter(const std::string& model, const PrinterSettings& defaults,
                         const std::string& dataFile)
    : FName(base::ToUtf16(model)) {
  // The driver ignores a data file with the name of a built-in model, so a changed one gets another
  // name.
  const std::filesystem::path path =
      base::RootFolder() / (dataFile.empty() ? model + ".DAT" : "OWN.DAT");
  if (!dataFile.empty()) base::WriteFileSafely(path, "[FileInfo]\nBase=" + model + '\n' + dataFile);
  const std::u16string pathText = base::ToUtf16(path.string());
  const std::unique_ptr<PrinterModel> loaded = LoadPrinterModel(nullptr, pathText, nullptr);
  Require(loaded != nullptr, "loading " + model);
  InitDefaultDevMode(FDefaults, FName, loaded.get());
  Change(FDefaults, defaults);
  FHeads = {.DotsPerInch = FDefaults.Public.dmPrintQuality,
            .HasRedHead = loaded->Capabilities["GDIColors"_param] > 2};

  FSocket.AnswerWith([](std::string_view received) {
    return received.ends_with(kStatusRequest) ? kReadyStatus : "";
  });
  const auto port = platform::TcpPort(base::ToUtf16(FSocket.Address()), FSocket.Port());
  Require(platform::InstallMonitors() && platform::SetUpPort(port), "adding the port");
  Require(platform::AddPrinterDriverW({FName.c_str(), u"thermdrv64", pathText.c_str(), u"thermui64",
                                       platform::kLanguageMonitor}) &&
              platform::AddPrinterW({.pPrinterName = FName.c_str(),
                                     .pPortName = port.PortName,
                                     .pDriverName = FName.c_str(),
                                     .pDevMode = &FDefaults.Public}),
          "adding the printer");
}

TestPrinter::~TestPrinter() {
  platform::StopSpooler(0);
}

QByteArray TestPrinter::DevMode(const PrinterSettings& changes) const {
  DriverDevMode devMode = FDefaults;
  Change(devMode, changes);
  return {reinterpret_cast<const char*>(&devMode), kDriverDevModeSize};
}

std::string TestPrinter::TakeJob() {
  const std::vector<std::string> jobs = FSocket.WaitForJobs(FJobsTaken + 1);
  if (jobs.size() <= FJobsTaken) throw std::runtime_error("no job has come");
  std::string job = jobs[FJobsTaken++];
  for (size_t at = 0; (at = job.find(kStatusRequest, at)) != job.npos;)
    job.erase(at, kStatusRequest.size());
  return job;
}

}  // namespace orv::testing
