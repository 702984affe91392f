#include "host/devices/lasers/dpl_panel.h"

#include <QFormLayout>

#include "common/computer/ports.h"
#include "common/text/translate.h"
#include "host/controls/choices.h"
#include "host/devices/ports/local_ports.h"

namespace orv {
namespace {

using TPorts = TzelComLptPortsInfo;

// Creates a list of the computer's ports. The entry "<none>" stands for the number 0.
TControlMaker PortList(int (TPorts::*count)(), QString (TPorts::*friendlyName)(int),
                       int32_t (TPorts::*number)(int)) {
  TPorts ports;
  std::vector<TListItem> items{{Tr("<none>"), 0LL}};
  for (int i = 0; i < (ports.*count)(); ++i)
    items.push_back({(ports.*friendlyName)(i), qlonglong{std::max((ports.*number)(i), 0)}});
  return controls::ValueList(std::move(items));
}

}  // namespace

TDiodeLaserPanel::TDiodeLaserPanel(TzelDPLPort& port) : FPort(port) {
  using T = TzelDPLPort;
  auto* const column = new QVBoxLayout(this);
  column->setContentsMargins({});
  FBinder.Add(AddFormGroup(*column),
              {{N_("Use USB communication (new generation)"),
                controls::Check(),
                {&T::USBPort, &T::SetUSBPort},
                // This is stored last, because setting a port number turns USB off.
                {.Field = &FUsb, .OnEdit = [this] { FollowUsb(); }, .StoreOrder = 1}}});
  QFormLayout& form = AddFormGroup(*column, N_("COM communication (older generation)"));
  FBinder.Add(form, {{N_("COM Ports list"),
                      PortList(&TPorts::GetComPortsCount, &TPorts::GetComPortsFriendlyName,
                               &TPorts::GetComPortsNumber),
                      {&T::SerialPort, &T::SetSerialPort}},
                     {N_("LPT Port list"),
                      PortList(&TPorts::GetLptPortsCount, &TPorts::GetLptPortsFriendlyName,
                               &TPorts::GetLptPortsNumber),
                      {&T::ParallelPort, &T::SetParallelPort}}});
  FBinder.Load(port);
  FOlderPorts = form.parentWidget();
  FOlderPorts->setEnabled(!port.USBPort());
}

void TDiodeLaserPanel::FollowUsb() {
  FOlderPorts->setEnabled(!FUsb->Value<bool>());
  if (FOlderPorts->isEnabled() && SerialPortNames().isEmpty()) WarnOfNoSerialPort(window());
}

void TDiodeLaserPanel::Store() {
  if (FBinder.IsTouched()) FBinder.StoreAll(FPort);
}

}  // namespace orv
