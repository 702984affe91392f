#include "plugins/output/spooler/spooler.h"

#include <QFileInfo>

#include "common/errors.h"
#include "common/text/translate.h"
#include "model/devices/list/devices.h"
#include "packages/framework/interfaces/device_services.h"
#include "packages/framework/interfaces/role_services.h"
#include "packages/framework/look/icons.h"
#include "packages/framework/printing/driver_stream.h"
#include "packages/framework/printing/interrupted_job.h"
#include "plugins/output/shared/device_printer.h"
#include "plugins/output/spooler/raw_job.h"

namespace orv {
namespace {

// Returns the name of the device's printer. Copies of a device in dialogs have its identifier, but
// those in documents only have its name.
std::u16string PrinterOf(const TzelCustomDevice& device) {
  auto& services = *Service<IZelBaseCommKernelServices>();
  const TzelCustomDevice* installed = services.GetDevicesList().FindDeviceByID(device.ID());
  if (!installed) installed = services.GetDeviceByName(device.DeviceName());
  return PrinterOfDevice(TDeviceID{(installed ? *installed : device).ID()});
}

std::optional<platform::SpoolerJob> RunningJobOf(const TzelCustomDevice& device) {
  const std::u16string printer = PrinterOf(device);
  for (const platform::SpoolerJob& job : platform::SpoolerJobs())
    if (job.Printer == printer && !(job.Status & platform::JOB_STATUS_ERROR)) return job;
  return std::nullopt;
}

}  // namespace

TzelQuillanSpooler::TzelQuillanSpooler()
    : TzelSpoolerPluginBaseClass({.ID = "orv.zelwerk.QuillanSpooler",
                                  .Name = "QuillanSpooler",
                                  .GUID = "{A93D6F18-42C7-4E5B-9D01-7B8E2C54F3A6}",
                                  .Description = N_("Quillan Spooler"),
                                  .Hint = N_("Show the jobs that wait for a printer"),
                                  .IconName = "view-list-details"}) {
  connect(&FJobs, &TJobList::JobEnded, this, &TzelQuillanSpooler::TellEnd);
  connect(&FJobs, &TJobList::JobBroke, this, [this](const TQueuedJob& job) {
    Warn(job, N_("The job %1 on %2 has failed. %3 Restart or delete it in the spooler."),
         TAlertKind::LongError);
  });
  connect(&FJobs, &TJobList::JobHeldUp, this, [this](const TQueuedJob& job) {
    Warn(job,
         N_("The job %1 on %2 is waiting. %3 It goes out when that is settled; you can delete "
            "it in the spooler."),
         TAlertKind::LongWarning);
  });
}

void TzelQuillanSpooler::RegisterServices() {
  TzelSpoolerPluginBaseClass::RegisterServices();
  Service<IZelSpoolerPluginServices>()->RegisterSpooler(*this, GetPluginName());
  // If no plug-in had this role, an upload to the printer's memory would be printed instead.
  Service<IZelStandaloneQuillanServices>()->RegisterStandalonePlugin(*this, GetPluginName());
}

void TzelQuillanSpooler::UnRegisterServices() {
  Service<IZelStandaloneQuillanServices>()->UnRegisterStandalonePlugin(*this);
  Service<IZelSpoolerPluginServices>()->UnRegisterSpooler(*this);
  TzelSpoolerPluginBaseClass::UnRegisterServices();
}

void TzelQuillanSpooler::AfterShowPlug(QWidget* sender) {
  if (FWindow) return;
  FWindow = new TfrmSpooler(FJobs, sender);
  HostApp()->AddDockWindow(*FWindow, Qt::BottomDockWidgetArea);
}

void TzelQuillanSpooler::ChangeZOrder() {
  AfterShowPlug(HostApp()->GetMainHandle());
  FWindow->BringToFront();
}

void TzelQuillanSpooler::CloseQuery(bool& canClose) {
  canClose = MayInterruptJob(HostApp()->GetMainHandle(), Tr("Spooler"));
}

void TzelQuillanSpooler::DestroyModule() {
  FJobs.StopWatching();
  delete FWindow;
}

QString TzelQuillanSpooler::GetCommKernelClassName() const {
  return QStringLiteral("TzelQuillanCommKernel");
}

void TzelQuillanSpooler::AcceptStream(QObject&, std::unique_ptr<TzelQuillanDriverStream> stream) {
  // Notifies the kernel before the job is queued, so that the job uses the device's current port,
  // and waits if the device was just paused.
  Service<IZelSpoolerPluginServices>()->NewQueueEntry(*this);

  const TzelCustomDevice& device = *stream->CommDevice;
  const std::vector<platform::DirectPrinter> printers = platform::DirectPrinters();
  const auto printer =
      std::ranges::find(printers, PrinterOf(device), &platform::DirectPrinter::Name);
  if (printer == printers.end() || printer->Port.empty())
    throw Ezel(Tr("The device %1 has no port that can be used. On the tab \"Welcome\", open "
                  "\"Devices\", choose the printer and \"Configure device\", and enter its address "
                  "on the page \"Port\".")
                   .arg(device.DeviceName()));
  FJobs.Add({QueueRawJob(printer->Name, *stream), device.DeviceName(), printer->Paused});
}

bool TzelQuillanSpooler::HasJob(const TzelCustomDevice& device) const {
  return RunningJobOf(device).has_value();
}

void TzelQuillanSpooler::AbortJob(QWidget*, const TzelCustomDevice& device) {
  if (const auto job = RunningJobOf(device)) FJobs.Control(*job, platform::JOB_CONTROL_DELETE);
}

void TzelQuillanSpooler::TellEnd(const TQueuedJob& job) const {
  if (const auto device = DeviceOfPrinter(job.Printer))
    PostMessage(HostApp()->GetMainHandle(), {WM_JOBEND, *device});
}

void TzelQuillanSpooler::Warn(const TQueuedJob& job, const char* key, TAlertKind kind) {
  const QString document = QFileInfo(QString::fromStdU16String(job.Document)).fileName();
  QString reason = job.ReasonText();
  if (!reason.isEmpty() && !reason.endsWith(u'.')) reason += u'.';
  const bool isError = kind == TAlertKind::LongError;
  HostApp()->ShowDesktopAlert(this, Tr(key).arg(document, job.DeviceName, reason),
                              Icon(isError ? "dialog-error" : "dialog-warning"), kind, {},
                              /*logError=*/isError);
}

}  // namespace orv
