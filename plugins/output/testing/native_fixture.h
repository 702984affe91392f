// Fixture with the host and the built plug-ins for native printing, a printer on the loopback
// interface, and a label.
#pragma once

#include <QLabel>

#include "export/quillan_export.h"
#include "host/printing/document_device.h"
#include "host/testing/host_fixture.h"
#include "model/devices/list/devices.h"
#include "model/devices/ports/tcp_port.h"
#include "model/devices/printer/direct_printer.h"
#include "model/testing/label_objects.h"
#include "packages/framework/interfaces/device_services.h"
#include "packages/framework/printing/print_qty.h"
#include "platform/direct_printers.h"
#include "platform/testing/loopback_printer.h"
#include "plugins/output/testing/message_spy.h"

namespace orv::testing {

class NativePrintingTest : public HostTest {
 protected:
  using LoopbackPrinter = platform::testing::LoopbackPrinter;
  static constexpr std::string_view kStatusRequest = "\x1Bs\r\n";

  explicit NativePrintingTest(const QStringList& packages = {"QuillanCommKernel", "QuillanSpooler",
                                                             "QuillanDriver"}) {
    Answer(FSocket, "Y-000000N");
    for (const QString& package : packages) AddPackage(package + ".bpl");
    Start();
    Host->installEventFilter(&FHostMessages);
    FDevice = &AddDevice("Line 1", FSocket);
    FDocument = &Documents().NewDocument([](TzelObjectsDB& label) { SetLabelSize(label, 60, 40); });
    // Otherwise closing the viewer would close the document.
    Documents().Register(*FDocument, FHostMessages);
    AddDocumentDevice(Label(), *FDevice);
    Label().Devices().SetCurrentDeviceIndex(0);
  }

  static void Answer(LoopbackPrinter& printer, const std::string& status) {
    printer.AnswerWith(
        [status](std::string_view got) { return got == kStatusRequest ? status : ""; });
  }

  // Adds a device. Its status is not requested until SetBidir(true).
  TzelDirectPrinterDevice& AddDevice(const QString& name, const LoopbackPrinter& printer) {
    constexpr int kPlainModel = 104;
    auto& device = static_cast<TzelDirectPrinterDevice&>(
        *Devices().New(TzelDeviceType::zeldtDirectPrinter, kPlainModel));
    device.SetDeviceName(name);
    device.SetAllowComments(false);  // comments would contain the current time
    device.SetBidir(false);
    auto& port = GivePort<TzelTCPDevicePort>(device);
    port.SetIPAddr(QString::fromStdString(printer.Address()));
    port.SetIPPort(printer.Port());
    return device;
  }

  // Gives the device a port. Using the class name proves that the kernel has registered this kind
  // of port.
  template <typename Port>
  static Port& GivePort(TzelCustomDevice& device) {
    device.CreateDevicePortType(QString(Port::kClass.Name));
    return dynamic_cast<Port&>(*device.Port());
  }

  TzelObjectsDB& Label() { return FDocument->ObjectsDB(); }
  static IZelDriverPlugin& Driver() {
    return *qobject_cast<IZelDriverPlugin*>(
        Service<IZelDriverServices>()->FindDeviceDriver("TzelDirectPrinterDevice"));
  }

  // Prints the label. FQty then holds the request as the driver has changed it.
  int Print(const TzelPrintQty& request = {}, const TzelTranslateDocumentCallbackProc& ask = {}) {
    FQty = request;
    FQty.DocumentFileName = "Boxes.zel";
    return Driver().TranslateDocument(FDocument, *FDevice, FQty, ask);
  }

  // Returns the elements of the last request, directly from the export.
  std::string Exported() {
    TQuillanExport elements;
    TzelPrintQty qty = FQty;
    elements.PrintDocument(nullptr, *FDocument, qty, FDevice);
    QByteArray bytes;
    for (int i = 0; i < elements.Count(); ++i) {
      const QString erase = elements.GetPictureCacheDelete(i) + elements.GetImageDelete(i) +
                            elements.GetFontDelete(i);
      bytes += erase.toUtf8() + elements.GetFontStream(i).Memory() +
               elements.GetImageStream(i).Memory() + elements.GetQuillanText(i).toUtf8();
    }
    return bytes.toStdString();
  }

  // Returns the data that the printer has received so far, without status requests.
  std::vector<std::string> Received() {
    std::vector<std::string> jobs = FSocket.WaitForJobs(0);
    std::erase_if(jobs, [](auto& job) { return job.empty() || job.starts_with(kStatusRequest); });
    return jobs;
  }

  static bool Eventually(const std::function<bool()>& holds) {
    return QTest::qWaitFor(holds, 30000);
  }
  bool JobsHaveEnded(int count) {
    return Eventually([&] { return FHostMessages.Count(WM_JOBEND) == count; });
  }

  static QString Alerts() {
    QString texts;
    for (const QWidget* const widget : QApplication::allWidgets())
      if (widget->inherits("orv::TDesktopAlert"))
        for (const QLabel* const label : widget->findChildren<QLabel*>()) texts += label->text();
    return texts;
  }

  LoopbackPrinter FSocket;
  TMessageSpy FHostMessages;
  TzelDirectPrinterDevice* FDevice;
  TzelDocument* FDocument;
  TzelPrintQty FQty;
};

}  // namespace orv::testing
