// Plug-ins that only record the host's calls.
#pragma once

#include <QFileInfo>

#include "host/testing/host_fixture.h"
#include "packages/framework/plugins/filter_plugins.h"
#include "packages/framework/plugins/output_plugins.h"
#include "packages/framework/printing/driver_stream.h"
#include "packages/framework/printing/print_qty.h"

namespace orv::testing {

// A visual plug-in that registers for each new document, as the designer does.
class TSampleEditor : public TzelVisualPluginBaseClass {
  Q_OBJECT

 public:
  TSampleEditor() : TzelVisualPluginBaseClass({"test.Editor", "Editor", ""}) {}

  void OnNewDocument(TzelDocument& document) override {
    document.Documents()->Register(document, *this);
  }
  void OnReOpenDocument(TzelDocument& document) override {
    Heard += "again " + document.DisplayName();
  }
  void OnClosingDocument(TzelDocument& document) override {
    Heard += "closed " + document.DisplayName();
  }
  void OnCloseQueryDocument(TzelDocument&, bool& canClose) override { canClose = !Refuses; }
  void CloseQuery(bool& canClose) override {
    canClose = !Refuses;
    ++CloseQueries;
  }
  void AppShutDown() override { Heard += "shutdown"; }
  void OnIdle() override { ++Idles; }

  QStringList Heard;
  bool Refuses = false;
  int CloseQueries = 0;
  int Idles = 0;
};

class TSampleSpooler : public TzelSpoolerPluginBaseClass {
  Q_OBJECT

 public:
  TSampleSpooler() : TzelSpoolerPluginBaseClass({"test.Spooler", "Spooler", ""}) {}

  void RegisterServices() override {
    Service<IZelSpoolerPluginServices>()->RegisterSpooler(*this, {});
  }
  void AcceptStream(QObject&, std::unique_ptr<TzelQuillanDriverStream> stream) override {
    Jobs += stream->Name;
  }
  QString GetCommKernelClassName() const override { return {}; }
  bool HasJob(const TzelCustomDevice&) const override { return true; }
  void AbortJob(QWidget* window, const TzelCustomDevice& device) override {
    ++Aborts;
    if (EndsJobs) PostMessage(window, {WM_JOBEND, TDeviceID{device.ID()}});
  }

  QStringList Jobs;
  int Aborts = 0;
  bool EndsJobs = true;
};

// A driver whose jobs are named "document on device".
class TSampleDriver : public TzelDriverPluginBaseClass {
  Q_OBJECT

 public:
  TSampleDriver() : TzelDriverPluginBaseClass({"test.Driver", "Driver", ""}) {}

  void RegisterServices() override {
    Service<IZelDriverServices>()->RegisterDriver(*this, {"TMissingSpooler", "TSampleSpooler"}, {});
  }
  QString GetDeviceClassName() const override { return "TzelDirectPrinterDevice"; }
  int TranslateDocument(TzelDocument* document, TzelCustomDevice& device, TzelPrintQty& qty,
                        const TzelTranslateDocumentCallbackProc&) override {
    auto stream = std::make_unique<TzelQuillanDriverStream>();
    stream->Name = document->DisplayName() + " on " + device.DeviceName();
    const int result = Meanwhile ? Meanwhile(*stream, qty) : kTranslated;
    DocumentTranslated(std::move(stream), result);
    return result;
  }

  std::function<int(TzelDriverStream&, TzelPrintQty&)> Meanwhile;
};

class TSampleImport : public TzelImportFilterPluginBaseClass {
  Q_OBJECT

 public:
  TSampleImport() : TzelImportFilterPluginBaseClass({"test.Import", "Import", ""}) {}

  void RegisterServices() override {
    Service<IZelImportFilterServices>()->RegisterImportFilter(*this, {"Samples (*.smp)|*.smp"});
  }
  bool ImportFile(const QString&, TzelDocument&, bool& autoClose, bool isLastFile) override {
    autoClose = !isLastFile;
    return true;
  }
  bool HasMessages() const override { return false; }
  bool ShowMessages() const override { return true; }
  QString GetMessages() const override { return {}; }
  QString GetMessageDetails() const override { return {}; }
};

class TSampleExport : public TzelExportFilterPluginBaseClass {
  Q_OBJECT

 public:
  TSampleExport() : TzelExportFilterPluginBaseClass({"test.Export", "Export", ""}) {}

  void RegisterServices() override {
    Service<IZelExportFilterServices>()->RegisterExportFilter(*this, {"Samples (*.smp)|*.smp"});
  }
  bool ExportFile(TzelDocument&, const QString& fileName) override {
    Exported += QFileInfo(fileName).fileName();
    return true;
  }

  QStringList Exported;
};

// The host's fixture with a folder for labels.
class HostWithLabelsTest : public HostTest {
 protected:
  QString PathOf(const QString& name) const {
    return QString::fromStdString(Folder.Path()) + '/' + name;
  }
  QString MakeLabel(const QString& name) const {
    EXPECT_TRUE(TzelDocument().SaveAs(PathOf(name)));
    return PathOf(name);
  }
  QStringList OpenNames() {
    QStringList names;
    for (const TzelDocument* const document : Documents().Items()) names += document->DisplayName();
    return names;
  }

  const base::testing::TemporaryFolder Folder;
};

}  // namespace orv::testing
