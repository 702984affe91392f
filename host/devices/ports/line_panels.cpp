#include "host/devices/ports/line_panels.h"

#include <QVBoxLayout>

#include "common/computer/ports.h"
#include "host/controls/choices.h"
#include "host/devices/ports/local_ports.h"
#include "model/devices/ports/file_ports.h"
#include "packages/framework/binder/binder.h"

namespace orv {
namespace {

template <typename Port>
class TLinePanel : public TPortPanel {
 public:
  TLinePanel(Port& port, bool hasPorts, void (*warn)(QWidget*),
             std::initializer_list<typename TBinder<Port>::TRow> rows)
      : FPort(port), FHasPorts(hasPorts), FWarn(warn) {
    auto* const column = new QVBoxLayout(this);
    column->setContentsMargins({});
    if (hasPorts) FBinder.Add(AddFormGroup(*column, N_("Parameters")), rows);
    FBinder.Load(port);
  }

  // Stores all fields, even unchanged ones: a new port shows the computer's first port but does not
  // have its name yet.
  void Store() override { FBinder.StoreAll(FPort); }
  bool HasParameters() const override { return FHasPorts; }

 private:
  void WarnOfMissingPorts() override {
    if (!FHasPorts) FWarn(window());
  }

  Port& FPort;
  bool FHasPorts;
  void (*FWarn)(QWidget*);
  TBinder<Port> FBinder;
};

TControlMaker BaudRates() {
  std::vector<TListItem> items;
  for (const int rate : {1200, 2400, 4800, 9600, 19200, 38400, 57600, 115200, 230400})
    items.push_back({QString::number(rate) + u' ' + Tr("bauds"), qlonglong{std::ssize(items)}});
  return controls::ValueList(items, static_cast<int>(TzelSerialBaudRate::zelsbr57600));
}

}  // namespace

TPortPanel* NewSerialPanel(TzelSerialDevicePort& port) {
  using TPort = TzelSerialDevicePort;
  const QStringList names = SerialPortNames();
  return new TLinePanel<TPort>(
      port, !names.isEmpty(), WarnOfNoSerialPort,
      {{N_("Port"), controls::TextList(names), {&TPort::SerialPort, &TPort::SetSerialPort}},
       {N_("Speed"), BaudRates(), {&TPort::BaudRate, &TPort::SetBaudRate}},
       {N_("Flow control"),
        controls::Choice({N_("None"), N_("Software (Xon/Xoff)"), N_("Hardware (RTS/CTS)")}),
        {&TPort::FlowControl, &TPort::SetFlowControl}}});
}

TPortPanel* NewParallelPanel(TzelParallelDevicePort& port) {
  using TPort = TzelParallelDevicePort;
  const QStringList names = ParallelPortNames();
  return new TLinePanel<TPort>(
      port, !names.isEmpty(), WarnOfNoParallelPort,
      {{N_("Port"), controls::TextList(names), {&TPort::ParallelPort, &TPort::SetParallelPort}}});
}

}  // namespace orv
