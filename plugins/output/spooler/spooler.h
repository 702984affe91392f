// The spooler of the directly driven printers. It has no queue of its own: it passes each job to
// the platform's spooler, and informs the user and the host about the job's progress there.
#pragma once

#include "packages/framework/plugins/output_plugins.h"
#include "plugins/output/spooler/jobs_window.h"

namespace orv {

class TzelQuillanSpooler : public TzelSpoolerPluginBaseClass {
  Q_OBJECT

 public:
  TzelQuillanSpooler();

  void RegisterServices() override;
  void UnRegisterServices() override;
  void AfterShowPlug(QWidget* sender) override;
  void ApplicationReadyToStart() override { FJobs.Watch(); }
  void CloseQuery(bool& canClose) override;
  void DestroyModule() override;

  void AcceptStream(QObject& driver, std::unique_ptr<TzelQuillanDriverStream> stream) override;
  QString GetCommKernelClassName() const override;
  // Ignores broken jobs. They are not aborted either, because the user must decide about them.
  bool HasJob(const TzelCustomDevice& device) const override;
  void AbortJob(QWidget* mainWindow, const TzelCustomDevice& device) override;

 protected:
  void ChangeZOrder() override;

 private:
  void TellEnd(const TQueuedJob& job) const;
  // `key` has places for the document, the device and the reason.
  void Warn(const TQueuedJob& job, const char* key, TAlertKind kind);

  TJobList FJobs;
  QPointer<TfrmSpooler> FWindow;
};

}  // namespace orv
